#include "engine/motion/ClipFile.h"

#include "engine/core/FindIn.h"
#include "engine/core/Mistakes.h"
#include "engine/core/Text.h"

#include <algorithm>
#include <array>
#include <optional>
#include <utility>

namespace {

using Property = ClipTrack::Property;

constexpr std::pair<std::string_view, Property> properties[] = {
    {"x", Property::X},         {"y", Property::Y},         {"rot", Property::Rotation},
    {"scale", Property::Scale}, {"alpha", Property::Alpha}, {"active", Property::Active},
    {"pic", Property::Picture}, {"play", Property::Play},
};

// Reads one line after another; an indented line belongs to the last "clip" or "states".
class Reader {
public:
    Reader(ClipFile& file, Mistakes& mistakes) : _file(file), _mistakes(mistakes) {}

    void Line(std::string_view text, std::string where) {
        _where = std::move(where);
        const std::vector<std::string_view> words = Split(text.substr(0, text.find("# ")), ' ');
        if (words.empty() || words[0].starts_with('#')) {
            return;
        }
        const bool inner = text.starts_with(' ');
        if (!inner) {
            Open(words);
        } else if (_inStates) {
            Transition(words);
        } else if (_file.clips.empty()) {
            _mistakes.Add(_where, "a track stands below a clip");
        } else if (words[0] == "event") {
            Events(words);
        } else {
            Track(words);
        }
    }

private:
    void Open(const std::vector<std::string_view>& words) {
        _inStates = words[0] == "states";
        if (words.size() < 2) {
            _mistakes.Add(_where, "\"" + std::string(words[0]) + "\" needs a name");
        } else if (words[0] == "clip") {
            OpenClip(words);
        } else if (words[0] == "states") {
            _file.initial = words[1];
        } else if (words[0] == "skin") {
            Skin(words);
        } else {
            constexpr std::array<std::string_view, 3> known{"clip", "states", "skin"};
            _mistakes.Add(_where, "unknown word \"" + std::string(words[0]) + "\"", words[0], known);
        }
    }

    void OpenClip(const std::vector<std::string_view>& words) {
        Clip& clip = _file.clips.emplace_back();
        clip.name = words[1];
        clip.duration = words.size() > 2 ? ToNumber<float>(words[2]).value_or(0) : 0;
        if (clip.duration <= 0) {
            _mistakes.Add(_where, "clip " + clip.name + " needs a duration in seconds");
            clip.duration = 1;
        }
        _linear = false;
        for (const std::string_view word : std::span(words).subspan(std::min<std::size_t>(words.size(), 3))) {
            constexpr std::array<std::string_view, 2> known{"loop", "linear"};
            clip.loop |= word == "loop";
            _linear |= word == "linear";
            if (std::ranges::find(known, word) == known.end()) {
                _mistakes.Add(_where, "unknown word \"" + std::string(word) + "\"", word, known);
            }
        }
    }

    void Skin(const std::vector<std::string_view>& words) {
        ClipSkin& skin = _file.skins.emplace_back();
        skin.name = words[1];
        for (const std::string_view word : std::span(words).subspan(2)) {
            const std::size_t equals = std::min(word.find('='), word.size());
            skin.pictures.emplace_back(word.substr(0, equals),
                                       word.substr(std::min(equals + 1, word.size())));
        }
    }

    void Transition(const std::vector<std::string_view>& words) {
        if (words.size() < 3 || words[1] != "->") {
            _mistakes.Add(_where, "expected \"state -> state\"");
            return;
        }
        ClipTransition& transition = _file.transitions.emplace_back();
        transition.from = words[0];
        transition.to = words[2];
        for (const std::string_view word : std::span(words).subspan(3)) {
            if (word.starts_with("fade=")) {
                transition.fade = ToNumber<float>(word.substr(5)).value_or(0);
            } else if (word != "if") {
                transition.conditions.push_back(ConditionOf(word));
            }
        }
    }

    ClipTransition::Condition ConditionOf(std::string_view word) {
        const bool wanted = !word.starts_with('!');
        const std::string_view condition = word.substr(wanted ? 0 : 1);
        const std::size_t equals = condition.find('=');
        if (equals == condition.npos) {
            return {std::string(condition), wanted, {}};
        }
        const std::optional<float> value = ToNumber<float>(condition.substr(equals + 1));
        if (!value) {
            _mistakes.Add(_where, "expected parameter=number, not \"" + std::string(word) + "\"");
        }
        return {std::string(condition.substr(0, equals)), wanted, value};
    }

    void Events(const std::vector<std::string_view>& words) {
        std::vector<Clip::Event>& events = _file.clips.back().events;
        for (const std::string_view word : std::span(words).subspan(1)) {
            const std::size_t colon = std::min(word.find(':'), word.size());
            if (const std::optional<float> time = ToNumber<float>(word.substr(0, colon));
                time && colon + 1 < word.size()) {
                events.push_back({*time, std::string(word.substr(colon + 1))});
            } else {
                _mistakes.Add(_where, "expected time:name, not \"" + std::string(word) + "\"");
            }
        }
        std::stable_sort(events.begin(), events.end(),
                         [](const auto& a, const auto& b) { return a.time < b.time; });
    }

