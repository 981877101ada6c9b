#pragma once

#include <compare>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

// A whole number of any size, for money and goods. Up to 64 bits it is an ordinary number in place; a larger
// one is shared by its copies and never changed.
class BigInt {
public:
    BigInt() = default;

    template<class T>
    requires(std::is_integral_v<T> && (std::is_signed_v<T> || sizeof(T) < sizeof(std::int64_t)))
        BigInt(T value)
        : _small(value) {}  // so that a plain number can stand wherever a big one is wanted

    explicit BigInt(double value);  // cuts the fraction off; only a finite number is accepted

    // Also reads the form 1.5e30; nothing if the number is not whole.
    static std::optional<BigInt> Parse(std::string_view number);
    std::string ToText() const;

    // Two's complement, the lowest byte first and no more bytes than needed. An empty text reads as 0.
    static BigInt FromBytes(std::string_view bytes);
    std::string ToBytes() const;

    double ToDouble() const;  // the nearest double; infinite beyond its range

    // Cuts the fraction off. Below 2^53 it multiplies as doubles do, so that 10 times 0.7 is 7; above, not a
    // digit is lost. Only a finite factor is accepted.
    BigInt Times(double factor) const;

    BigInt operator-() const { return BigInt() - *this; }
    BigInt& operator+=(const BigInt& other) { return *this = *this + other; }
    BigInt& operator-=(const BigInt& other) { return *this = *this - other; }
    BigInt& operator*=(const BigInt& other) { return *this = *this * other; }

    friend BigInt operator+(const BigInt& a, const BigInt& b);
    friend BigInt operator-(const BigInt& a, const BigInt& b);
    friend BigInt operator*(const BigInt& a, const BigInt& b);
    friend std::strong_ordering operator<=>(const BigInt& a, const BigInt& b);
    friend bool operator==(const BigInt& a, const BigInt& b) { return (a <=> b) == 0; }

    // The part divided by the whole, even when both are beyond the range of a double.
    friend double Ratio(const BigInt& part, const BigInt& whole);

private:
    struct Large;
    class View;

    static BigInt Settled(std::shared_ptr<Large> number);

    std::int64_t _small = 0;
    std::shared_ptr<const Large> _large;  // only for what does not fit into 64 bits
};

double Ratio(const BigInt& part, const BigInt& whole);
