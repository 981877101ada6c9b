#pragma once

#include <map>
#include <span>
#include <string>
#include <string_view>
#include <vector>

class Fields;
class Folder;
class IRandom;

namespace foundation {

// How often each outcome under a key has been missed since it last came up.
class RollHistory {
public:
    // If the number of outcomes has changed, those that remain keep their counters.
    const std::vector<int>& Get(std::string_view key, std::size_t outcomes);
    void Update(std::string_view key, int outcome);  // -1 when none came up

    void Visit(Fields& f);

private:
    std::map<std::string, std::vector<int>, std::less<>> _misses;
};

// Keeps the history between the runs, or forgets it.
class IRollHistorySerializer {
public:
    virtual ~IRollHistorySerializer() = default;
    virtual void Serialize(const RollHistory& history) = 0;
    virtual RollHistory Deserialize() = 0;
};

// Keeps the history in a file of that folder. A missing or damaged file is an empty history.
class FileRollHistorySerializer final : public IRollHistorySerializer {
public:
    FileRollHistorySerializer(const Folder& folder, std::string file)
        : _folder(folder), _file(std::move(file)) {}

    void Serialize(const RollHistory& history) override;
    RollHistory Deserialize() override;

private:
    const Folder& _folder;
    std::string _file;
};

// Knows how much each roll since the last hit adds to the odds, for a chance from 0 to 1.
class IDependentChanceProvider {
public:
    virtual ~IDependentChanceProvider() = default;
    virtual float GetDependentChance(float chance) const = 0;
};

// From a table, for every half percent.
class CachedDependentChanceProvider final : public IDependentChanceProvider {
public:
    float GetDependentChance(float chance) const override;
};

class IDependentRandom {
public:
    virtual ~IDependentRandom() = default;
    virtual bool Roll(std::string_view key, float chance) = 0;
    virtual int Roll(std::string_view key, std::span<const float> chances) = 0;
    // Hands the history to its serializer: when a level is left and when the game pauses.
    virtual void Release() = 0;
};

// Chance that makes up for bad luck: it rises with every miss under the same key and falls back after a hit.
// In the long run hits come nearly as often as the chance says, but streaks without one are short.
class DependentRandom final : public IDependentRandom {
public:
    DependentRandom(IRandom& random, IRollHistorySerializer& serializer,
                    const IDependentChanceProvider& chances);

    bool Roll(std::string_view key, float chance) override;
    int Roll(std::string_view key, std::span<const float> chances) override;
    void Release() override { _serializer.Serialize(_history); }

    // The total weight of several outcomes: each grows by its own delta with every miss.
    static float GetSumChance(std::span<const float> delta, std::span<const int> misses = {});

private:
    IRandom& _random;
    IRollHistorySerializer& _serializer;
    const IDependentChanceProvider& _chances;
    RollHistory _history;
};

}  // namespace foundation
