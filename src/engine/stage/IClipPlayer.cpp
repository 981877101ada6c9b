#include "engine/stage/IClipPlayer.h"

#include "engine/stage/Object.h"

IClipPlayer* FindPlayer(const Object& object, std::string_view clip) {
    auto* player = object.Find<IClipPlayer>();
    return player && player->HasClip(clip) ? player : nullptr;
}
