#include "engine/stage/TextField.h"

#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"

#include <cmath>

void TextField::Created() {
    _label = Owner().FindInChildren<Label>();
    _text = _label->Text();
}

void TextField::SetText(std::string_view text) {
    _text = text;
    Show();
}

bool TextField::IsWrittenIn() const { return Owner().OnStage().writtenIn.Get() == this; }

void TextField::Released(const Finger&, bool over) {
    if (over) {
        Begin();
    }
}

void TextField::Begin() {
    Stage& stage = Owner().OnStage();
    if (TextField* other = stage.writtenIn.Get()) {
        other->End();
    }
    stage.writtenIn = this;
    _seconds = 0;
    Show();
}

void TextField::End() {
    if (IsWrittenIn()) {
        Owner().OnStage().writtenIn = {};
        Show();
    }
}

void TextField::Type(std::string_view typed) {
    if (typed == "\n") {
        End();
        return;
    }
    if (typed != "\b") {
        _text += typed;
    } else {
        constexpr auto isInsideLetter = [](char c) { return (c & 0xC0) == 0x80; };
        while (!_text.empty() && isInsideLetter(_text.back())) {
            _text.pop_back();
        }
        if (!_text.empty()) {
            _text.pop_back();
        }
    }
    _seconds = 0;
    Show();
}

void TextField::Update(float deltaTime) {
    if (IsWrittenIn()) {
        _seconds += deltaTime;
        Show();
    }
}

void TextField::Show() {
    const bool hasCursor = IsWrittenIn() && std::fmod(_seconds, 1.f) < .5f;
    _label->SetText(hasCursor ? _text + "|" : _text);
}

template<>
Type Describe<TextField>() {
    return Class<TextField>("Engine.TextField");
}
