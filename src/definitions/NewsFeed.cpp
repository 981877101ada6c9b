#include "definitions/NewsFeed.h"

#include "engine/core/Fields.h"

using namespace definitions;

namespace {

constexpr EnumName visibilityNames[] = {{"Tutorial", 1}, {"Gameplay", 2}};

}  // namespace

std::span<const EnumName> definitions::NamesOf(Visibility) { return visibilityNames; }

void NewsFeedPhrases::Visit(Fields& f) {
    f("categoryWeight", categoryWeight)("visibility", visibility);
    f("minDisplayCoeff", minDisplayCoeff)("phrases", phrases);
}

void NewsFeedModel::Visit(Fields& f) {
    f("randomPhrases", randomPhrases)("tutorialPhrases", tutorialPhrases)("lowDormitory", lowDormitory);
    f("lowElectricity", lowElectricity)("lowBusiness", lowBusiness)("randomIntervalSec", randomIntervalSec);
}

std::vector<NewsFeedPhrases> NewsFeedModel::GetPhrasesArray() const {
    return {randomPhrases, tutorialPhrases, lowDormitory, lowElectricity, lowBusiness};
}
