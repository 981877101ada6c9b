#pragma once

#include "engine/core/Callback.h"
#include "engine/stage/Component.h"

#include <string>
#include <string_view>

class Animator;
class Button;
class Fields;
class Graphic;
class Label;

namespace collections {

// A place for a card. While cards are missing it is pale.
class CollectionItemSlotView final : public Component {
public:
    void Visit(Fields& f);

    Callback<void()> onClick;  // set by its current user

    void SetIcon(std::string_view picture);  // an empty name hides it
    void SetBackground(std::string_view picture);
    void SetAmount(std::string_view text);
    void SetIsEnough(bool isEnough);

    // How many cards the player has. When there are more than before, a card drops into place.
    void SetOwned(int count, bool animated);

private:
    void Created() override;
    void RefreshBackground();

    Ref<Button> _button;
    Ref<Graphic> _bg;
    Ref<Graphic> _icon;
    Ref<Label> _txtAmount;
    Ref<Animator> _moves;
    std::string _sNormal;
    std::string _sDisabled;
    bool _isEnough = false;
    int _owned = 0;
};

}  // namespace collections
