#include "engine/motion/Director.h"

#include "engine/core/Fields.h"

#include <utility>

void Director::Visit(Fields& f) {
    Puppeteer::Visit(f);
    f("asset", asset);
}

void Director::Play() {
    const Clip* clip = GetPuppet().Find(asset);
    GetPuppet().Start(clip, 0);
    _playing = clip != nullptr;
}

void Director::Stop() {
    if (std::exchange(_playing, false)) {
        GetPuppet().Start(nullptr, 0);
        stopped.Raise();
    }
}

float Director::Duration() const {
    const Clip* clip = GetPuppet().Find(asset);
    return clip ? clip->duration : 0;
}

void Director::Stepped() {
    if (_playing && GetPuppet().Ended()) {
        _playing = false;
        stopped.Raise();
    }
}

template<>
Type Describe<Director>() {
    return Class<Director>("Engine.Director").Is<Component>();
}
