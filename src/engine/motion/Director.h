#pragma once

#include "engine/motion/Puppeteer.h"

// Plays one clip that directs a whole scene: it moves objects and starts the clips of others.
class Director final : public Puppeteer {
public:
    void Visit(Fields& f);

    std::string asset;  // the clip's name in its file

    void Play();  // from the beginning
    void Stop();
    bool Playing() const { return _playing; }
    float Time() const { return GetPuppet().Time(); }
    void SetTime(float time) { GetPuppet().SetTime(time); }
    float Duration() const;
    bool Leads(const Object& actor) const;  // the clip shows, hides or plays something in it

    Signal<> stopped;  // at the clip's end, or when it is stopped before

private:
    void ClipsChanged() override {}
    void Stepped() override;

    bool _playing = false;
};
