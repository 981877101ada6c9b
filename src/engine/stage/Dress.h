#pragma once

#include "engine/stage/Looks.h"

#include <string_view>

class Object;
class ViewKeys;

// Gives an object of a view file the look and the behaviour that its kind and keys ask for.
void DressObject(Object& object, std::string_view kind, const ViewKeys& keys, const Looks& looks);
