#include "engine/motion/ClipPlayers.h"

#include "engine/core/Fields.h"
#include "engine/stage/Assets.h"

#include <algorithm>

void ClipPlayer::Visit(Fields& f) { f("clips", _clips)("timeScale", timeScale); }

void ClipPlayer::Created() {
    Assets* assets = Owner().OnStage().assets;
    if (std::shared_ptr<const ClipFile> clips =
            !_clips.empty() && assets ? assets->Load<ClipFile>(_clips, "Persistent") : nullptr) {
        SetClips(std::move(clips));
    }
}

void ClipPlayer::SetClips(std::shared_ptr<const ClipFile> clips) {
    _puppet.Bind(Owner(), std::move(clips));
    ClipsChanged();
}

void ClipPlayer::Enabled() { Join(Owner().OnStage().animators); }
void ClipPlayer::Disabled() { Leave(); }

void ClipPlayer::Step(StepTime time) {
    _puppet.Advance(time.game * timeScale);
    const std::vector<std::string> events = _puppet.PassedEvents();
    const Ref<ClipPlayer> alive(*this);
    for (const std::string& passed : events) {
        event.Raise(passed);
        if (!alive) {
            return;
        }
    }
    Stepped();
}

void Animator::SetFloat(std::string_view name, float value) {
    const auto found = _parameters.find(name);
    (found == _parameters.end() ? _parameters[std::string(name)] : found->second) = {value, false};
}

float Animator::GetFloat(std::string_view name) const {
    const auto found = _parameters.find(name);
    return found == _parameters.end() ? 0 : found->second.value;
}

void Animator::SetTrigger(std::string_view name) {
    SetFloat(name, 1);
    _parameters.find(name)->second.trigger = true;
}

void Animator::ResetTrigger(std::string_view name) { SetFloat(name, 0); }

std::string_view Animator::State() const {
    const Clip* clip = GetPuppet().Playing();
    return clip ? std::string_view(clip->name) : std::string_view();
}

void Animator::PlayClip(std::string_view name) { Enter(std::string(name), 0); }

void Animator::ClipsChanged() { Enter(GetPuppet().Clips()->initial, 0); }

void Animator::Stepped() {
    const ClipFile* clips = GetPuppet().Clips();
    if (!clips) {
        return;
    }
    const std::string_view state = State();
    for (const ClipTransition& transition : clips->transitions) {
        const bool leadsOn = transition.from == state || (transition.from == "any" && transition.to != state);
        if (leadsOn && Ready(transition)) {
            for (const ClipTransition::Condition& condition : transition.conditions) {
                const auto parameter = _parameters.find(condition.parameter);
                if (parameter != _parameters.end() && parameter->second.trigger) {
                    parameter->second = {};
                }
            }
            Enter(transition.to, transition.fade);
            return;
        }
    }
    if (GetPuppet().Ended() && state != clips->initial) {
        Enter(clips->initial, .15f);
    }
}

bool Animator::Ready(const ClipTransition& transition) const {
    if (transition.conditions.empty()) {
        return GetPuppet().Ended();
    }
    return std::all_of(
        transition.conditions.begin(), transition.conditions.end(),
        [&](const auto& condition) { return (GetFloat(condition.parameter) != 0) == condition.wanted; });
}

void Animator::Enter(const std::string& state, float fade) {
    const std::string left(State());
    GetPuppet().Start(GetPuppet().Clips() ? GetPuppet().Clips()->Find(state) : nullptr, fade);
    const Ref<Animator> alive(*this);
    if (!left.empty()) {
        exited.Raise(left);
    }
    if (alive && State() == state) {
        entered.Raise(state);
    }
}

void Figure::Play(std::string_view name, bool loop, float fade) {
    _queue.clear();
    Begin(name, loop, fade);
}

void Figure::Queue(std::string_view name, bool loop) {
    if (_running) {
        GetPuppet().SetLoop(false);
        _queue.push_back({std::string(name), loop});
    } else {
        Begin(name, loop, .1f);
    }
}

void Figure::FadeToRest(float seconds) {
    _queue.clear();
    _running = false;
    GetPuppet().Start(nullptr, seconds);
}

void Figure::PlayClip(std::string_view name) {
    const Clip* clip = GetPuppet().Clips() ? GetPuppet().Clips()->Find(name) : nullptr;
    Play(name, clip && clip->loop);
}

void Figure::Begin(std::string_view name, bool loop, float fade) {
    const Clip* clip = GetPuppet().Clips() ? GetPuppet().Clips()->Find(name) : nullptr;
    GetPuppet().Start(clip, fade);
    GetPuppet().SetLoop(loop);
    _running = clip != nullptr;
}

void Figure::Stepped() {
    if (!_running || !GetPuppet().Ended()) {
        return;
    }
    const std::string ended = GetPuppet().Playing()->name;
    _running = false;
    if (!_queue.empty()) {
        const Queued next = _queue.front();
        _queue.pop_front();
        Begin(next.name, next.loop && _queue.empty(), .1f);
    }
    completed.Raise(ended);
}

void Director::Visit(Fields& f) {
    ClipPlayer::Visit(f);
    f("asset", asset);
}

void Director::Play() {
    const Clip* clip = GetPuppet().Clips() ? GetPuppet().Clips()->Find(asset) : nullptr;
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
    const Clip* clip = GetPuppet().Clips() ? GetPuppet().Clips()->Find(asset) : nullptr;
    return clip ? clip->duration : 0;
}

void Director::Stepped() {
    if (_playing && GetPuppet().Ended()) {
        _playing = false;
        stopped.Raise();
    }
}

template<>
Type Describe<Animator>() {
    return Class<Animator>("Engine.Animator").Is<IClipPlayer>();
}
template<>
Type Describe<Figure>() {
    return Class<Figure>("Engine.Figure").Is<IClipPlayer>();
}
template<>
Type Describe<Director>() {
    return Class<Director>("Engine.Director");
}
