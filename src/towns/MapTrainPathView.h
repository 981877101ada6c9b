#pragma once

#include "engine/core/Promise.h"
#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"
#include "foundation/Range.h"

#include <optional>
#include <string>
#include <vector>

namespace foundation {
class ObjectPool;
}

namespace ui {
class UISplineMeshStrip;
}

namespace towns {

// The railway from one city to the next. It consists of pieces of track and of things beside it, which appear
// when the track has come that far.
class MapTrainPathView final : public Component {
public:
    void Visit(Fields& f);

    // All railways of a map share the engine, and the object that its steam is put into.
    void Share(Object& engine, Object& vfxRoot);

    void SetProgress(float part, bool animatedShow);

    // An engine runs ahead and leaves puffs of steam, out of which the track grows behind it.
    Promise<> PlayOpeningAnimation(foundation::ObjectPool& effects);

private:
    struct PathEntry {
        void Visit(Fields& f);

        OptionalRef<Object> viewObject;
        OptionalRef<ui::UISplineMeshStrip> viewSpline;
        foundation::RangeF progressRange;
    };

    void Created() override;
    void Disabled() override;
    void Show(const PathEntry& entry, bool animatedShow) const;
    void Run(float part, foundation::ObjectPool& effects);
    void TurnEngine(Vec2 way) const;
    void LeaveSteam(Vec2 place, foundation::ObjectPool& effects);

    std::vector<PathEntry> _pathView;
    // How long the train travels, and what its steam looks like: `MapWay.view` has the numbers.
    float _animationTimeSec = 3;
    float _progress = 0;
    std::string _vfx;  // a view file; without one there is no steam
    float _vfxScale = .65f;
    float _vfxTimeSec = 1;         // how long a puff stays
    float _vfxDelaySec = .65f;     // by which the track lags behind the engine
    float _spawnVfxDistance = 10;  // from puff to puff
    Ref<Object> _vfxRoot;
    Ref<Object> _engine;

    std::optional<Vec2> _lastVfxSpawnPos;
    int _vfxCount = 0;
    Tween _vfxTween;
    Tween _progressTween;
};

}  // namespace towns
