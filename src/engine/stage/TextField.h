#pragma once

#include "engine/stage/Touch.h"

#include <string>
#include <string_view>

class Label;

// Makes the label in it editable. A tap begins the editing; Return, Escape or a tap on another field ends it.
//
//     panel field pic=ui-slot
//       + TextField
//       label text=http://localhost:8080
class TextField final : public Component, public ITouchable {
public:
    const std::string& Text() const { return _text; }
    void SetText(std::string_view text);

    bool IsWrittenIn() const;
    void Type(std::string_view typed);  // "\b" takes the last letter away, "\n" ends
    void End();

private:
    void Created() override;
    void Disabled() override { End(); }
    void Update(float deltaTime) override;

    bool TakesTouch() const override { return true; }
    void Released(const Finger& finger, bool over) override;

    void Begin();
    void Show();

    Ref<Label> _label;
    std::string _text;
    float _seconds = 0;  // since the last letter: the cursor blinks
};
