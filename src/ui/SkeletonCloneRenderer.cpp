#include "ui/SkeletonCloneRenderer.h"

#include "engine/core/Log.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Object.h"
#include "engine/stage/ViewFiller.h"

#include <algorithm>

namespace ui {

namespace {

void Follow(const Object& target, Object& copy) {
    copy.pose = target.pose;
    const Graphic* shown = target.GetGraphic();
    if (Graphic* graphic = copy.GetGraphic(); graphic && shown && graphic->Picture() != shown->Picture()) {
        graphic->SetPicture(shown->Picture());
    }
    const std::size_t parts = std::min(target.Children().size(), copy.Children().size());
    for (std::size_t i = 0; i < parts; ++i) {
        copy.Children()[i]->SetActive(target.Children()[i]->ActiveSelf());
        Follow(*target.Children()[i], *copy.Children()[i]);
    }
}

}  // namespace

void SkeletonCloneRenderer::Visit(Fields& f) { f("target", _target); }

void SkeletonCloneRenderer::Start() {
    if (!_target) {
        LogError(Owner().Path() + ": its target is not set");
    }
}

void SkeletonCloneRenderer::LateUpdate(float) {
    const bool isSeen = _target && _target->ActiveInHierarchy();
    Owner().alpha = isSeen ? 1 : 0;
    if (isSeen) {
        Follow(*_target, Owner());
    }
}

}  // namespace ui

template<>
Type Describe<ui::SkeletonCloneRenderer>() {
    return Class<ui::SkeletonCloneRenderer>("Ui.SkeletonCloneRenderer");
}
