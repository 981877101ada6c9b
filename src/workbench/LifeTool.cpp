#include "workbench/LifeTool.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <memory>
#include <set>
#include <string>

namespace workbench {

namespace {

constexpr ShoppingHabit whatPays{Buys::WhatPays, true};
constexpr ShoppingHabit theCheapest{Buys::TheCheapest, true};
// The habits of the simulated players. `--visits` says when they all come, and for how long.
constexpr Habit habits[] = {
    {"buys what pays, watches videos", whatPays, true},
    {"buys what pays", whatPays, false},
    {"buys the cheapest, watches videos", theCheapest, true},
    {"buys the cheapest", theCheapest, false},
    {"buys the cheapest, raises managers only for quests", {Buys::TheCheapest, false}, false},
};

// The report's summary of a whole life: the days in each town, the longest wait for a purchase.
class Summary {
public:
    void Add(const Visit& visit) {
        for (const auto& [town, seconds] : visit.notes.secondsInTown) {
            Stay& stay = _stays.try_emplace(town, Stay{visit.day, visit.day, 0}).first->second;
            stay.last = visit.day;
            stay.minutes += seconds / 60;
        }
        Day& day = _days[visit.day];
        day.minutes += visit.time.minutes;
        day.purchases += visit.notes.purchases;
        day.longestWait = std::max(day.longestWait, visit.notes.longestWait);
        if (_finished == 0 && visit.notes.hasFinished) {
            _finished = visit.day;
        }
    }

    void Print() const {
        std::printf("  town   minutes   days\n");
        for (const auto& [town, stay] : _stays) {
            std::printf("  %4d %9.0f   %d to %d\n", town, stay.minutes, stay.first, stay.last);
        }
        std::printf("  The last town was done %s.\n",
                    _finished > 0 ? ("on day " + std::to_string(_finished)).c_str() : "never");
        const auto slowest =
            std::ranges::max_element(_days, {}, [](const auto& day) { return day.second.longestWait; });
        std::printf("  The longest wait for a purchase was %.0f s, on day %d.\n", slowest->second.longestWait,
                    slowest->first);
        const auto purchases = [](const auto& day) { return day.second.purchases / day.second.minutes * 10; };
        const auto worst = std::ranges::min_element(_days, {}, purchases);
        std::printf("  On the dullest day, %d, there were %.0f purchases in 10 minutes.\n\n", worst->first,
                    purchases(*worst));
    }

private:
    struct Stay {
        int first;
        int last;
        double minutes;
    };
    struct Day {
        double minutes = 0;
        double purchases = 0;
        double longestWait = 0;
    };

    std::map<int, Stay> _stays;
    std::map<int, Day> _days;
    int _finished = 0;  // the day
};

void PrintVisit(const Visit& visit) {
    const VisitNotes& notes = visit.notes;
    std::printf("  %3d %5d:00 %4g min %10d %9.0f s %8d  ", visit.day, visit.time.hour, visit.time.minutes,
                notes.purchases, notes.longestWait, notes.flights);
    for (const auto& [town, seconds] : notes.secondsInTown) {
        std::printf(" %d", town);
    }
    std::puts("");
}

void PrintLife(const Habit& habit, const LifePlan& plan, std::uint64_t seed) {
    LogCapture log;
    Summary summary;
    std::printf("A player who %s\n", habit.name);
    std::printf("  day   hour   stays  purchases  longest wait  flights  towns\n");
    Live(habit, plan, seed, [&](const Visit& visit) {
        PrintVisit(visit);
        summary.Add(visit);
    });
    summary.Print();
    const std::vector<std::string> lines = log.Take();
    for (const std::string& line : std::set(lines.begin(), lines.end())) {
        if (line.starts_with("Error") || line.starts_with("Exception")) {
            std::printf("  %s\n", line.c_str());
        }
    }
}

// A game needs the whole program to itself, so each player is a process. Its output waits for its turn.
struct Player {
    explicit Player(const Habit& habit, const LifePlan& plan, std::uint64_t seed) : process(fork()) {
        if (process == 0) {
            dup2(fileno(report), STDOUT_FILENO);
            PrintLife(habit, plan, seed);
            std::fflush(stdout);
            _exit(0);
        }
    }

    std::FILE* report = std::tmpfile();
    pid_t process;
};

// False if the player's process failed.
bool Finish(const Player& player) {
    int result = 0;
    waitpid(player.process, &result, 0);
    std::rewind(player.report);
    for (int letter = std::getc(player.report); letter != EOF; letter = std::getc(player.report)) {
        std::putchar(letter);
    }
    std::fclose(player.report);
    std::fflush(stdout);
    return result == 0;
}

}  // namespace

int PlayLives(const LifePlan& plan, std::uint64_t seed) {
    setenv("SDL_AUDIODRIVER", "none", 1);  // silent, and chance falls the same way each time
    std::printf("%zu players live for %d days. Their reports come when they have.\n\n", std::size(habits),
                plan.days);
    std::fflush(stdout);
    std::vector<Player> players;
    for (const Habit& habit : habits) {
        players.emplace_back(habit, plan, seed);
    }
    return static_cast<int>(std::ranges::count_if(players, [](const Player& one) { return !Finish(one); }));
}

std::optional<std::vector<VisitTime>> ReadVisits(std::string_view text) {
    std::vector<VisitTime> visits;
    for (const std::string_view part : Split(text, ',')) {
        const std::vector<std::string_view> numbers = Split(part, ':');
        const auto hour = ToNumber<int>(numbers.empty() ? "" : numbers[0]);
        const auto minutes = ToNumber<double>(numbers.size() == 2 ? numbers[1] : "");
        if (!hour || *hour < 0 || *hour > 23 || !minutes || *minutes <= 0) {
            return std::nullopt;
        }
        visits.push_back({*hour, *minutes});
    }
    return visits.empty() ? std::nullopt : std::optional(visits);
}

}  // namespace workbench
