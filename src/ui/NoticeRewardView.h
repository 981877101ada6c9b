#pragma once

#include "shell/UIWindow.h"

#include <string_view>

class Button;
class Fields;
class Graphic;
class Label;

namespace ui {

class CollectionAssembledNoticeView;

// Announces one reward or another piece of news. The next one takes its place in the same window.
class NoticeRewardView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    void SetTitle(std::string_view title);
    void DisableTitle();
    void SetItemName(std::string_view itemName, std::string_view itemDescription);
    void SetNameState(bool isEnabled);

    void SetSprite(std::string_view picture);
    void SetImagePlaceholderState(bool isPlaceholder);  // a gift in place of the picture
    void DisableSprite();

    void SetCardsVisible(bool visible);
    void SetCollectionAssembledViewState(bool isEnabled);
    CollectionAssembledNoticeView& CollectionAssembledNotice() const { return *_collectionAssembledNotice; }

    Object& RewardRoot() const { return *_rewardRoot; }  // for cards and effects that stand in for a picture

    Ref<Button> button;  // the whole screen

private:
    void Created() override { OnHide(); }
    void OnHide() override;

    Ref<Object> _title;
    Ref<Label> _titleText;
    Ref<Label> _itemName;
    Ref<Label> _itemDescription;
    Ref<Object> _rewardRoot;
    Ref<Graphic> _spriteImage;
    Ref<Object> _placeholderImageGo;
    Ref<Object> _pCards;
    Ref<CollectionAssembledNoticeView> _collectionAssembledNotice;
};

}  // namespace ui
