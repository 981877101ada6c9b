#pragma once

#include "Session.h"

#include <string>
#include <vector>

namespace play {

// Sees the screens of a game and taps on them as a player does. Objects are named by their path.
class Player {
public:
    explicit Player(Session& run) : _run(run) {}

    int Town();
    double Gems();
    std::string Belongings();  // that go along from town to town
    std::string Screen();      // the state that is open

    bool Sees(const std::string& path);
    std::string Read(const std::string& path);
    void Tap(const std::string& button, double wait = 1);

    void ReadNews();                 // until no more comes
    void TakeGifts(double seconds);  // whatever is handed over
    bool Arrive(int town);           // takes gifts until the player is there

    std::string news;

protected:
    Session& _run;
};

// Goes on as if these quests of the town had been collected before.
void SetCollected(Session& run, const std::vector<int>& quests);

}  // namespace play
