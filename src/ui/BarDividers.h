#pragma once

#include <string_view>

class Object;
class Views;

namespace ui {

// Parts a bar: the row in it gets so many of these marks, of which the first can't be seen.
void SetDividers(Object& row, int count, std::string_view mark, Views& views);

}  // namespace ui