    void Track(const std::vector<std::string_view>& words) {
        const auto property =
            std::find_if(std::begin(properties), std::end(properties),
                         [&](const auto& one) { return words.size() > 2 && one.first == words[1]; });
        if (property == std::end(properties)) {
            std::vector<std::string_view> known;
            for (const auto& one : properties) {
                known.push_back(one.first);
            }
            const std::string_view given = words.size() > 1 ? words[1] : "";
            _mistakes.Add(_where, "no property \"" + std::string(given) + "\" with keys", given, known);
            return;
        }
        ClipTrack track;
        track.property = property->second;
        track.linear = _linear;
        for (const std::string_view target : Split(words[0], ',')) {
            track.targets.emplace_back(target);
        }
        for (const std::string_view word : std::span(words).subspan(2)) {
            if (word == "linear") {
                track.linear = true;
            } else {
                Key(track, word);
            }
        }
        if (!track.keys.empty()) {
            Soften(track, _file.clips.back());
            _file.clips.back().tracks.push_back(std::move(track));
        }
    }

    void Key(ClipTrack& track, std::string_view word) {
        const std::size_t colon = std::min(word.find(':'), word.size());
        const std::optional<float> time = ToNumber<float>(word.substr(0, colon));
        const std::string_view value = word.substr(std::min(colon + 1, word.size()));
        ClipTrack::Key key{time.value_or(0), {}, {}, {}};
        bool good = time && !value.empty();
        if (track.HasWords()) {
            key.word = value;
            good = good && (track.property != Property::Active || value == "on" || value == "off");
        } else {
            const std::size_t comma = std::min(value.find(','), value.size());
            const std::optional<float> x = ToNumber<float>(value.substr(0, comma));
            const std::optional<float> y =
                comma < value.size() ? ToNumber<float>(value.substr(comma + 1)) : x;
            good = good && x && y;
            key.value = {x.value_or(0), y.value_or(0)};
        }
        if (good) {
            track.keys.push_back(std::move(key));
        } else {
            _mistakes.Add(_where, "expected time:value, not \"" + std::string(word) + "\"");
        }
    }

    // The curve is flat where it turns back, and doesn't stop where it goes on in the same direction. In a
    // loop the last key flows into the first.
    static void Soften(ClipTrack& track, const Clip& clip) {
        std::vector<ClipTrack::Key>& keys = track.keys;
        const std::size_t last = keys.size() - 1;
        const bool round = clip.loop && last > 0 && keys[0].time == 0 && keys[last].time == clip.duration;
        const auto steepness = [&](std::size_t i) {  // from key i to the next
            const float span = keys[i + 1].time - keys[i].time;
            return span > 0 ? (keys[i + 1].value - keys[i].value) / span : Vec2{};
        };
        const auto soft = [](float before, float after) {
            return before * after <= 0 ? 0 : 2 * before * after / (before + after);
        };
        for (std::size_t i = 0; i <= last; ++i) {
            const bool end = i == 0 || i == last;
            if (last > 0 && (!end || round)) {
                const Vec2 before = steepness(i == 0 ? last - 1 : i - 1);
                const Vec2 after = steepness(i == last ? 0 : i);
                keys[i].slope = {soft(before.x, after.x), soft(before.y, after.y)};
            }
        }
    }

    ClipFile& _file;
    Mistakes& _mistakes;
    std::string _where;
    bool _inStates = false;
    bool _linear = false;
};

}  // namespace

const ClipTrack::Key& ClipTrack::KeyAt(float time) const {
    const auto after = std::upper_bound(keys.begin(), keys.end(), time,
                                        [](float wanted, const Key& key) { return wanted < key.time; });
    return after == keys.begin() ? *after : *(after - 1);
}

Vec2 ClipTrack::At(float time) const {
    const Key& a = KeyAt(time);
    if (time <= a.time || &a == &keys.back()) {
        return a.value;
    }
    const Key& b = *(&a + 1);
    const float span = b.time - a.time;
    const float s = (time - a.time) / span;
    if (linear) {
        return Mix(a.value, b.value, s);
    }
    const float square = s * s;
    const float cube = square * s;
    return a.value * (2 * cube - 3 * square + 1) + a.slope * ((cube - 2 * square + s) * span) +
           b.value * (3 * square - 2 * cube) + b.slope * ((cube - square) * span);
}

const Clip* ClipFile::Find(std::string_view clip) const {
    return FindIn(clips, [&](const Clip& one) { return one.name == clip; });
}

ClipFile ParseClips(std::string_view name, std::string_view text, Mistakes& mistakes) {
    ClipFile file;
    file.name = name;
    Reader reader(file, mistakes);
    int number = 0;
    for (const std::string_view line : Lines(text)) {
        reader.Line(line, std::string(name) + ".anim:" + std::to_string(++number));
    }
    for (const ClipTransition& transition : file.transitions) {
        for (const std::string& state : {transition.from, transition.to}) {
            if (state != "any" && !file.Find(state)) {
                mistakes.Add(std::string(name) + ".anim", "no clip \"" + state + "\" for this state");
            }
        }
    }
    return file;
}
