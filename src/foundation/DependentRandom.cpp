#include "foundation/DependentRandom.h"

#include "engine/core/Json.h"
#include "engine/core/Needs.h"
#include "engine/core/Random.h"
#include "engine/device/Document.h"
#include "engine/device/Folder.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace foundation {

namespace {

// For chances of 0, 0.5, 1 ... 100 percent; every two lines cover 5 percent. Found by trial, so that the rate
// of hits comes out near the chance.
constexpr float increments[] = {
    // clang-format off
    0, 3e-05f, 0.00014f, 0.00031f, 0.0005599999f,
    0.0009000005f, 0.001289999f, 0.001749997f, 0.00234f, 0.002900004f,
    0.00365001f, 0.004390015f, 0.005140021f, 0.006130029f, 0.007080036f,
    0.007950036f, 0.009229986f, 0.01039994f, 0.0114599f, 0.01299984f,
    0.01422979f, 0.01563974f, 0.01727983f, 0.01888991f, 0.02037999f,
    0.02219009f, 0.02403019f, 0.02570028f, 0.02725037f, 0.02959049f,
    0.03147055f, 0.03330031f, 0.03563f, 0.03780971f, 0.03984945f,
    0.04231912f, 0.04456882f, 0.04723847f, 0.04952817f, 0.05164789f,
    0.05418755f, 0.05714716f, 0.05993679f, 0.06222649f, 0.06460617f,
    0.06828569f, 0.07089534f, 0.07432489f, 0.0772645f, 0.07985416f,
    0.08325371f, 0.08653328f, 0.08957288f, 0.09328239f, 0.09633198f,
    0.09970154f, 0.1029011f, 0.1064306f, 0.1104001f, 0.1135997f,
    0.1169393f, 0.1205688f, 0.1246882f, 0.1283378f, 0.1317773f,
    0.1362467f, 0.1397562f, 0.1436957f, 0.1474852f, 0.1521146f,
    0.1557241f, 0.1595536f, 0.1637531f, 0.1682325f, 0.1730019f,
    0.1767414f, 0.1809308f, 0.1853102f, 0.1895797f, 0.1951189f,
    0.1991684f, 0.2035478f, 0.2076373f, 0.2134765f, 0.2181059f,
    0.2225453f, 0.2275846f, 0.232204f, 0.2369934f, 0.2418728f,
    0.2465421f, 0.2512634f, 0.2557495f, 0.2625587f, 0.2673352f,
    0.2731531f, 0.2772887f, 0.2832268f, 0.288584f, 0.2942517f,
    0.2990682f, 0.304806f, 0.3093522f, 0.3142588f, 0.3201368f,
    0.3243425f, 0.330571f, 0.3367193f, 0.3434184f, 0.3491462f,
    0.3568766f, 0.3622639f, 0.3695839f, 0.3759725f, 0.3826216f,
    0.3880689f, 0.394758f, 0.4007962f, 0.4066241f, 0.4135235f,
    0.4189709f, 0.4254897f, 0.4314978f, 0.4371655f, 0.4429934f,
    0.4488313f, 0.4548195f, 0.4603069f, 0.4664853f, 0.4723833f,
    0.4779609f, 0.4838288f, 0.4890359f, 0.4955747f, 0.500211f,
    0.5104048f, 0.5236528f, 0.5334361f, 0.5450318f, 0.5557163f,
    0.5649388f, 0.5745018f, 0.5844052f, 0.5956705f, 0.6048129f,
    0.6143458f, 0.6238687f, 0.6332214f, 0.6429245f, 0.648402f,
    0.6611092f, 0.66908f, 0.6797044f, 0.6884363f, 0.696347f,
    0.7036068f, 0.7129695f, 0.721441f, 0.7286508f, 0.7368219f,
    0.7452133f, 0.752423f, 0.7591622f, 0.7680843f, 0.7751539f,
    0.7829645f, 0.7889326f, 0.7983654f, 0.804764f, 0.8130953f,
    0.8192837f, 0.8267138f, 0.8324816f, 0.8393109f, 0.8465908f,
    0.8527391f, 0.8599088f, 0.865977f, 0.8728964f, 0.8781235f,
    0.8855937f, 0.8916318f, 0.8975899f, 0.9043291f, 0.9100368f,
    0.9157746f, 0.9209716f, 0.9276206f, 0.9326475f, 0.938936f,
    0.9445837f, 0.9504416f, 0.9563997f, 0.9614666f, 0.9667237f,
    0.9722211f, 0.9776485f, 0.9829557f, 0.9884632f, 0.9931595f,
    1,
    // clang-format on
};

float Weight(std::span<const float> delta, std::span<const int> misses, std::size_t outcome) {
    return delta[outcome] * static_cast<float>(misses.empty() ? 1 : misses[outcome] + 1);
}

}  // namespace

