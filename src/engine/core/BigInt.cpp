#include "engine/core/BigInt.h"

#include "engine/core/Expect.h"
#include "engine/core/Text.h"

#include <gmp.h>

#include <algorithm>
#include <cmath>

static_assert(sizeof(long) == sizeof(std::int64_t), "GMP hands small numbers over as long");

namespace {

// Larger ones are mistakes that would fill the memory.
constexpr int greatestExponent = 1000;

// "1.5e3" as "1500"; nothing if the number is not whole. The digits stay as they are; going through a double
// would change them.
std::optional<std::string> WithoutPoint(std::string_view number) {
    const std::size_t e = std::min(number.find_first_of("eE"), number.size());
    std::string_view power = number.substr(std::min(e + 1, number.size()));
    power.remove_prefix(power.starts_with('+'));
    const std::optional<int> exponent = e < number.size() ? ToNumber<int>(power) : 0;
    if (!exponent || std::abs(*exponent) > greatestExponent) {
        return std::nullopt;
    }
    std::string digits(number.substr(0, e));
    int zeros = *exponent;
    if (const std::size_t point = digits.find('.'); point != digits.npos) {
        zeros -= static_cast<int>(digits.size() - point) - 1;
        digits.erase(point, 1);
    }
    for (; zeros < 0 && digits.ends_with('0'); ++zeros) {
        digits.pop_back();
    }
    if (zeros < 0 || digits.empty()) {
        return std::nullopt;
    }
    return digits.append(static_cast<std::size_t>(zeros), '0');
}

}  // namespace

struct BigInt::Large {
    Large() { mpz_init(number); }
    ~Large() { mpz_clear(number); }
    Large(const Large&) = delete;

    using Operation = void (*)(mpz_ptr result, mpz_srcptr a, mpz_srcptr b);
    static BigInt Compute(Operation operation, const BigInt& a, const BigInt& b);

    mpz_t number;
};

// A number of either kind as GMP reads it, without a copy.
class BigInt::View {
public:
    explicit View(const BigInt& value) {
        if (value._large) {
            *_number = *value._large->number;
        } else {
            const auto bits = static_cast<mp_limb_t>(value._small);
            _limb = value._small < 0 ? 0 - bits : bits;
            mpz_roinit_n(_number, &_limb, value._small < 0 ? -1 : 1);
        }
    }
    View(const View&) = delete;

    operator mpz_srcptr() const { return _number; }

private:
    mp_limb_t _limb = 0;
    mpz_t _number;
};

BigInt BigInt::Settled(std::shared_ptr<Large> number) {
    if (mpz_fits_slong_p(number->number)) {
        return mpz_get_si(number->number);
    }
    BigInt value;
    value._large = std::move(number);
    return value;
}

BigInt BigInt::Large::Compute(Operation operation, const BigInt& a, const BigInt& b) {
    auto result = std::make_shared<Large>();
    operation(result->number, View(a), View(b));
    return Settled(std::move(result));
}

BigInt::BigInt(double value) {
    Expect(std::isfinite(value), "Only a finite number becomes a big integer.");
    if (std::abs(value) < 0x1p63) {
        _small = static_cast<std::int64_t>(value);
        return;
    }
    auto large = std::make_shared<Large>();
    mpz_set_d(large->number, value);
    *this = Settled(std::move(large));
}

std::optional<BigInt> BigInt::Parse(std::string_view number) {
    const bool negative = number.starts_with('-');
    const std::optional<std::string> digits = WithoutPoint(number.substr(negative));
    if (!digits || digits->find_first_not_of("0123456789") != digits->npos) {
        return std::nullopt;
    }
    auto large = std::make_shared<Large>();
    mpz_set_str(large->number, digits->c_str(), 10);
    if (negative) {
        mpz_neg(large->number, large->number);
    }
    return Settled(std::move(large));
}

std::string BigInt::ToText() const {
    if (!_large) {
        return std::to_string(_small);
    }
    std::string text(mpz_sizeinbase(_large->number, 10) + 2, '\0');
    mpz_get_str(text.data(), 10, _large->number);
    text.resize(text.find('\0'));
    return text;
}

