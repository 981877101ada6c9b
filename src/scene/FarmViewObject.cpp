#include "scene/FarmViewObject.h"

#include "engine/motion/Particles.h"
#include "engine/motion/Tween.h"
#include "engine/stage/Image.h"
#include "scene/Fading.h"

#include <algorithm>

namespace scene {

namespace {

constexpr EnumName sideNames[] = {{"Universal", 0}, {"Left", 1}, {"Right", 2}};

}  // namespace

std::span<const EnumName> NamesOf(BuildingViewSide) { return sideNames; }

void FarmViewObject::LevelInfo::Visit(Fields& f) {
    f("minLevel", minLevel)("enabledObjects", enabledObjects);
}

void FarmViewObject::Visit(Fields& f) {
    f("defaultViewSide", _defaultViewSide)("mainView", _mainView)("food", _food)("resourcesInBox",
                                                                                 _resourcesInBox);
    f("bigResourceView", _bigResourceView)("productionBox", _productionBox);
    f("productionReadyFx", _productionReadyFx)("productionReadyFxTime", _productionReadyFxTime);
    f("openingLevels", _openingLevels);
}

void FarmViewObject::Created() {
    std::ranges::stable_sort(_openingLevels, std::ranges::greater(), &LevelInfo::minLevel);
    SetBuildingData(1, false);
    SetFoodVisible(false, false);
    SetResourceBoxFilled(false, false);
    SetProductionVisible(true);
}

// An object that several levels list appears from the lowest of them on.
void FarmViewObject::SetBuildingData(int level, bool) {
    for (const LevelInfo& info : _openingLevels) {
        for (const Ref<Object>& object : info.enabledObjects) {
            Show(object, level >= info.minLevel);
        }
    }
}

void FarmViewObject::SetFoodVisible(bool visible, bool animated) { Fade(_food.Get(), visible, animated); }

void FarmViewObject::SetResourceBoxFilled(bool isFilled, bool animated) {
    Fade(_resourcesInBox.Get(), isFilled, animated);
}

Promise<> FarmViewObject::BringProduct(float speed) {
    if (_productionReadyFx) {
        _productionReadyFx->timeScale = speed;
        _productionReadyFx->Play();
        co_await Tween::Sequence(Owner()).Wait(_productionReadyFxTime).Finished();
    }
    SetResourceBoxFilled(true, true);
}

void FarmViewObject::SetProductionVisible(bool visible) { Show(_productionBox, visible); }

void FarmViewObject::SetBoxResourcesView(std::string_view picture) {
    if (_resourcesInBox) {
        for (Image* image : _resourcesInBox->FindAllInChildren<Image>(Object::Inactive::Include)) {
            image->SetPicture(picture);
        }
    }
}

void FarmViewObject::SetBigResourcesView(std::string_view picture) {
    if (_bigResourceView) {
        _bigResourceView->SetPicture(picture);
        Show(_bigResourceView, !picture.empty());
    }
}

void FarmViewObject::SetFxResourcesView(std::string_view picture) {
    if (_productionReadyFx) {
        _productionReadyFx->settings.pictures = {std::string(picture)};
    }
}

}  // namespace scene

template<>
Type Describe<scene::FarmViewObject>() {
    return Class<scene::FarmViewObject>("Scene.FarmViewObject");
}
