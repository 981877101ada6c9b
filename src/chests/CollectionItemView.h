#pragma once

#include "engine/stage/ViewFiller.h"

#include <optional>
#include <string_view>
#include <vector>

class Fields;
class Graphic;
class Label;

namespace definitions {
enum class CollectionItemType;
enum class CollectionType;
}  // namespace definitions

namespace chests {

// A card of a collection, its activator or its result.
class CollectionItemView final : public Component {
public:
    void Visit(Fields& f);

    void SetName(std::string_view text);
    bool HasBg() const { return bool(_cardBg); }
    bool HasFg() const { return bool(_cardFg); }
    void SetBg(std::string_view picture);
    void SetFg(std::string_view picture);
    void SetIcon(std::string_view picture);
    void SetAmount(std::string_view text);

    // Shows the mark of that kind, if the view has any.
    void SetCardType(definitions::CollectionItemType itemType,
                     std::optional<definitions::CollectionType> collectionType);

private:
    Ref<Label> _nameText;
    OptionalRef<Graphic> _cardBg;
    OptionalRef<Graphic> _cardFg;
    Ref<Graphic> _cardIcon;
    OptionalRef<Label> _amountText;
    std::vector<Ref<Object>> _pTypeImage;  // indexed by CollectionType
    OptionalRef<Object> _pActivatorImage;
};

}  // namespace chests
