#pragma once

#include "engine/stage/Component.h"

#include <string_view>

class Fields;
class Graphic;
class Label;

namespace collections {

// What a completed collection has improved: the first effect alone, a later one beside its former value.
class CollectionAssembledNoticeView final : public Component {
public:
    void Visit(Fields& f);

    void SetEffectProperties(std::string_view to, std::string_view from = "");
    void SetImg(std::string_view from, std::string_view to = "");  // one picture can stand for both
    void SetDescriptionLoc(std::string_view term);

private:
    Ref<Label> _firstRewardTxt;
    Ref<Label> _fromTxt;
    Ref<Label> _toTxt;
    Ref<Graphic> _firstRewardImg;
    Ref<Graphic> _fromImg;
    Ref<Graphic> _toImg;
    Ref<Object> _consecRewardGo;
    Ref<Label> _descLoc;
};

}  // namespace collections
