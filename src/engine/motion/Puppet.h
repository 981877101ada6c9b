#pragma once

#include "engine/motion/ClipFile.h"
#include "engine/stage/IClipPlayer.h"
#include "engine/stage/Object.h"

#include <memory>
#include <string>
#include <vector>

// Moves the parts of a figure as a clip says. It knows which objects the clips mean, fades from one clip to
// the next and tells which events were passed. The classes derived from Puppeteer decide which clip plays.
class Puppet {
public:
    void Bind(Object& root, std::shared_ptr<const ClipFile> clips);
    const ClipFile* Clips() const { return _clips.get(); }
    const Clip* Find(std::string_view clip) const { return _clips ? _clips->Find(clip) : nullptr; }

    // Null lets the figure return to rest.
    void Start(const Clip* clip, float fade);
    const Clip* Playing() const { return _clip; }

    void Advance(float seconds);
    float Time() const { return _time; }
    void SetTime(float time);  // passes no events
    bool Ended() const { return !_clip || (!_loop && _time >= _clip->duration); }
    void SetLoop(bool loop) { _loop = loop; }

    // The events of the last advance, once each and in order, however long it was.
    const std::vector<std::string>& PassedEvents() const { return _events; }

    // Other pictures for some parts; "" or an unknown name takes the skin off.
    void SetSkin(std::string_view name);

private:
    struct Part {
        Ref<Object> object;
        std::string name;
        bool restActive;
        std::string restPicture;
        Pose from;  // where the last clip left it, while the next one fades in
        Pose pose;
    };
    struct Binding {
        const ClipTrack* track;
        std::size_t part;
    };

    std::size_t PartOf(const std::string& name);
    const std::vector<Binding>& BindingsOf(const Clip& clip) const;
    void Pass(const Clip& clip, float from, float to);
    void RestoreWords();
    std::string Dress(Object& object, const std::string& picture);
    void Apply();
    void ApplyWord(const ClipTrack& track, Part& part);
    static void ApplyNumber(const ClipTrack& track, float time, Pose& pose);

    std::shared_ptr<const ClipFile> _clips;
    Ref<Object> _root;
    std::vector<std::pair<Ref<Object>, std::string>> _undressed;  // what the skin replaced
    std::vector<Part> _parts;
    std::vector<std::vector<Binding>> _bindings;  // of each clip
    std::vector<std::string> _events;
    const Clip* _clip = nullptr;
    bool _loop = false;
    float _time = 0;
    float _fade = 0;
    float _faded = 0;
};
