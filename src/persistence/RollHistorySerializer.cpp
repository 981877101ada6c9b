#include "engine/core/Needs.h"
#include "foundation/DependentRandom.h"

namespace persistence {

// Each run of the program begins with an empty history.
class RollHistorySerializer final : public foundation::IRollHistorySerializer {
public:
    using KnownAs = foundation::IRollHistorySerializer;
    void Serialize(const foundation::RollHistory&) override {}
    foundation::RollHistory Deserialize() override { return {}; }
};

}  // namespace persistence

template<>
Type Describe<persistence::RollHistorySerializer>() {
    return Class<persistence::RollHistorySerializer>("Persistence.RollHistorySerializer");
}
