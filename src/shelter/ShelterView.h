#pragma once

#include "engine/stage/ViewFiller.h"

#include <string>
#include <vector>

class Animator;
class Button;
class Figure;

namespace shelter {

class CurrentWaveLabel;
class EconomyView;
class ExitMiniGameWindow;
class OfflineIncomePopup;
class ShelterPresentationOverlayController;
class ShopBuyModeView;
class UnitsDamageView;
class UnitsUiView;
class WaveHitPointsView;
class WaveIndicesView;

// A unit as it stands behind the fence, and what it throws.
struct UnitAnimationPair {
    void Visit(Fields& f);

    std::string id;  // of the unit
    Ref<Figure> target;
    Ref<Figure> place;  // moves the whole unit, whatever `target` plays
    Ref<Object> muzzle;
    std::string sound;
    std::string shot;              // a view
    float flight = 0;              // in seconds
    bool turns = false;            // into the line of its flight
    std::string reaction = "hit";  // of the zombie
};

// The shelter at night, behind the controls.
class ShelterWorldView final : public Component {
public:
    void Visit(Fields& f);

    std::vector<UnitAnimationPair> units;
    std::vector<std::string> groups;  // of zombies: views
    Ref<Object> things;               // holds them
    Ref<Object> shots;
    Ref<Animator> house;
    Ref<Animator> bush;
};

// The screen of the shelter.
class ShelterView final : public Component {
public:
    void Visit(Fields& f);

    Ref<ShelterWorldView> world;
    Ref<EconomyView> economy;
    Ref<UnitsDamageView> damage;
    Ref<WaveIndicesView> waves;
    Ref<WaveHitPointsView> hitPoints;
    Ref<CurrentWaveLabel> waveLabel;
    Ref<ShopBuyModeView> buyMode;
    Ref<UnitsUiView> units;
    Ref<Button> callExitMiniGameWindowButton;
    Ref<Object> activeOffer;  // the places for a bonus and for an offer
    Ref<Object> offer;
    Ref<Object> coins;  // that fly to the counter
    Ref<Object> windows;
    Ref<OfflineIncomePopup> offlineIncome;
    Ref<ExitMiniGameWindow> exitWindow;
    Ref<ShelterPresentationOverlayController> presentation;
};

}  // namespace shelter
