#include "definitions/Valley.h"

#include "engine/core/Fields.h"

namespace definitions {

void Valley::Building::Visit(Fields& f) {
    f("number", number)("side", side)("at", at)("wait", wait)("end", end)("money", money)("camera", camera);
}
void Valley::Piece::Visit(Fields& f) { f("piece", piece)("at", at)("scale", scale)("mirrored", mirrored); }
void Valley::Grid::Visit(Fields& f) { f("origin", origin)("x", x)("y", y); }
void Valley::Train::Visit(Fields& f) { f("stop", stop)("leave", leave)("arrive", arrive)("speed", speed); }
void Valley::Bounds::Visit(Fields& f) {
    f("min", min)("max", max)("is3x3", is3x3)("openFx", openFx);
}
void Valley::Camera::Visit(Fields& f) {
    Bounds::Visit(f);
    f("start", start)("variants", variants);
}
void Valley::Meadow::Visit(Fields& f) {
    f("pieces", pieces)("part", part)("clear", clear)("singleBuildingPropMode", singleBuildingPropMode);
}

void Valley::Visit(Fields& f) {
    f("name", name)("level", level)("colours", colours)("grid", grid)("road", road)("buildings", buildings);
    f("train", train)("fog", fog)("clear", clear)("camera", camera);
    f("ground", ground)("props", props)("end", end)("meadow", meadow)("wild", wild);
}

}  // namespace definitions
