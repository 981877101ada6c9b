#include "engine/core/Mistakes.h"

#include "engine/core/EnumName.h"

#include <algorithm>
#include <iterator>
#include <numeric>
#include <utility>

namespace {

int Distance(std::string_view a, std::string_view b) {
    std::vector<int> row(b.size() + 1);
    std::iota(row.begin(), row.end(), 0);
    for (std::size_t i = 0; i < a.size(); ++i) {
        int diagonal = std::exchange(row[0], static_cast<int>(i) + 1);
        for (std::size_t j = 0; j < b.size(); ++j) {
            const int changed = diagonal + (a[i] != b[j]);
            diagonal = row[j + 1];
            row[j + 1] = std::min({row[j] + 1, row[j + 1] + 1, changed});
        }
    }
    return row.back();
}

// The known word that is nearest to the given one; empty when none is near.
std::string_view Nearest(std::string_view given, std::span<const std::string_view> known) {
    std::string_view nearest;
    int least = static_cast<int>(given.size() + 2) / 3 + 1;  // about every third letter may be wrong
    for (const std::string_view word : known) {
        if (const int distance = Distance(given, word); distance < least) {
            least = distance;
            nearest = word;
        }
    }
    return nearest;
}

}  // namespace

std::string DidYouMean(std::string_view given, std::span<const std::string_view> known) {
    const std::string_view near = Nearest(given, known);
    return near.empty() ? "" : "; did you mean \"" + std::string(near) + "\"?";
}

std::string UnknownValue(std::string_view given, std::span<const EnumName> known) {
    std::vector<std::string_view> names;
    std::ranges::transform(known, std::back_inserter(names), &EnumName::name);
    return "unknown value \"" + std::string(given) + "\"" + DidYouMean(given, names);
}

void Mistakes::Add(std::string_view where, std::string text) {
    std::string mistake = std::string(where) + ": " + std::move(text);
    if (std::find(_all.begin(), _all.end(), mistake) == _all.end()) {
        _all.push_back(std::move(mistake));
    }
}

void Mistakes::Add(std::string_view where, std::string text, std::string_view given,
                   std::span<const std::string_view> known) {
    Add(where, std::move(text) + DidYouMean(given, known));
}
