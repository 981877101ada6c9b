#pragma once

#include "Session.h"

#include <string>
#include <vector>

namespace play {

// Sees the screens of a game as a player does, and taps what he would tap. Objects are named by their path.
class Player {
public:
    explicit Player(Session& run) : _run(run) {}

    int Town();
    double Gems();
    std::string Belongings();  // that he takes along from town to town
    std::string Screen();      // the state that is open

    bool Sees(const std::string& path);
    std::string Read(const std::string& path);
    void Tap(const std::string& button, double wait = 1);

    void ReadNews();                 // as long as some comes
    void TakeGifts(double seconds);  // whatever is handed over
    bool Arrive(int town);           // takes gifts until that town has come

    std::string news;

protected:
    Session& _run;
};

// Goes on as if these quests of the town had been collected before.
void SetCollected(Session& run, const std::vector<int>& quests);

}  // namespace play
