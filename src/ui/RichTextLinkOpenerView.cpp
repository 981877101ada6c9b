#include "engine/stage/Camera.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Touch.h"

namespace ui {

// A tap on a link in the text of its object opens the page.
class RichTextLinkOpenerView final : public Component, public ITouchable {
    void Created() override { _label = Owner().Require<Label>(); }
    bool TakesTouch() const override { return true; }
    void Released(const Finger& finger, bool over) override {
        const Stage& stage = Owner().OnStage();
        const std::string link(_label->LinkAt(stage.cameras->ui.ScreenToLocal(Owner(), finger.position)));
        if (over && !link.empty()) {
            stage.linkTapped.Raise(link);
        }
    }

    Ref<Label> _label;
};

}  // namespace ui

template<>
Type Describe<ui::RichTextLinkOpenerView>() {
    return Class<ui::RichTextLinkOpenerView>("Ui.RichTextLinkOpenerView");
}
