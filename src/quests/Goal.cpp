#include "quests/Goal.h"

#include "definitions/QuestTriggers.h"
#include "economy/Numbers.h"
#include "engine/core/Expect.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/device/Localisation.h"
#include "foundation/FormattingUtils.h"
#include "foundation/ScientificNotation.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <algorithm>
#include <stdexcept>

namespace quests {

using namespace definitions;
using foundation::ToShortString;
using world::GameWorld;

namespace {

// How each kind of number is stored and written.
template<class Number>
struct Form;
template<>
struct Form<int> {
    using Starts = world::QuestIntParams;
    static int Target(double target) { return static_cast<int>(target); }
    static std::string Shown(int number) { return std::to_string(number); }
    static std::string Key(double target) { return Shown(Target(target)); }
    static double Part(int now, int target) { return static_cast<double>(now) / target; }
};
template<>
struct Form<double> {
    using Starts = world::QuestDoubleParams;
    static double Target(double target) { return target; }
    static std::string Shown(double number) { return ToShortString(number); }
    static std::string Key(double target) { return ToText(target); }
    static double Part(double now, double target) { return now / target; }
};
template<>
struct Form<BigInt> {
    using Starts = world::QuestBigIntParams;
    static BigInt Target(double target) { return economy::ToBigInteger(target); }
    static std::string Shown(const BigInt& number) { return ToShortString(number); }
    static std::string Key(double target) { return ToText(target); }
    static double Part(const BigInt& now, const BigInt& target) { return Ratio(now, target); }
};

const TargetTrigger& AsTarget(const IQuestTrigger& goal) {
    const auto* target = dynamic_cast<const TargetTrigger*>(&goal);
    Expect(target, "A goal is a quantity of the world and a target.");
    return *target;
}

const TargetBuildingTrigger* OfBuilding(const IQuestTrigger& goal) {
    return dynamic_cast<const TargetBuildingTrigger*>(&goal);
}

// The kind of number that a goal can count.
std::size_t KindFor(const IQuestTrigger& goal) {
    if (dynamic_cast<const TargetBuildingEarnedTrigger*>(&goal) ||
        dynamic_cast<const TargetValueQuestTrigger*>(&goal)) {
        return Amount(0.).index();
    }
    return dynamic_cast<const TargetValueBigIntegerTrigger*>(&goal) ? Amount(BigInt()).index()
                                                                    : Amount(0).index();
}

// The kinds of goal that can count each kind of number.
constexpr const char* counters[std::variant_size_v<Amount>] = {
    "TargetAllTrigger or TargetBuildingTrigger",
    "TargetValueQuestTrigger or TargetBuildingEarnedTrigger",
    "TargetValueBigIntegerTrigger",
};

void ExpectKind(const TargetTrigger& goal) {
    if (KindOf(goal.ecsTrigger) != KindFor(goal)) {
        throw std::invalid_argument("it can't count '" + goal.ecsTrigger + "', but a " +
                                    counters[KindOf(goal.ecsTrigger)] + " can");
    }
}

// A goal about a building names it in the quantity itself, or else in a field of its own.
std::string QuantityOf(const TargetTrigger& goal) {
    const auto* building = OfBuilding(goal);
    return building && ParameterOf(goal.ecsTrigger).empty()
               ? std::string(NameOf(goal.ecsTrigger)) + "(" + std::to_string(building->buildingNumber) + ")"
               : goal.ecsTrigger;
}

// The key under which saved towns keep the amount that the goal started from.
template<class Number>
std::string KeyOf(const TargetTrigger& goal) {
    return "Models.Quests.Triggers.TargetAllTriggerModels.EcsTriggers." +
           std::string(NameOf(goal.ecsTrigger)) + Form<Number>::Key(goal.target);
}

std::string NameOfBuilding(int number, GameWorld& game, const Localisation& texts) {
    const Entity building = world::GetBuildingEntity(game, number);
    const auto* model = building.Try<world::BuildingDefinition>();
    return model && !model->model->id.empty() ? foundation::InOneLine(texts.Translate(model->model->nameTerm))
                                              : std::string();
}

}  // namespace

Goal::Goal(const IQuestTrigger& model, GameWorld& game)
    : _model(AsTarget(model)),
      _game(game),
      _countsFromStart(_model.fromCurrentPlayerValue || dynamic_cast<const TargetViewedAdsTrigger*>(&model)) {
}

std::optional<std::string> Goal::Begin() {
    try {
        ExpectKind(_model);
        return QuantityOf(_model);
    } catch (const std::invalid_argument& mistake) {
        LogOnce(LogLevel::Error, std::string("A goal that can't be reached: ") + mistake.what());
        return {};
    }
}

void Goal::Start() {
    if (const std::optional<std::string> quantity = Begin()) {
        Watch(_life, _game, *quantity, [this](const Amount& amount) { Report(amount); });
    }
}

bool Goal::IsReached() {
    const std::optional<std::string> quantity = Begin();
    const Amounts amounts = quantity ? Read(_game, *quantity) : Amounts();
    return std::ranges::any_of(amounts, [this](const Amount& amount) {
        return std::visit([this](const auto& now) { return Count(now).IsMet(); }, amount);
    });
}

void Goal::Report(const Amount& amount) {
    std::visit([this](const auto& now) { Report(Count(now)); }, amount);
}

// The counter of a quest, such as 7/10. It may go past its goal.
template<class Number>
void Goal::Report(const Measure<Number>& measure) const {
    using As = Form<Number>;
    const auto& [counted, target] = measure;
    const double part = measure.IsMet() ? 1 : std::clamp(As::Part(counted, target), 0., 1.);
    progressed.Raise({As::Shown(counted), As::Shown(target), static_cast<float>(part)});
    if (measure.IsMet()) {
        reached.Raise();
    }
}

template<class Number>
Goal::Measure<Number> Goal::Count(const Number& now) {
    const Number target = Form<Number>::Target(_model.target);
    return {IsWaived(_game, _model.ecsTrigger) ? target : Number(now - StartValue(now)), target};
}

template<class Number>
Number Goal::StartValue(const Number& now) {
    if (!_countsFromStart) {
        return {};
    }
    using Starts = typename Form<Number>::Starts;
    const std::string key = KeyOf<Number>(_model);
    const auto* saved = _game.Try<Starts>();
    if (saved && saved->value.contains(key)) {
        return saved->value.at(key);
    }
    auto starts = world::ValueOf<Starts>(_game);
    starts.emplace(key, now);
    _game.Replace<Starts>(std::move(starts));
    return now;
}

bool IsReached(const IQuestTrigger& model, GameWorld& game) { return Goal(model, game).IsReached(); }

std::string GetTranslation(const IQuestTrigger& model, std::string_view term, GameWorld& game,
                           const Localisation& texts) {
    const TargetTrigger& goal = AsTarget(model);
    const bool isWhole = KindFor(model) == Amount(0).index();
    const std::string target =
        isWhole ? Form<int>::Shown(Form<int>::Target(goal.target)) : Form<double>::Shown(goal.target);
    if (const auto* ofBuilding = OfBuilding(model)) {
        return texts.Translate(term, {NameOfBuilding(ofBuilding->buildingNumber, game, texts), target});
    }
    return texts.Translate(term, {target});
}

}  // namespace quests
