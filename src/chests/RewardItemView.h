#pragma once

#include "engine/stage/ViewFiller.h"
#include "engine/stage/Views.h"
#include "foundation/ObjectPool.h"

#include <optional>

class Figure;
class Label;

namespace chests {

// A card that flies out of a chest and turns its face up when it has landed.
class RewardItemView final : public Component, public foundation::IPoolable {
public:
    void Visit(Fields& f);

    void SetFlipped(bool isFlipped);  // with its back up

    // Sets the card's face, which goes back to that pool together with the card.
    void SetItemView(Object& item, foundation::ObjectPool& pool);
    Object& Content() const { return *_content; }

    // An effect that appears under the card when it lands.
    void AddParticlePrefabOnVisible(std::string_view view, Views::Parameters parameters);
    void TrySpawnParticlePrefab(Views& views);

    void SetCardCountAvailability(bool isAvailable) { _isCardCountAvailable = isAvailable; }
    void SetCardCountVisibility(bool isVisible);
    void SetCardCount(int count);

    void OnSpawn() override {}
    void OnDespawn() override;

private:
    struct Effect {
        std::string view;
        Views::Parameters parameters;
    };

    Ref<Object> _content;
    Ref<Label> _cardCount;
    Ref<Object> _cardBack;
    OptionalRef<Figure> _moves;
    bool _isCardCountAvailable = false;
    Ref<Object> _itemView;
    foundation::ObjectPool* _pool = nullptr;  // of the face
    std::optional<Effect> _particlePrefab;
    Ref<Object> _spawnedParticlePrefab;
};

}  // namespace chests
