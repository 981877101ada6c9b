#include "ui/ClipSounds.h"

#include "engine/device/Sounds.h"
#include "engine/motion/Puppeteer.h"
#include "engine/stage/Object.h"
#include "engine/stage/Stage.h"

void ui::PlaySoundsOf(Puppeteer& moves) {
    moves.event.Subscribe(moves.life, [&moves](const std::string& sound) {
        if (Sounds* sounds = moves.Owner().OnStage().sounds) {
            sounds->Play(sound);
        }
    });
}
