#pragma once

class Object;

namespace scene {

// Gives all pictures below the object their golden colours, or their own ones back.
void SetGolden(const Object& object, bool isGolden);

}  // namespace scene
