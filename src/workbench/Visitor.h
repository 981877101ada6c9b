#pragma once

#include "workbench/Session.h"
#include "workbench/Shopper.h"

#include <map>

namespace workbench {

struct Habit {
    const char* name;
    ShoppingHabit shopping;
    bool watchesVideos;
};

// A player's experience between opening the game and closing it.
struct VisitNotes {
    std::map<int, double> secondsInTown;
    int purchases = 0;
    double longestWait = 0;    // on the farm, from one purchase to the next
    int flights = 0;           // of the camera, which interrupt the player
    bool hasFinished = false;  // the last town
};

// Plays the whole game for one visit: answers each window, takes whatever there is to get, looks in at side
// towns and events, and otherwise buys one thing a second.
class Visitor {
public:
    Visitor(Session& run, const Habit& habit) : _run(run), _habit(habit) {}

    void Play(double seconds);

    const VisitNotes& Notes() const { return _notes; }

private:
    void Act();
    void CountFlights();

    bool AnswerWindows();  // each of these returns true when the player was busy with it
    bool TakeFreeChest();
    bool OpenIncomeBoost();
    bool GoOnToNextTown();
    bool TakePrizeOfEvent();
    bool GoOnExcursion();
    bool ReturnFromExcursion();
    bool CollectQuests();
    bool AssembleCollections();
    void Shop();

    bool HasFinished();
    int TownToLookIn();  // 0 when there is none
    int SideTown();
    bool Sees(const char* object);
    bool Tap(const char* name);  // of a button

    Session& _run;
    const Habit& _habit;
    VisitNotes _notes;
    double _now = 0;        // in seconds, since the visit began
    double _leaves = 0;     // for an excursion; there is one in each visit
    double _returns = 0;    // from it
    bool _hasTime = false;  // for side towns
    bool _wasAway = false;
    bool _hasBoosted = false;
    double _wait = 0;  // for a purchase
    int _puzzled = 0;  // how often a window without an answer was looked at
    bool _isBusy = false;
    bool _isFlying = false;
};

}  // namespace workbench
