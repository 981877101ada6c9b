#include "engine/core/Json.h"

#include <benchmark/benchmark.h>

namespace {

class IReward {
public:
    virtual ~IReward() = default;
};

template<int n>
class Reward final : public IReward {
public:
    void Visit(Fields& f) { f("_amount", _amount)("_icon", _icon)("_rarity", _rarity)("_isNew", _isNew); }

private:
    int _amount = n;
    std::string _icon = "icon-gem";
    float _rarity = .5f;
    bool _isNew = false;
};

}  // namespace

template<>
Type Describe<Reward<0>>() {
    return Class<Reward<0>>("Models.Rewards.HardCurrencyReward").Is<IReward>();
}
template<>
Type Describe<Reward<1>>() {
    return Class<Reward<1>>("Models.Rewards.SoftCurrencyReward").Is<IReward>();
}

namespace {

const TypeList& Types() {
    static const TypeList types = TypeList().Add<Reward<0>, Reward<1>>();
    return types;
}

// About half a megabyte.
std::vector<std::shared_ptr<IReward>> FiveThousandRewards() {
    std::vector<std::shared_ptr<IReward>> rewards;
    for (int i = 0; i < 2500; ++i) {
        rewards.push_back(std::make_shared<Reward<0>>());
        rewards.push_back(std::make_shared<Reward<1>>());
    }
    return rewards;
}

void WriteFiveThousandObjects(benchmark::State& state) {
    const auto rewards = FiveThousandRewards();
    for (auto _ : state) {
        benchmark::DoNotOptimize(WriteJson(Types(), rewards, JsonForm::Save));
    }
}
BENCHMARK(WriteFiveThousandObjects)->Unit(benchmark::kMillisecond);

void ReadFiveThousandObjects(benchmark::State& state) {
    const std::string text = WriteJson(Types(), FiveThousandRewards(), JsonForm::Save);
    for (auto _ : state) {
        std::vector<std::shared_ptr<IReward>> rewards;
        JsonMistakes mistakes;
        ReadJson("bench", text, Types(), rewards, mistakes);
        benchmark::DoNotOptimize(rewards);
    }
}
BENCHMARK(ReadFiveThousandObjects)->Unit(benchmark::kMillisecond);

}  // namespace
