#pragma once

#include "workbench/Machine.h"

#include <map>
#include <string>
#include <vector>

namespace play {

// The player's files at one moment, and the clock at that time.
struct Past {
    std::map<std::string, std::string> files;
    FakeDeviceClock clock;
};

// Can remember the player's files as they were after each write. A program that is killed leaves behind one
// of these states, so a payment is safe when the game can go on from all of them:
//
//     Machine machine;
//     {
//         Session run(machine);
//         ASSERT_TRUE(run.ToFarm());
//         machine.remembers = true;  // from here on
//         ...                        // pay for something
//     }
//     ASSERT_FALSE(machine.past.empty());
//     for (const Past& past : machine.past) {
//         Machine later(past);
//         Session run(later);
//         ASSERT_TRUE(run.ToFarm());
//         ...                        // the player has either the money or the goods
//     }
struct Machine : workbench::Machine {
    Machine() : workbench::Machine(std::make_shared<Callback<void()>>([this] { Remember(); })) {}
    explicit Machine(const Past& state) : Machine() {
        clock = state.clock;
        for (const auto& [name, contents] : state.files) {
            temp.folder.Write(name, contents);
        }
    }

    void Remember() {
        if (!remembers) {
            return;
        }
        Past& now = past.emplace_back(Past{{}, clock});
        for (const std::string inner : {"", "Data/"}) {
            for (const std::string& file : temp.folder.List(inner)) {
                now.files[inner + file] = *temp.folder.Read(inner + file);
            }
        }
    }

    // One state for each profile that was written, without those for other files.
    std::vector<const Past*> PastProfiles() const {
        std::vector<const Past*> found;
        const auto profileOf = [](const Past& one) { return one.files.at("Data/Profile.save"); };
        for (const Past& one : past) {
            if (found.empty() || profileOf(*found.back()) != profileOf(one)) {
                found.push_back(&one);
            }
        }
        return found;
    }

    bool remembers = false;
    std::vector<Past> past;  // to be read only between frames
};

}  // namespace play
