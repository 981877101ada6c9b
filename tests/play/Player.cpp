#include "Player.h"

#include "economy/LevelsService.h"
#include "engine/stage/Loop.h"
#include "quests/QuestBoard.h"
#include "states/GameStateMachine.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <gtest/gtest.h>

namespace play {

int Player::Town() { return _run.Get<economy::LevelsService>().LevelId(); }
double Player::Gems() { return world::ValueOf<world::HardCurrency>(_run.Game()); }

std::string Player::Belongings() {
    return std::to_string(Gems()) + " gems, " +
           std::to_string(world::ValueOf<world::PieCurrency>(_run.Game())) + " pies";
}

std::string Player::Screen() {
    const Type* type = _run.Get<states::GameStateMachine>().CurrentStateType();
    return type ? std::string(type->ShortName()) : "";
}

bool Player::Sees(const std::string& path) {
    const Object* object = _run.engine.loop.Find(path);
    return object && object->ActiveInHierarchy();
}

std::string Player::Read(const std::string& path) { return _run.engine.loop.Text(path); }

void Player::Tap(const std::string& button, double wait) {
    const auto tapped = _run.engine.loop.Tap(button);
    EXPECT_TRUE(tapped.hit) << button << " lies behind " << tapped.blockedBy;
    _run.Play(wait);
}

void Player::ReadNews() {
    _run.Play(2);
    while (Sees("NoticeReward")) {
        news += Read("NoticeReward/itemName") + ";";
        Tap("NoticeReward/button");
    }
}

bool Player::Arrive(int town) {
    for (int i = 0; i < 120; ++i) {
        if (_run.HasLevel() && Town() == town && _run.IsOnFarm()) {
            return true;
        }
        TakeGifts(.5);
    }
    return false;
}

void Player::TakeGifts(double seconds) {
    constexpr double pause = .5;
    for (double left = seconds; left > 0; left -= pause) {
        _run.Play(pause);
        for (const char* button : {"Chest/openChestButton", "Chest/collectButton", "NoticeReward/button"}) {
            if (Sees(button)) {
                _run.engine.loop.Tap(button);
            }
        }
    }
}

void SetCollected(Session& run, const std::vector<int>& quests) {
    auto& board = run.Get<quests::QuestBoard>();
    for (const int id : quests) {
        if (const quests::LevelQuest* quest = board.Find(id)) {
            board.Collect(*quest);
        }
    }
    run.Game().Replace<world::CompletedQuests>(quests);
    run.Get<quests::ILevelQuests>().InitializeAvailableQuests(quests::ILevelQuests::placesOnPanel);
}

}  // namespace play
