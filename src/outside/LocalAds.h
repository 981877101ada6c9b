#pragma once

#include "engine/stage/Ref.h"
#include "services/IMediation.h"

#include <map>

class Clock;
class Lifetime;
class Object;
class Stage;
class Views;

template<class T>
class Promise;

namespace outside {

// Stands in for a mediation service: its videos are all the same. Cheats and tests decide whether there is
// one, and what becomes of it.
class LocalAds final : public services::IMediation {
public:
    LocalAds(Lifetime& scopeLife, Clock& clock, Stage& stage, Views& views)
        : life(scopeLife), _clock(clock), _stage(stage), _views(views) {}
    ~LocalAds() override;

    enum class Answer { Plays, CannotPlay, Never };
    Answer answer = Answer::Plays;  // to all that is shown from now on
    void SetAvailable(bool isAvailable);
    std::string ToText() const;  // what was asked for, and whether it is there

    void Initialize(const std::string& sdkKey) override;
    void Load(economy::EventAdFormat format, const std::string& unit) override;
    bool IsReady(economy::EventAdFormat format, const std::string& unit) const override;
    void Show(economy::EventAdFormat format, const std::string& unit, const std::string& customData) override;

    Lifetime& life;

private:
    struct Unit {
        economy::EventAdFormat format;
        std::string name;
        auto operator<=>(const Unit&) const = default;
    };
    enum class State { Loading, Ready };

    Promise<void> Start();
    Promise<void> Fetch(Unit unit);
    Promise<void> Answered(Unit unit);
    void Play(const Unit& unit);
    void Tell(services::AdEvent event, const Unit& unit);

    Clock& _clock;
    Stage& _stage;
    Views& _views;
    std::map<Unit, State> _units;  // that were asked for
    bool _isAvailable = true;
    Ref<Object> _video;
};

}  // namespace outside
