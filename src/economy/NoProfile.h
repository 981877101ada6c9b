#pragma once

#include "economy/ISaver.h"
#include "economy/LevelsService.h"
#include "world/ISaveGate.h"

#include <optional>
#include <string>

namespace economy {

// A new player of whom nothing is saved, for running the rules on their own.
class NoProfile : public ILocations, public ISaver, public world::ISaveGate {
public:
    virtual ~NoProfile() = default;

    std::string LocationToLoad() const override { return location; }
    std::string MiniGameToLoad() const override { return ""; }
    std::optional<definitions::SeasonType> SeasonOf(const std::string&) const override { return {}; }
    void KeepSeason(const std::string&, definitions::SeasonType) override {}
    void Save(bool) override { ++saves; }
    void SaveWithoutTown(bool) override { ++saves; }
    std::shared_ptr<void> HoldSaves() override { return nullptr; }
    Promise<bool> SaveAll() override { return false; }
    void RegisterInApp(const definitions::InAppModel&) override {}
    bool AutoEcsSerialization() const override { return true; }
    void AllowWriting(bool) override {}

    std::string location = "1";
    int saves = 0;  // that were asked for
};

}  // namespace economy
