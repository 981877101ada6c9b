#pragma once

#include "engine/stage/ViewFiller.h"

#include <string_view>

class Label;

namespace definitions {
enum class CollectionType;
}

namespace chests {

// What a chest can hold, as two amounts and one for each kind of cards.
class ChestInfoPreset final : public Component {
public:
    void Visit(Fields& f);

    void SetDefaultState();  // hides all kinds
    void SetRewardValues(std::string_view primary, std::string_view secondary);
    void SetCard(definitions::CollectionType type, bool isEnabled, std::string_view amount);

private:
    struct Kind {
        OptionalRef<Object> object;
        OptionalRef<Label> count;
    };

    Ref<Label> _primaryRewardCount;
    Ref<Label> _secondaryRewardCount;
    Kind _kinds[4];  // indexed by CollectionType
};

}  // namespace chests
