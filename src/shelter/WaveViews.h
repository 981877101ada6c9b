#pragma once

#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"

#include <vector>

class Label;

namespace shelter {

class WavesController;

// One place in the strip of wave numbers, with the footprints that lead to it.
class WaveIndexView final : public Component {
public:
    void Visit(Fields& f);

    void Show(int index, bool isCurrent, bool hasDot);  // below 0 it is empty

private:
    Ref<Object> _dot;
    Ref<Object> _commonBlock;
    Ref<Label> _commonText;
    Ref<Object> _currentBlock;
    Ref<Label> _currentText;
};

// The present wave, the two before it and those that follow.
class WaveIndicesView final : public Component {
public:
    void Visit(Fields& f);

    void SetCurrentIndex(int index);

private:
    std::vector<Ref<WaveIndexView>> _waves;  // from left to right
    Ref<Object> _band;                       // behind them; it begins with the first wave
};

// The health that a wave has left. The further the player is, the more bars it has, one over the other.
class WaveHitPointsView final : public Component {
public:
    void Visit(Fields& f);

    void Show(const WavesController& waves);

private:
    Ref<Object> _currentBar;
    Ref<Object> _backgroundBar;  // full while more bars follow
    Ref<Label> _hitPoints;
    Ref<Label> _extraBars;
};

// Announces each wave, then disappears.
class CurrentWaveLabel final : public Component {
public:
    void Visit(Fields& f);

    void Show(int index);

private:
    Ref<Label> _label;
    Tween _scale;
};

}  // namespace shelter
