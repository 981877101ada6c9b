#pragma once

#include <string>

class BigInt;
class Localisation;

// The format of numbers, as players read them: in full below 10000, then at most three digits and a letter
// for each power of 1000: 12.3 K, 1.05 M for millions, 1 AA.
namespace foundation {

std::string ToShortString(double value);
std::string ToShortString(const BigInt& value);

// For callers that set the letter apart from the digits.
struct ShortNumber {
    std::string digits;
    std::string letters;  // none below 10000
};
ShortNumber Shorten(double value);
ShortNumber Shorten(const BigInt& value);

// For things counted one by one. From 10000 on, commas separate the thousands in every language: 13,000.
std::string ToFullString(double value);

// Cuts the fraction off, unless the value is within rounding error of the next whole number.
int CustomRoundToInt(double value);

std::string ToPerSeconds(double value, const Localisation& texts);
std::string ToPerSecondsMiniGame(double value, const Localisation& texts);

// A reward with a random amount shows its least amount, or its least and greatest.
std::string FormatRewardValue(double minSum, bool hasRandom);
std::string FormatRewardValue(double minSum, double maxSum, bool hasRandom);

}  // namespace foundation
