#pragma once

#include "engine/motion/Puppeteer.h"

#include <deque>

// Plays clips by name, one after another.
class Figure final : public Puppeteer, public IClipPlayer {
public:
    static constexpr float usualFade = .1f;  // seconds from one clip to the next

    void Play(std::string_view name, bool loop, float fade = usualFade);  // forgets what was queued
    void Queue(std::string_view name, bool loop);  // begins when the clip before it, or a loop's round, ends
    void FadeToRest(float seconds);
    void PlayClip(std::string_view name) override;
    bool HasClip(std::string_view name) const override { return GetPuppet().Find(name); }

    std::string_view Playing() const;               // empty at rest
    float DurationOf(std::string_view clip) const;  // 0 for a clip that it lacks

    Signal<const std::string&> completed;  // a clip that doesn't go on in a loop has ended

private:
    struct Queued {
        std::string name;
        bool loop;
    };

    void ClipsChanged() override {}
    void Stepped() override;
    void Begin(std::string_view name, bool loop, float fade);

    std::deque<Queued> _queue;
    bool _running = false;
};
