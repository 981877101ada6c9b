#pragma once

#include "engine/stage/Component.h"

#include <string_view>

class Fields;
class Label;

namespace account {

// One of the two farms between which the player chooses. SelectProfileScreen fills it.
class ProfileWidget final : public Component {
public:
    void Visit(Fields& f);

    void SetProfileWidget(std::string_view stage, std::string_view gold, std::string_view pie,
                          std::string_view dateTime);

private:
    Ref<Label> _txtStage;
    Ref<Label> _txtGold;
    Ref<Label> _txtPie;
    Ref<Label> _txtDateTime;
};

}  // namespace account
