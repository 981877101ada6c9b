#pragma once

#include "engine/core/Type.h"

#include <array>
#include <cstdint>
#include <string_view>

// A component is a plain struct. Each kind has one number for all worlds, which it gets from a table that
// names the classes by forward declaration:
//
//     KindTable().Add<SoftCurrency>("Ecs.Components.Game.Player.SoftCurrencyComponent", inGame | unique)
//                .Add<Opened>("Ecs.Components.Game.OpenedComponent", inGame);
constexpr int mostKinds = 320;

template<class T>
inline int kindNumber = -1;

struct Kind {
    std::string_view name;  // full, as messages and files know it
    unsigned worlds = 0;    // a bit for each it may live in
    bool unique = false;    // at most one in a world
};

const Kind& KindAt(int number);

class KindTable {
public:
    // A class that stands in several tables keeps the number of the first.
    template<class T>
    KindTable& Add(std::string_view name, unsigned worlds, bool unique = false) {
        if (kindNumber<T> < 0) {
            kindNumber<T> = AddKind({name, worlds, unique});
        }
        return *this;
    }

private:
    static int AddKind(const Kind& kind);
};

[[noreturn]] void FailUnknownKind(std::string_view className);

template<class T>
int NumberOf() {
    if (kindNumber<T> < 0) [[unlikely]] {
        FailUnknownKind(CompilerName<T>());
    }
    return kindNumber<T>;
}

// A set of kinds.
class KindSet {
public:
    void Set(int kind) { _words[Word(kind)] |= Bit(kind); }
    void Clear(int kind) { _words[Word(kind)] &= ~Bit(kind); }
    bool Has(int kind) const { return (_words[Word(kind)] & Bit(kind)) != 0; }

    bool Empty() const {
        std::uint64_t all = 0;
        for (const std::uint64_t word : _words) {
            all |= word;
        }
        return all == 0;
    }
    bool HoldsAll(const KindSet& others) const {
        std::uint64_t missing = 0;
        for (std::size_t i = 0; i < _words.size(); ++i) {
            missing |= others._words[i] & ~_words[i];
        }
        return missing == 0;
    }
    bool HoldsAny(const KindSet& others) const {
        std::uint64_t common = 0;
        for (std::size_t i = 0; i < _words.size(); ++i) {
            common |= others._words[i] & _words[i];
        }
        return common != 0;
    }

    template<class F>
    void Each(const F& call) const {
        for (int kind = 0; kind < mostKinds; ++kind) {
            if (Has(kind)) {
                call(kind);
            }
        }
    }

    bool operator==(const KindSet&) const = default;

private:
    static std::size_t Word(int kind) { return static_cast<std::size_t>(kind) / 64; }
    static std::uint64_t Bit(int kind) { return std::uint64_t{1} << (static_cast<unsigned>(kind) % 64); }

    std::array<std::uint64_t, mostKinds / 64> _words{};
};
