#pragma once

#include <string_view>

class Object;
class Views;

namespace ui {

// Divides a bar into parts: its row gets `count` of these marks, and the first one is invisible.
void SetDividers(Object& row, int count, std::string_view mark, Views& views);

}  // namespace ui
