#include "engine/core/Needs.h"
#include "engine/core/Turns.h"
#include "offers/OfferItemView.h"
#include "offers/OffersView.h"
#include "shell/ViewContainer.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace offers {

// Lets the icons of offers make room for a new one and move up when one has left. Now and then one of them
// asks for attention.
class OfferMoves final : public ITick {
public:
    explicit OfferMoves(shell::ViewContainer<OffersView> columns) : _columns(columns) {}

    void OnTick(float seconds) override {
        _all.clear();
        for (Column& column : _known) {
            FindIcons(column.name);
            _all.insert(_all.end(), _icons.begin(), _icons.end());
            Move(column.icons, _icons);
            std::swap(column.icons, _icons);
        }
        _untilCall -= seconds;
        if (_untilCall <= 0 && !_all.empty()) {
            _untilCall = betweenCalls;
            _all[_calls++ % _all.size()]->Move("call");
        }
    }

private:
    static constexpr float betweenCalls = 12;  // seconds

    struct Column {
        const char* name;
        std::vector<OfferItemView*> icons;  // only to be compared: they may be gone
    };

    void FindIcons(const char* name) {
        _icons.clear();
        if (const OffersView* column = _columns.GetByName(name)) {
            for (const auto& child : column->Layout().Children()) {
                if (auto* icon = child->Find<OfferItemView>(); icon && child->ActiveSelf()) {
                    _icons.push_back(icon);
                }
            }
        }
    }

    // One that went behind the others without a new one above it has had its turn, and comes anew.
    static void Move(const std::vector<OfferItemView*>& before, const std::vector<OfferItemView*>& now) {
        const auto isNew = [&before](OfferItemView* icon) {
            return std::ranges::find(before, icon) == before.end();
        };
        const bool hasNew = std::ranges::any_of(now, isNew);
        for (std::size_t i = 0; i < now.size(); ++i) {
            const std::size_t place = std::ranges::find(before, now[i]) - before.begin();
            if (place < before.size() && place != i) {
                now[i]->Move(i < place ? "up" : hasNew ? "down" : "arrive");
            }
        }
    }

    shell::ViewContainer<OffersView> _columns;
    Column _known[2] = {{"Left", {}}, {"Right", {}}};
    std::vector<OfferItemView*> _icons;  // of one column, and of both: kept for their memory
    std::vector<OfferItemView*> _all;
    float _untilCall = betweenCalls;
    std::size_t _calls = 0;
};

}  // namespace offers

template<>
Type Describe<offers::OfferMoves>() {
    return Class<offers::OfferMoves>("Offers.OfferMoves").Needs<shell::ViewContainer<offers::OffersView>>();
}
