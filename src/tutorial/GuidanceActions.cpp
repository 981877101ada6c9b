#include "engine/core/Log.h"
#include "engine/device/Sounds.h"
#include "engine/stage/Button.h"
#include "scene/BuildingView.h"
#include "tutorial/Actions.h"
#include "tutorial/LockScreenView.h"
#include "tutorial/TapGuide.h"
#include "tutorial/TutorialNpcController.h"
#include "tutorial/TutorialView.h"
#include "ui/CameraMove.h"
#include "world/EcsWorlds.h"
#include "world/Queries.h"
#include "world/Visuals.h"

#include <algorithm>
#include <stdexcept>

namespace tutorial {

namespace {

constexpr float cameraSeconds = .5f;  // in which the tutorial moves the camera to a building

// The names on the plate above a dialogue.
constexpr std::pair<NpcType, std::string_view> npcNameTerms[] = {
    {NpcType::Jenny, "Window/Tutorial/Npc/Jenny"},
    {NpcType::JennyNeutral, "Window/Tutorial/Npc/Jenny"},
    {NpcType::Coachman, "Window/Tutorial/Npc/Coachman"},
    {NpcType::CowFarmManager, "Window/Tutorial/Npc/CowFarmManager"},
    {NpcType::TrainStationManager, "Window/Tutorial/Npc/TrainStationManager"},
    {NpcType::Bill, "Window/Tutorial/Npc/Bill"},
    {NpcType::Ellis, "Window/Tutorial/Npc/Ellis"},
};

std::string_view NameTermOf(NpcType npc) {
    const auto* found = std::ranges::find(npcNameTerms, npc, &std::pair<NpcType, std::string_view>::first);
    if (found == std::end(npcNameTerms)) {
        LogError("Could not locate the name term for npc of type '" + std::string(NameOf(npc)) + "'");
        return "";
    }
    return found->second;
}

template<class Action>
Button* FindTarget(const Action& action, const TapGuide& guide) {
    return guide.Find(action.tutorialButton, action.extraParam ? action.param : 0);
}

Promise<> Say(Lifetime& step, SpeechBubble& bubble, Sounds& sounds, Speech speech) {
    bubble.ticked.Subscribe(step, [&sounds] { sounds.Play("typing_tick"); });
    return bubble.Say(step, std::move(speech));
}

}  // namespace

Promise<> RunShowText(Lifetime& step, const ShowText& action, TutorialView& view, Sounds& sounds) {
    view.ShowShade(false);
    view.BubbleView().HideBubble();
    view.Show();
    view.BubbleSmallView().Place({action.x, action.y});
    return Say(step, view.BubbleSmallView(), sounds, {action.terms, action.tapToContinue, true});
}

Promise<> RunHideText(Lifetime&, const HideText&, TutorialView& view) { return view.Hide(); }

// The figure moves its lips while letters appear.
Promise<> RunDisplayNpcMonologue(Lifetime& step, const DisplayNpcMonologue& action, TutorialView& view,
                                 TutorialNpcController& npcs, const TapGuide& guide, Sounds& sounds) {
    TutorialBubbleView& bubble = view.BubbleView();
    view.ShowShade(true, guide.PointsAt());
    view.BubbleSmallView().HideBubble();
    view.Show();
    npcs.Show(action.npcType, action.isLeft ? 0.f : 1.f, !action.isLeft, true);
    bubble.SetNpcNameTerm(NameTermOf(action.npcType), action.isLeft);
    Lifetime speech(step);
    if (NpcView* npc = npcs.Find(action.npcType)) {
        bubble.isWriting.Subscribe(speech, [npc = Ref(npc)](bool isWriting) {
            if (npc) {
                npc->SetTalking(isWriting);
            }
        });
    }
    co_await Say(speech, bubble, sounds,
                 {action.terms, action.tapToContinue, action.tapToContinue && action.tapToContinueDelay});
}

Promise<> RunHideNpcMonologue(Lifetime& step, const HideNpcMonologue&, TutorialView& view,
                              TutorialNpcController& npcs) {
    co_await RunHideText(step, {}, view);
    npcs.HideAll();
}

Promise<> RunShowNpc(Lifetime&, const ShowNpc& action, TutorialView& view, TutorialNpcController& npcs) {
    view.Show();
    npcs.Show(action.npcType, action.x, action.isMirrored, action.isExclusive);
    npcs.PlayAnimation(action.npcType, action.animationType);
    return {};
}

Promise<> RunHideNpc(Lifetime&, const HideNpc& action, TutorialNpcController& npcs) {
    if (action.npcType == NpcType::All) {
        npcs.HideAll();
    } else {
        npcs.Hide(action.npcType);
    }
    return {};
}

Promise<> RunShowGirl(Lifetime&, const ShowGirl& action, TutorialView& view, TutorialWomanView& girl) {
    view.Show();
    girl.ShowWoman(action.x);
    girl.PlayAnimation(action.animation);
    return {};
}

Promise<> RunHideGirl(Lifetime&, const HideGirl&, TutorialWomanView& girl) {
    girl.HideWoman();
    return {};
}

Promise<> RunShowUIArrow(Lifetime&, const ShowUIArrow& action, TapGuide& guide) {
    Button* target = FindTarget(action, guide);
    if (!target && action.questCompleted) {
        target = guide.Find(TutorialButton::QuestCompleted);
    }
    if (target) {
        guide.Point(*target, action.direction, false, action.ignoreUISorting);
    }
    return {};
}

Promise<> RunHideUIArrow(Lifetime&, const HideUIArrow&, TapGuide& guide) {
    LogInfo("Hide arrow");
    guide.HideArrow();
    return {};
}

Promise<> RunClickOnButton(Lifetime& step, const ClickOnButton& action, TapGuide& guide) {
    return guide.Wait(step, {
                                .find = [&] { return FindTarget(action, guide); },
                                .lockScreen = action.lockScreen,
                                .unlockScreenAfter = action.lockScreen && action.unlockAfter,
                            });
}

Promise<> RunClickOnBuilding(Lifetime& step, const ClickOnBuilding& action, TapGuide& guide) {
    return guide.Wait(step, {
                                .find = [&] { return guide.Find(action.buildingNumber, action.button); },
                                .isInValley = true,
                                .count = action.countClicks,
                                .showArrow = action.showArrow,
                                .lockScreen = action.lockScreen,
                                .unlockScreenAfter = action.lockScreen && action.unlockScreenAfter,
                            });
}

// The player, or another action, may take the camera over.
Promise<> RunFocusOnBuilding(Lifetime& step, const FocusOnBuilding& action, world::GameWorld& game,
                             ui::CameraMove& camera) {
    const Entity building = world::GetBuildingEntity(game, action.buildingNumber);
    const auto* view = building.Try<world::BuildingViewRef>();
    if (!view) {
        throw std::runtime_error("There is no building " + std::to_string(action.buildingNumber) +
                                 " to look at.");
    }
    co_await ui::LookAt(step, camera, view->buildingView->CameraFocusPosition(), cameraSeconds);
}

Promise<> RunLockScreen(Lifetime&, const LockScreen& action, LockScreenView& lockScreen,
                        ui::CameraMove& camera) {
    if (action.lock) {
        lockScreen.Lock();
    } else {
        lockScreen.Unlock();
    }
    camera.SetActive(!action.lock);
    return {};
}

}  // namespace tutorial