float CachedDependentChanceProvider::GetDependentChance(float chance) const {
    if (std::isnan(chance)) {
        return 0;
    }
    const float row = std::clamp(chance, 0.f, 1.f) * 100 / .5f;
    return increments[static_cast<std::size_t>(std::nearbyint(row))];
}

const std::vector<int>& RollHistory::Get(std::string_view key, std::size_t outcomes) {
    auto found = _misses.find(key);
    if (found == _misses.end()) {
        found = _misses.emplace(key, std::vector<int>()).first;
    }
    found->second.resize(outcomes);
    return found->second;
}

void RollHistory::Update(std::string_view key, int outcome) {
    std::vector<int>& misses = _misses.find(key)->second;
    for (int i = 0; i < static_cast<int>(misses.size()); ++i) {
        int& count = misses[static_cast<std::size_t>(i)];
        count = i == outcome ? 0 : count + 1;
    }
}

void RollHistory::Visit(Fields& f) { f("HistoryStorage", _misses); }

void FileRollHistorySerializer::Serialize(const RollHistory& history) {
    _folder.Write(_file, WriteJson({}, history));
}

RollHistory FileRollHistorySerializer::Deserialize() {
    RollHistory history;
    if (const std::optional<std::string> text = _folder.Read(_file)) {
        JsonMistakes mistakes;
        ReadJson(_file, *text, {}, history, mistakes);
        LogMistakes(mistakes);
    }
    return history;
}

DependentRandom::DependentRandom(IRandom& random, IRollHistorySerializer& serializer,
                                 const IDependentChanceProvider& chances)
    : _random(random), _serializer(serializer), _chances(chances), _history(serializer.Deserialize()) {}

float DependentRandom::GetSumChance(std::span<const float> delta, std::span<const int> misses) {
    float sum = 0;
    for (std::size_t i = 0; i < delta.size(); ++i) {
        sum += Weight(delta, misses, i);
    }
    return sum;
}

bool DependentRandom::Roll(std::string_view key, float chance) {
    const int misses = _history.Get(key, 1)[0];
    const bool hit = _random.Next() <= _chances.GetDependentChance(chance) * static_cast<float>(misses + 1);
    _history.Update(key, hit ? 0 : -1);
    return hit;
}

int DependentRandom::Roll(std::string_view key, std::span<const float> chances) {
    const std::vector<int>& misses = _history.Get(key, chances.size());
    const float whole = std::accumulate(chances.begin(), chances.end(), 0.f);
    std::vector<float> delta;
    for (const float chance : chances) {
        delta.push_back(_chances.GetDependentChance(chance / whole));
    }
    const float total = GetSumChance(delta, misses);
    const double drawn = _random.Next();
    float sum = 0;
    int chosen = static_cast<int>(delta.size()) - 1;  // this one if no chance is above 0
    for (std::size_t i = 0; i < delta.size(); ++i) {
        sum += Weight(delta, misses, i) / total;
        if (sum >= drawn) {
            chosen = static_cast<int>(i);
            break;
        }
    }
    _history.Update(key, chosen);
    return chosen;
}

}  // namespace foundation

template<>
Type Describe<foundation::DependentRandom>() {
    return Class<foundation::DependentRandom>("Foundation.DependentRandom")
        .Is<foundation::IDependentRandom>()
        .Needs<IRandom, foundation::IRollHistorySerializer, foundation::IDependentChanceProvider>();
}
template<>
Type Describe<foundation::CachedDependentChanceProvider>() {
    return Class<foundation::CachedDependentChanceProvider>("Foundation.CachedDependentChanceProvider")
        .Is<foundation::IDependentChanceProvider>();
}
