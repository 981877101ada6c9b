#include "engine/core/Fields.h"
#include "engine/stage/ViewFiller.h"
#include "ui/UIRootView.h"

namespace ui {

// Moves its object up or down, once, so that a part of it lies in the safe area of the screen.
class DockInSafeArea final : public Component {
public:
    void Visit(Fields& f) { f("boundsTm", _boundsTm); }

private:
    // Nothing has a place before the first layout.
    void LayoutDone() override {
        const Object& seen = _boundsTm ? *_boundsTm : Owner();
        if (!_docked && !seen.Bounds().Empty()) {
            _docked = true;
            if (const UIRootView* root = Owner().FindInParents<UIRootView>()) {
                Dock(Bounds(seen.ToRoot(), seen.Bounds()), root->SafeAreaRect());
            }
        }
    }

    void Dock(Rect own, Rect safe) const {
        if (safe.Contains(own.Lower()) && safe.Contains(own.Upper())) {
            return;
        }
        const float shift = safe.y > own.y ? safe.y - own.y : safe.Top() - own.Top();
        Owner().place.position += Owner().Parent()->ToRoot().Inverse().Turn({0, shift});
    }

    OptionalRef<Object> _boundsTm;
    bool _docked = false;
};

}  // namespace ui

template<>
Type Describe<ui::DockInSafeArea>() {
    return Class<ui::DockInSafeArea>("Ui.DockInSafeArea");
}
