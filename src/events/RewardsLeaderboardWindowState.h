#pragma once

namespace events {

// The tab that the rank window opens with.
enum class RewardsLeaderboardWindowState {
    Rewards,
    Leaderboard,
};

}  // namespace events
