#pragma once

#include "engine/core/Promise.h"
#include "events/EventPrizes.h"
#include "shell/ViewContainer.h"
#include "states/IGameState.h"

class Clock;
class Localisation;
class Views;

namespace shell {
class IAssetProvider;
}

namespace events {

class CurrentEvent;
class EventReturn;
class FinalRewardSimpleRatingEventView;
class LateQuests;

// The event is over, and all that it has brought waits to be taken. That is the only way out.
class FinalRewardRatingEventGameState final : public states::IGameState, public shell::IEnterState {
public:
    FinalRewardRatingEventGameState(const CurrentEvent& event, LateQuests& late, const EventPrizes& prizes,
                                    EventReturn& eventReturn,
                                    shell::ViewContainer<FinalRewardSimpleRatingEventView> view,
                                    shell::IAssetProvider& assets, const Localisation& texts, Views& views,
                                    Clock& clock)
        : _event(event),
          _late(late),
          _prizes(prizes),
          _return(eventReturn),
          _view(view),
          _assets(assets),
          _texts(texts),
          _views(views),
          _clock(clock) {}

    void OnEnter() override;
    void OnExit() override;

private:
    void Add(const EventPrizes::Prize& prize);
    Promise<> Claim();

    const CurrentEvent& _event;
    LateQuests& _late;
    const EventPrizes& _prizes;
    EventReturn& _return;
    shell::ViewContainer<FinalRewardSimpleRatingEventView> _view;
    shell::IAssetProvider& _assets;
    const Localisation& _texts;
    Views& _views;
    Clock& _clock;
};

}  // namespace events
