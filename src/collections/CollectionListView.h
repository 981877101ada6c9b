#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Color.h"
#include "engine/stage/Component.h"

#include <string_view>
#include <vector>

class Animator;
class Button;
class Fields;
class Graphic;
class Label;

namespace ui {
class BadgeController;
}

namespace collections {

class CollectionItemSlotView;

// One collection: what it needs, what it gives, and how far it is to the next reward.
class CollectionListView final : public Component {
public:
    void Visit(Fields& f);

    int id = 0;  // of the collection; 0 while it shows none

    Callback<void()> collectButtonClick;
    Callback<void()> rewardButtonClick;

    void SetTitleTerm(std::string_view term);
    void SetBgColor(Color color);
    void SetCollectionImage(std::string_view picture);
    void SetRewardImage(std::string_view picture);
    void SetEffectProgress(std::string_view text);

    void SetNormalState();
    void SetLockedState(std::string_view lockedText);
    void SetCanCollect(bool canCollect, bool animated = false);

    void SetProgress(float part, bool animated);  // towards the reward, which can be taken at 1
    void SetProgressText(std::string_view text);

    const std::vector<Ref<CollectionItemSlotView>>& ItemSlots() const { return _itemSlots; }
    CollectionItemSlotView& ActivatorSlot() const { return *_activatorSlot; }
    CollectionItemSlotView& ResultSlot() const { return *_resultSlot; }

    void Cleanup();  // before others use it

private:
    void Created() override;

    Ref<Label> _lbTitleLoc;
    Ref<Label> _lbEffect;
    Ref<Label> _lbLockText;
    Ref<Label> _lbProgress;
    Ref<Graphic> _collectionImage;
    Ref<Graphic> _bgImage;
    Ref<Graphic> _imgReward;
    std::vector<Ref<CollectionItemSlotView>> _itemSlots;
    Ref<CollectionItemSlotView> _activatorSlot;
    Ref<CollectionItemSlotView> _resultSlot;
    Ref<Button> _btCollect;
    Ref<Button> _btReward;
    Ref<ui::BadgeController> _badge;
    std::vector<Ref<Object>> _resultNormal;
    std::vector<Ref<Object>> _resultLocked;
    std::vector<Ref<Object>> _resultCanCollect;
    Ref<Object> _barProgress;
    Ref<Object> _fxReward;
    Ref<Object> _body;  // all but the text of a locked collection
    Ref<Animator> _moves;
    bool _canCollect = false;
};

}  // namespace collections
