#include "engine/draw/Art.h"

#include "engine/draw/Kit.h"
#include "engine/draw/Letters.h"

const Piece* Art::Find(std::string_view picture) const { return _kit.Find(picture); }
float Art::Width(std::string_view text, float size) const { return _letters.Width(text, size); }
