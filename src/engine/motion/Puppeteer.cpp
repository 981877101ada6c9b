#include "engine/motion/Puppeteer.h"

#include "engine/core/Fields.h"
#include "engine/device/Sounds.h"
#include "engine/stage/Assets.h"
#include "engine/stage/Stage.h"

void Puppeteer::Visit(Fields& f) { f("clips", _clips)("timeScale", timeScale); }

void Puppeteer::Created() {
    Assets* assets = Owner().OnStage().assets;
    if (std::shared_ptr<const ClipFile> clips =
            !_clips.empty() && assets ? assets->Load<ClipFile>(_clips, "Persistent") : nullptr) {
        SetClips(std::move(clips));
    }
}

void Puppeteer::SetClips(std::shared_ptr<const ClipFile> clips) {
    _puppet.Bind(Owner(), std::move(clips));
    ClipsChanged();
}

std::vector<std::string_view> Puppeteer::Skins() const {
    std::vector<std::string_view> names;
    if (const ClipFile* clips = _puppet.Clips()) {
        for (const ClipSkin& skin : clips->skins) {
            names.push_back(skin.name);
        }
    }
    return names;
}

void Puppeteer::Enabled() { Join(Owner().OnStage().animators); }
void Puppeteer::Disabled() { Leave(); }

void Puppeteer::Step(StepTime time) {
    _puppet.Advance(time.game * timeScale);
    _passed = _puppet.PassedEvents();
    const Ref<Puppeteer> alive(*this);
    Sounds* const sounds = Owner().OnStage().sounds;
    for (const std::string& passed : _passed) {
        if (sounds && sounds->Knows(passed)) {
            sounds->Play(passed);
        }
        event.Raise(passed);
        if (!alive) {
            return;
        }
    }
    Stepped();
}
