#include "managers/UpgradeManagerNoticeView.h"

#include "engine/core/Text.h"
#include "engine/motion/Figure.h"
#include "engine/motion/Particles.h"
#include "engine/motion/Tween.h"
#include "engine/stage/Button.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"

namespace managers {

namespace {

constexpr float windowsFade = .15f;  // seconds in which the valley gets dark around the farm

Promise<> FadeIn(Object& object, float seconds = .3f) { return Tween(FadeTo(object, 1, seconds)).Finished(); }

void Write(const std::vector<Ref<Label>>& labels, float multiplier) {
    for (const Ref<Label>& label : labels) {
        label->SetText("x" + ToText(multiplier));
    }
}

}  // namespace

void UpgradeManagerNoticeView::Visit(Fields& f) {
    f("shadeImage", _shadeImage)("multiplierView", _multiplierView)("multiplierText", _multiplierText);
    f("newValueParticles", _newValueParticles)("farmImage", _farmImage)("farmObject", _farmObject);
    f("managerPictures", _managerPictures)("newAnimal", _newAnimal);
    f("animalImage", _animalImage)("moves", _moves)("btnSkip", btnSkip);
    f("wholeScreen", wholeScreen);
}

void UpgradeManagerNoticeView::Created() {
    SetFarmVisible(false);
    wholeScreen->clicked.Subscribe(life, [this] {
        if (btnSkip) {
            btnSkip->clicked.Raise();
        }
    });
}

void UpgradeManagerNoticeView::OnShow() {
    for (const Ref<Object>& part : {_shadeImage, _multiplierView}) {
        KillTweens(*part);
        part->alpha = 0;
    }
    SetFarmVisible(false);
    if (_moves) {
        _moves->FadeToRest(0);
    }
}

void UpgradeManagerNoticeView::OnHide() {
    SetImage("");
    SetFarmVisible(false);
}

void UpgradeManagerNoticeView::Play(std::string_view clip) {
    if (_moves) {
        _moves->Play(clip, false, 0);
    }
}

void UpgradeManagerNoticeView::SetManager(std::string_view picture) {
    for (const Ref<Graphic>& image : _managerPictures) {
        image->SetPicture(picture);
    }
}

Promise<> UpgradeManagerNoticeView::ShowShade() { return FadeIn(*_shadeImage, windowsFade); }

Promise<> UpgradeManagerNoticeView::ShowPrevMultiplier(float multiplier) {
    _multiplierView->SetActive(true);
    Write(_multiplierText, multiplier);
    Play("arrive");
    return FadeIn(*_multiplierView);
}

void UpgradeManagerNoticeView::ShowMultiplier(float multiplier) {
    _multiplierView->SetActive(true);
    Write(_multiplierText, multiplier);
    for (const Ref<ParticleSystem>& particles : _newValueParticles) {
        particles->Play();
    }
    Play("jump");
}

void UpgradeManagerNoticeView::HideMultiplier() { _multiplierView->SetActive(false); }

void UpgradeManagerNoticeView::LeaveOnlyShade() {
    Tween(FadeTo(*_multiplierView, 0, windowsFade));
    KillTweens(*_farmObject);
    Tween(FadeTo(*_farmObject, 0, windowsFade));
    if (btnSkip) {
        btnSkip->Owner().SetActive(false);
    }
}

void UpgradeManagerNoticeView::SetImage(std::string_view picture) { _farmImage->SetPicture(picture); }

void UpgradeManagerNoticeView::SetFarmVisible(bool visible) { _farmObject->SetActive(visible); }

void UpgradeManagerNoticeView::SetImagePos(Rect building, bool isFlippedX) {
    const Matrix toWindow = Owner().ToRoot().Inverse() * Owner().OnStage().cameras->WorldToUi();
    const Rect area = Bounds(toWindow, building);
    const Vec2 center = area.Center();
    _farmImage->Owner().scale = {isFlippedX ? -1.f : 1.f, 1};
    _farmImage->Owner().place.size = area.Size();
    _farmObject->place = {.position = center, .size = area.Size()};

    const Vec2 edge{center.x > 0 ? 1.f : 0.f, .5f};
    _multiplierView->place = {.lower = edge, .upper = edge, .position = {0, center.y}};
    SetFarmVisible(true);
    KillTweens(*_farmObject);
    _farmObject->alpha = 0;
    FadeIn(*_farmObject, windowsFade);
}

void UpgradeManagerNoticeView::ShowAnimal(std::string_view picture, Vec2 place, float multiplier) {
    Write(_multiplierText, multiplier);
    _animalImage->SetPicture(picture);
    _newAnimal->place.position =
        (Owner().ToRoot().Inverse() * Owner().OnStage().cameras->WorldToUi()) * place;
    Play("meet");
}

}  // namespace managers

template<>
Type Describe<managers::UpgradeManagerNoticeView>() {
    return Class<managers::UpgradeManagerNoticeView>("Managers.UpgradeManagerNoticeView");
}
