#pragma once

#include "engine/core/Geometry.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string_view>
#include <vector>

class Button;
class Figure;
class Graphic;
class Label;
class ParticleSystem;

namespace managers {

// Lies over the farm while the player sees what a better manager means for one building: the building in
// front of all others, and beside it the manager's factor.
class UpgradeManagerNoticeView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return false; }

    void SetManager(std::string_view picture);  // beside the factor

    // Each is done when it is fully visible.
    Promise<> ShowShade();
    Promise<> ShowPrevMultiplier(float multiplier);

    void ShowMultiplier(float multiplier);  // the new one, with sparks, over the roof
    void HideMultiplier();
    void LeaveOnlyShade();

    void SetImage(std::string_view picture);
    void SetFarmVisible(bool visible);

    // Lays the picture exactly over that building in the valley. The factor goes to its side of the screen.
    void SetImagePos(Rect building, bool isFlippedX);

    // Lets an animal drop in at that place in the valley, with its farm's new factor above it.
    void ShowAnimal(std::string_view picture, Vec2 place, float multiplier);

    OptionalRef<Button> btnSkip;
    Ref<Button> wholeScreen;  // a tap anywhere skips, too, while it is active

private:
    void Created() override;
    void OnShow() override;
    void OnHide() override;
    void Play(std::string_view clip);

    Ref<Object> _shadeImage;
    Ref<Object> _multiplierView;
    std::vector<Ref<Label>> _multiplierText;
    std::vector<Ref<ParticleSystem>> _newValueParticles;
    Ref<Graphic> _farmImage;
    Ref<Object> _farmObject;
    std::vector<Ref<Graphic>> _managerPictures;
    Ref<Object> _newAnimal;
    Ref<Graphic> _animalImage;
    OptionalRef<Figure> _moves;
};

}  // namespace managers
