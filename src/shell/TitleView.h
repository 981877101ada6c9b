#pragma once

#include "engine/stage/Component.h"

#include <string_view>

class Fields;
class Label;

namespace shell {

// The title of a window.
class TitleView final : public Component {
public:
    void Visit(Fields& f);

    void SetTerm(std::string_view term);  // follows the language
    void SetText(std::string_view text);

private:
    Ref<Label> _lbTitle;
};

}  // namespace shell
