#pragma once

#include "engine/stage/Component.h"

#include <string>

class Fields;

namespace ui {

// Lets a window celebrate: rays turn, the prize lands, confetti bursts and falls, and all of it has sounds.
// It begins by itself whenever its object becomes active, so a window that opens for one prize needs no code.
// Any view can put the ready-made one behind its prize:
//
//     Feast pos=0,72 size=520
//     image prize pic=chest-4 pos=0,72
//
// A view whose own parts join in has its clips in a file of its own, and uses the pieces `Rays`, `PaperRain`,
// `PaperBurst` and `StarBurst`; the first clip switches the bursts on when something lands:
//
//     box at=fill
//       + MyView feast=self
//       + Figure clips=MyView
//       + Feast begins=land goesOn=rest
//       Rays rays pos=0,72
//       PaperBurst paper active=false
//
// Code that shows the next prize in the same window calls `Celebrate`. The events of clips already play their
// sounds: no code has to listen for them.
class Feast final : public Component {
public:
    void Visit(Fields& f);
    void Celebrate();

private:
    void Enabled() override { Celebrate(); }

    std::string _begins = "land";
    std::string _goesOn = "rest";  // in a loop
};

}  // namespace ui
