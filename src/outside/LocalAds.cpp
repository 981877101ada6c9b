#include "outside/LocalAds.h"

#include "engine/core/Clock.h"
#include "engine/core/Needs.h"
#include "engine/stage/Object.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Views.h"
#include "outside/TestVideo.h"

#include <fmt/format.h>

namespace outside {

using economy::EventAdFormat;
using services::AdEvent;

namespace {

constexpr double loadingTime = .3;  // seconds until a video is loaded

}  // namespace

LocalAds::~LocalAds() {
    if (_video) {
        Destroy(*_video);
    }
}

void LocalAds::Initialize(const std::string&) { Start(); }

Promise<> LocalAds::Start() {
    co_await _clock.Frames(1);
    initialized.Raise();
}

void LocalAds::SetAvailable(bool isAvailable) {
    _isAvailable = isAvailable;
    if (!isAvailable) {
        for (const auto& [unit, state] : std::exchange(_units, {})) {
            Tell(AdEvent::LoadFailed, unit);
        }
    }
}

// A video that is already loaded is reported again, because the caller waits for an answer.
void LocalAds::Load(EventAdFormat format, const std::string& unit) {
    const auto [known, isNew] = _units.emplace(Unit{format, unit}, State::Loading);
    if (isNew || known->second == State::Ready) {
        Fetch({format, unit});
    }
}

Promise<> LocalAds::Fetch(Unit unit) {
    co_await _clock.Real(loadingTime);
    const auto found = _units.find(unit);
    if (found == _units.end()) {
        co_return;  // its failure has already been reported
    }
    if (_isAvailable) {
        found->second = State::Ready;
    } else {
        _units.erase(found);
    }
    Tell(_isAvailable ? AdEvent::Loaded : AdEvent::LoadFailed, unit);
}

bool LocalAds::IsReady(EventAdFormat format, const std::string& unit) const {
    const auto found = _units.find({format, unit});
    return found != _units.end() && found->second == State::Ready;
}

std::string LocalAds::ToText() const {
    std::string text;
    for (const auto& [unit, state] : _units) {
        text +=
            fmt::format("{} \"{}\": {}\n", unit.format == EventAdFormat::Rewarded ? "video" : "interstitial",
                        unit.name, state == State::Ready ? "ready" : "loading");
    }
    return text;
}

void LocalAds::Show(EventAdFormat format, const std::string& unit, const std::string&) {
    _units.erase({format, unit});
    Answered({format, unit});
}

Promise<> LocalAds::Answered(Unit unit) {
    const Answer how = answer;
    if (how == Answer::Plays) {
        Play(unit);
    }
    co_await _clock.Frames(1);
    if (how == Answer::Plays) {
        Tell(AdEvent::Displayed, unit);
    } else if (how == Answer::CannotPlay) {
        Tell(AdEvent::DisplayFailed, unit);
    }
}

// The video covers everything, even the effects that lie over all windows. As on a phone, the game hears of
// the reward when the game can be seen again.
void LocalAds::Play(const Unit& unit) {
    if (_video) {
        Destroy(*_video);
    }
    _video = _views.Instantiate("TestVideo", _stage.Scenes().back()->overlay);
    _stage.KeepAcrossScenes(*_video);
    auto& video = _video->Require<TestVideo>();
    video.closed.Subscribe(video.life, [this, unit](bool isWatched) {
        Destroy(*_video);
        if (isWatched) {
            Tell(AdEvent::RevenuePaid, unit);
            Tell(AdEvent::Rewarded, unit);
        }
        Tell(AdEvent::Hidden, unit);
    });
}

void LocalAds::Tell(AdEvent event, const Unit& unit) {
    constexpr int noneReady = 204;
    const bool hasFailed = event == AdEvent::LoadFailed || event == AdEvent::DisplayFailed;
    reported.Raise({.event = event,
                    .format = unit.format,
                    .unit = unit.name,
                    .network = "local",
                    .error = hasFailed ? "NoFill" : "",
                    .errorCode = hasFailed ? noneReady : 0});
}

}  // namespace outside

template<>
Type Describe<outside::LocalAds>() {
    return Class<outside::LocalAds>("Outside.LocalAds")
        .Is<services::IMediation>()
        .Needs<Lifetime, Clock, Stage, Views>();
}
