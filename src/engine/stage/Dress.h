#pragma once

#include "engine/stage/Looks.h"

#include <string_view>

class Object;
class ViewKeys;

// Gives an object of a view file what its kind and keys say that it looks like and does.
void DressObject(Object& object, std::string_view kind, const ViewKeys& keys, const Looks& looks);
