#pragma once

#include <array>
#include <bit>
#include <cstddef>
#include <cstdint>
#include <string_view>

class Fields;

constexpr std::size_t mostKinds = 320;  // of components that a game can have

// Added to a kind's worlds if each of them has at most one such component.
constexpr unsigned oneInWorld = 1u << 31;

// Describes a class of components. One table names them all, with the help of Parts.h:
//
//     template<> const Kind kindOf<SoftCurrency> = KindFor<SoftCurrency>(inGame | oneInWorld);
//     template<> const Kind kindOf<Cleanup> = KindFor<Cleanup>(inGame | inVisuals | inInput);
//
// If the table lacks a component, the linker's error names the class. Kinds get their numbers at the start of
// the program: nothing may ask for one before main().
class Kind {
public:
    using Visit = void (*)(void* component, Fields& fields);

    Kind(std::string_view fullName, unsigned places, Visit visit = nullptr);
    Kind(const Kind&) = delete;

    std::string_view Name() const;  // short: SoftCurrency
    bool In(unsigned wanted) const { return (places & wanted) == wanted; }

    const std::string_view fullName;
    const unsigned places;     // a bit for each world it may live in, and perhaps oneInWorld
    const std::size_t number;  // the same in all worlds
    const Visit visit;         // for printing; null when it shows nothing but its name
};

template<class T>
extern const Kind kindOf;

#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wundefined-var-template"  // the table defines it
template<class T>
const Kind& KindOf() {
    return kindOf<T>;
}
#pragma clang diagnostic pop

const Kind& KindAt(std::size_t number);

// A set of kinds, by their numbers.
class KindSet {
public:
    void Set(std::size_t kind) { _words[kind / 64] |= Bit(kind); }
    void Clear(std::size_t kind) { _words[kind / 64] &= ~Bit(kind); }
    void Add(const KindSet& others) {
        for (std::size_t i = 0; i < _words.size(); ++i) {
            _words[i] |= others._words[i];
        }
    }

    bool Empty() const { return !HoldsAny(*this); }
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
        for (std::size_t i = 0; i < _words.size(); ++i) {
            for (std::uint64_t left = _words[i]; left != 0; left &= left - 1) {
                call(i * 64 + static_cast<std::size_t>(std::countr_zero(left)));
            }
        }
    }

    bool operator==(const KindSet&) const = default;

private:
    static std::uint64_t Bit(std::size_t kind) { return std::uint64_t{1} << (kind % 64); }

    std::array<std::uint64_t, mostKinds / 64> _words{};
};
