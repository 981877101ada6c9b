#include "engine/motion/Figure.h"

void Figure::Play(std::string_view name, bool loop, float fade) {
    _queue.clear();
    Begin(name, loop, fade);
}

void Figure::Queue(std::string_view name, bool loop) {
    if (_running) {
        GetPuppet().SetLoop(false);
        _queue.push_back({std::string(name), loop});
    } else {
        Begin(name, loop, usualFade);
    }
}

void Figure::FadeToRest(float seconds) {
    _queue.clear();
    _running = false;
    GetPuppet().Start(nullptr, seconds);
}

void Figure::PlayClip(std::string_view name) {
    const Clip* clip = GetPuppet().Find(name);
    Play(name, clip && clip->loop);
}

std::string_view Figure::Playing() const {
    return _running ? std::string_view(GetPuppet().Playing()->name) : std::string_view();
}

float Figure::DurationOf(std::string_view clip) const {
    const Clip* found = GetPuppet().Find(clip);
    return found ? found->duration : 0;
}

void Figure::Begin(std::string_view name, bool loop, float fade) {
    const Clip* clip = GetPuppet().Find(name);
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
        Begin(next.name, next.loop && _queue.empty(), usualFade);
    }
    completed.Raise(ended);
}

template<>
Type Describe<Figure>() {
    return Class<Figure>("Engine.Figure").Is<IClipPlayer>();
}