BigInt BigInt::FromBytes(std::string_view bytes) {
    auto large = std::make_shared<Large>();
    mpz_import(large->number, bytes.size(), -1, 1, 0, 0, bytes.data());
    if (!bytes.empty() && (bytes.back() & 0x80) != 0) {
        Large range;
        mpz_setbit(range.number, 8 * bytes.size());
        mpz_sub(large->number, large->number, range.number);
    }
    return Settled(std::move(large));
}

std::string BigInt::ToBytes() const {
    const View value(*this);
    Large rest;
    if (mpz_sgn(static_cast<mpz_srcptr>(value)) < 0) {
        mpz_com(rest.number, value);
    } else {
        mpz_set(rest.number, value);
    }
    // The sign needs one bit more than the number has.
    std::string bytes(mpz_sizeinbase(rest.number, 2) / 8 + 1, '\0');
    mpz_fdiv_r_2exp(rest.number, value, 8 * bytes.size());
    mpz_export(bytes.data(), nullptr, -1, 1, 0, 0, rest.number);
    return bytes;
}

double BigInt::ToDouble() const {
    if (!_large) {
        return static_cast<double>(_small);
    }
    const std::size_t below = mpz_sizeinbase(_large->number, 2) - 64;
    Large top;
    mpz_tdiv_q_2exp(top.number, _large->number, below);
    // The bits that were cut off decide a tie between two doubles, so one bit stands for them.
    const mp_limb_t rest = mpz_scan1(_large->number, 0) < below;
    const double magnitude =
        std::ldexp(static_cast<double>(mpz_get_ui(top.number) | rest), static_cast<int>(below));
    return mpz_sgn(_large->number) < 0 ? -magnitude : magnitude;
}

BigInt BigInt::Times(double factor) const {
    Expect(std::isfinite(factor), "A big integer is multiplied by a finite number only.");
    if (const double product = ToDouble() * factor; std::abs(product) < 0x1p53) {
        return BigInt(product);
    }
    int exponent = 0;
    const auto mantissa = static_cast<std::int64_t>(std::ldexp(std::frexp(factor, &exponent), 53));
    exponent -= 53;
    auto result = std::make_shared<Large>();
    mpz_mul_si(result->number, View(*this), mantissa);
    if (exponent < 0) {
        mpz_tdiv_q_2exp(result->number, result->number, static_cast<mp_bitcnt_t>(-exponent));
    } else {
        mpz_mul_2exp(result->number, result->number, static_cast<mp_bitcnt_t>(exponent));
    }
    return Settled(std::move(result));
}

BigInt operator+(const BigInt& a, const BigInt& b) {
    std::int64_t sum = 0;
    if (!a._large && !b._large && !__builtin_add_overflow(a._small, b._small, &sum)) {
        return sum;
    }
    return BigInt::Large::Compute(mpz_add, a, b);
}

BigInt operator-(const BigInt& a, const BigInt& b) {
    std::int64_t difference = 0;
    if (!a._large && !b._large && !__builtin_sub_overflow(a._small, b._small, &difference)) {
        return difference;
    }
    return BigInt::Large::Compute(mpz_sub, a, b);
}

BigInt operator*(const BigInt& a, const BigInt& b) {
    std::int64_t product = 0;
    if (!a._large && !b._large && !__builtin_mul_overflow(a._small, b._small, &product)) {
        return product;
    }
    return BigInt::Large::Compute(mpz_mul, a, b);
}

std::strong_ordering operator<=>(const BigInt& a, const BigInt& b) {
    if (!a._large && !b._large) {
        return a._small <=> b._small;
    }
    return mpz_cmp(BigInt::View(a), BigInt::View(b)) <=> 0;
}

double Ratio(const BigInt& part, const BigInt& whole) {
    long partExponent = 0;
    long wholeExponent = 0;
    const double top = mpz_get_d_2exp(&partExponent, BigInt::View(part));
    const double bottom = mpz_get_d_2exp(&wholeExponent, BigInt::View(whole));
    return top == 0 ? 0 : std::ldexp(top / bottom, static_cast<int>(partExponent - wholeExponent));
}
