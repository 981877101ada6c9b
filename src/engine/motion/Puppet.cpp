#include "engine/motion/Puppet.h"

#include "engine/stage/Graphic.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

using Property = ClipTrack::Property;

constexpr std::size_t nobody = static_cast<std::size_t>(-1);

// Whether a moment of the clip lies in this stretch. A moment at 0 belongs to the step that leaves 0.
bool Passed(float time, float from, float to) {
    return (time > from || (time == 0 && from == 0)) && time <= to;
}

}  // namespace

void Puppet::Bind(Object& root, std::shared_ptr<const ClipFile> clips) {
    *this = {};
    _clips = std::move(clips);
    _root = root;
    for (const Clip& clip : _clips->clips) {
        std::vector<Binding>& bindings = _bindings.emplace_back();
        for (const ClipTrack& track : clip.tracks) {
            for (const std::string& target : track.targets) {
                if (const std::size_t part = PartOf(target); part != nobody) {
                    bindings.push_back({&track, part});
                }
            }
        }
    }
}

std::size_t Puppet::PartOf(const std::string& name) {
    const auto known =
        std::find_if(_parts.begin(), _parts.end(), [&](const Part& part) { return part.name == name; });
    if (known != _parts.end()) {
        return static_cast<std::size_t>(known - _parts.begin());
    }
    Object* object = name == "self" ? _root.Get() : _root->FindObject(name);
    if (!object) {
        return nobody;
    }
    const std::string picture(object->GetGraphic() ? object->GetGraphic()->Picture() : "");
    _parts.push_back({*object, name, object->ActiveSelf(), picture, {}, {}});
    return _parts.size() - 1;
}

const std::vector<Puppet::Binding>& Puppet::BindingsOf(const Clip& clip) const {
    return _bindings[static_cast<std::size_t>(&clip - _clips->clips.data())];
}

void Puppet::Start(const Clip* clip, float fade) {
    RestoreWords();
    for (Part& part : _parts) {
        part.from = part.pose;
    }
    _clip = clip;
    _loop = clip && clip->loop;
    _time = 0;
    _fade = fade;
    _faded = 0;
    Apply();
}

void Puppet::SetTime(float time) {
    _time = _clip ? std::clamp(time, 0.f, _clip->duration) : 0;
    Apply();
}

void Puppet::Advance(float seconds) {
    _events.clear();
    _faded += seconds;
    if (_clip && seconds > 0) {
        const Clip& clip = *_clip;
        const float from = _time;
        const float to = _time + seconds;
        const float round = _loop ? clip.duration : to;
        _time = _loop && to > clip.duration ? std::fmod(to, clip.duration) : std::min(to, clip.duration);
        for (float begin = 0; begin < to; begin += round) {
            Pass(clip, from - begin, to - begin);
        }
    }
    Apply();
}

// One round of the clip, or as much of it as lies in this stretch.
void Puppet::Pass(const Clip& clip, float from, float to) {
    for (const Clip::Event& event : clip.events) {
        if (Passed(event.time, from, to)) {
            _events.push_back(event.name);
        }
    }
    for (const Binding& binding : BindingsOf(clip)) {
        Object* object = _parts[binding.part].object.Get();
        if (binding.track->property != Property::Play || !object) {
            continue;
        }
        for (const ClipTrack::Key& key : binding.track->keys) {
            IClipPlayer* player = Passed(key.time, from, to) ? object->Find<IClipPlayer>() : nullptr;
            if (player) {
                player->PlayClip(key.word);
            }
        }
    }
}

// Puts back what the last clip showed, hid or replaced.
void Puppet::RestoreWords() {
    if (!_clip) {
        return;
    }
    for (const Binding& binding : BindingsOf(*_clip)) {
        const Part& part = _parts[binding.part];
        Object* object = part.object.Get();
        if (object && binding.track->property == Property::Active) {
            object->SetActive(part.restActive);
        } else if (object && binding.track->property == Property::Picture && object->GetGraphic()) {
            object->GetGraphic()->SetPicture(part.restPicture);
        }
    }
}

void Puppet::Apply() {
    for (Part& part : _parts) {
        part.pose = {};
    }
    if (_clip) {
        for (const Binding& binding : BindingsOf(*_clip)) {
            if (binding.track->HasWords()) {
                ApplyWord(*binding.track, _parts[binding.part]);
            } else {
                ApplyNumber(*binding.track, _time, _parts[binding.part].pose);
            }
        }
    }
    const float part = _faded < _fade ? _faded / _fade : 1;
    for (Part& one : _parts) {
        if (part < 1) {
            one.pose = Mix(one.from, one.pose, part);
        }
        if (Object* object = one.object.Get()) {
            object->pose = one.pose;
        }
    }
}

void Puppet::ApplyNumber(const ClipTrack& track, float time, Pose& pose) {
    const Vec2 value = track.At(time);
    switch (track.property) {
        case Property::X:
            pose.position.x = value.x;
            break;
        case Property::Y:
            pose.position.y = value.x;
            break;
        case Property::Rotation:
            pose.rotation = value.x;
            break;
        case Property::Scale:
            pose.scale = value;
            break;
        default:
            pose.alpha = value.x;
            break;
    }
}

void Puppet::ApplyWord(const ClipTrack& track, Part& part) {
    Object* object = part.object.Get();
    if (!object || track.property == Property::Play || _time < track.keys.front().time) {
        return;
    }
    const std::string& word = track.KeyAt(_time).word;
    if (track.property == Property::Active) {
        object->SetActive(word == "on");
    } else if (object->GetGraphic() && object->GetGraphic()->Picture() != word) {
        object->GetGraphic()->SetPicture(word);
    }
}

void Puppet::SetSkin(std::string_view name) {
    for (const auto& [object, picture] : std::exchange(_undressed, {})) {
        if (object) {
            Dress(*object, picture);
        }
    }
    if (!_clips || !_root) {
        return;
    }
    for (const ClipSkin& skin : _clips->skins) {
        for (const auto& [part, picture] : skin.pictures) {
            Object* object = skin.name == name ? _root->FindObject(part) : nullptr;
            if (object && object->GetGraphic()) {
                _undressed.emplace_back(*object, Dress(*object, picture));
            }
        }
    }
}

// Returns the picture that the object wore before, not the one that a clip may be showing in its place.
std::string Puppet::Dress(Object& object, const std::string& picture) {
    std::string before(object.GetGraphic()->Picture());
    object.GetGraphic()->SetPicture(picture);
    for (Part& part : _parts) {
        if (part.object.Get() == &object) {
            before = std::exchange(part.restPicture, picture);
        }
    }
    return before;
}
