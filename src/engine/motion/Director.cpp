#include "engine/motion/Director.h"

#include "engine/core/Fields.h"

#include <algorithm>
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

bool Director::Leads(const Object& actor) const {
    const Clip* clip = GetPuppet().Find(asset);
    return clip && std::ranges::any_of(clip->tracks, [&](const ClipTrack& track) {
        const bool acts =
            track.property == ClipTrack::Property::Active || track.property == ClipTrack::Property::Play;
        return acts && std::ranges::any_of(track.targets, [&](const std::string& name) {
                   return actor.name == name || actor.FindObject(name);
               });
    });
}

void Director::Stepped() {
    if (_playing && GetPuppet().Ended()) {
        _playing = false;
        stopped.Raise();
    }
}

template<>
Type Describe<Director>() {
    return Class<Director>("Engine.Director");
}
