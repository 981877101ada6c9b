#pragma once

#include "engine/stage/Label.h"

#include <string_view>

namespace ui {

// The data may name a term, or write a text that reads the same in all languages, such as "x2".
inline void SetTermOrText(Label& label, std::string_view text) {
    const bool isTerm = text.find('/') != std::string_view::npos;
    isTerm ? label.SetTerm(text) : label.SetText(text);
}

}  // namespace ui
