#include "collections/CollectionAssembledNoticeView.h"

#include "engine/stage/Label.h"
#include "engine/stage/ViewFiller.h"

namespace collections {

void CollectionAssembledNoticeView::Visit(Fields& f) {
    f("firstRewardTxt", _firstRewardTxt)("fromTxt", _fromTxt)("toTxt", _toTxt);
    f("firstRewardImg", _firstRewardImg)("fromImg", _fromImg)("toImg", _toImg);
    f("consecRewardGo", _consecRewardGo)("descLoc", _descLoc);
}

void CollectionAssembledNoticeView::SetEffectProperties(std::string_view to, std::string_view from) {
    const bool isFirst = from.empty();
    _consecRewardGo->SetActive(!isFirst);
    _firstRewardTxt->Owner().SetActive(isFirst);
    _firstRewardImg->Owner().SetActive(isFirst);
    _firstRewardTxt->SetText(to);
    _fromTxt->SetText(from);
    _toTxt->SetText(to);
}

void CollectionAssembledNoticeView::SetImg(std::string_view from, std::string_view to) {
    _firstRewardImg->SetPicture(from);
    _fromImg->SetPicture(from);
    _toImg->SetPicture(to.empty() ? from : to);
}

void CollectionAssembledNoticeView::SetDescriptionLoc(std::string_view term) { _descLoc->SetTerm(term); }

}  // namespace collections

template<>
Type Describe<collections::CollectionAssembledNoticeView>() {
    return Class<collections::CollectionAssembledNoticeView>("Collections.CollectionAssembledNoticeView");
}
