#pragma once

#include "shell/UIWindow.h"

#include <string_view>

class Button;
class Fields;
class Graphic;
class Label;

namespace collections {
class CollectionAssembledNoticeView;
}

namespace ui {
class Feast;
}

namespace notices {

// Announces one reward or another piece of news. The next one takes its place in the same window.
class NoticeRewardView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    void Clear();  // hides all parts of the last notice
    void SetTitle(std::string_view title);
    void SetItemName(std::string_view itemName, std::string_view itemDescription);
    void SetSprite(std::string_view picture);
    void ShowPlaceholder();                              // a gift in place of a picture
    void SetCardsVisible(bool isVisible);                // behind a whole collection
    Object& RewardRoot() const { return *_rewardRoot; }  // for cards and effects that stand there instead
    collections::CollectionAssembledNoticeView& ShowCollectionAssembledNotice();

    void Celebrate();    // the prize lands
    Promise<> Tapped();  // done at the next tap, wherever that is

private:
    void Created() override;

    Ref<Object> _title;
    Ref<Label> _titleText;
    Ref<Label> _itemName;
    Ref<Label> _itemDescription;
    Ref<Object> _rewardRoot;
    Ref<Graphic> _spriteImage;
    Ref<Object> _placeholderImageGo;
    Ref<Object> _cards;
    Ref<Button> _button;  // the whole screen
    Ref<collections::CollectionAssembledNoticeView> _collectionAssembledNotice;
    Ref<ui::Feast> _feast;
    Deferred<> _tapped;
};

}  // namespace notices
