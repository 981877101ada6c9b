#pragma once

#include "foundation/Range.h"

#include <span>
#include <string>
#include <vector>

struct EnumName;

namespace definitions {

enum class FeedType { Random, Tutorial, LowDormitory, LowElectricity, LowBusiness };
enum class Visibility { Tutorial = 1, Gameplay };
std::span<const EnumName> NamesOf(Visibility);

// The phrases on one subject. The higher its weight, the more often it gets its turn.
struct NewsFeedPhrases {
    void Visit(Fields& f);

    int categoryWeight = 0;
    Visibility visibility{};
    float minDisplayCoeff = 0;
    std::vector<std::string> phrases;
};

// The news feed: lines that run over the screen. Nothing uses it yet.
struct NewsFeedModel {
    void Visit(Fields& f);
    std::vector<NewsFeedPhrases> GetPhrasesArray() const;  // by FeedType

    NewsFeedPhrases randomPhrases;
    NewsFeedPhrases tutorialPhrases;
    NewsFeedPhrases lowDormitory;
    NewsFeedPhrases lowElectricity;
    NewsFeedPhrases lowBusiness;
    foundation::RangeF randomIntervalSec;  // from one line to the next
};

}  // namespace definitions
