#pragma once

#include "definitions/Valley.h"
#include "engine/stage/Ref.h"

#include <string>
#include <string_view>
#include <vector>

class Object;
class Views;
struct Scene;

namespace economy {
class LevelsService;
}
namespace shell {
class DefinitionsHolder;
}

namespace scene {

class BuildingView;
class CameraBoundsVariants;
class EndOfLevelView;
class FogOfWarView;
class TilemapDynamicPropsView;
class TrainViewController;
class WagonView;

// A valley as its document describes it: ground, plants, rails and fog, the train, the cart and a place for
// each building. Its moving and changing parts belong to the views that it hands out.
class ValleyScene {
public:
    static constexpr float unit = 33.75f;  // units of the interface in one world unit

    ValleyScene(const definitions::Valley& valley, Views& views, Object& world);
    ValleyScene(Scene& scene, Views& views, const shell::DefinitionsHolder& definitions,
                const economy::LevelsService& levels);  // the valley of the level

    BuildingView* FindBuilding(int number) const;  // null when the document has no place for it
    TrainViewController& Train() const { return *_train; }
    WagonView& Wagon() const { return *_wagon; }
    FogOfWarView& Fog() const { return *_fog; }

    const std::vector<Ref<BuildingView>>& Buildings() const { return _buildings; }
    CameraBoundsVariants& CameraBounds() const { return *_cameraBounds; }
    EndOfLevelView& EndOfLevel() const { return *_endOfLevel; }
    TilemapDynamicPropsView& Meadow() const { return *_meadow; }  // never grows near a building
    TilemapDynamicPropsView& Wild() const { return *_wild; }      // has overgrown the closed places

    const definitions::Valley& Document() const { return _valley; }

private:
    Object& Add(Object& parent, const definitions::Valley::Piece& piece);
    Object& AddProp(Object& things, const definitions::Valley::Piece& prop);  // stands upright
    std::string SnowOn(std::string_view piece) const;
    void AddGround(Object& root);
    // All that stands upright: buildings, cart, train, trees, bushes and fences. Whatever stands further down
    // is drawn in front of the rest.
    void AddThings(Object& things);
    void AddMeadow(Object& things);
    void AddEnd(Object& things);
    void AddSlot(Object& things, const definitions::Valley::Building& building);
    void AddSky(Object& root);
    std::string Coloured(std::string_view piece) const;

    const definitions::Valley& _valley;
    Views& _views;
    std::vector<Ref<BuildingView>> _buildings;
    Ref<TilemapDynamicPropsView> _meadow;
    Ref<TilemapDynamicPropsView> _wild;
    Ref<CameraBoundsVariants> _cameraBounds;
    Ref<EndOfLevelView> _endOfLevel;
    Ref<TrainViewController> _train;
    Ref<WagonView> _wagon;
    Ref<FogOfWarView> _fog;
};

}  // namespace scene
