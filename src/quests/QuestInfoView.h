#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string_view>
#include <vector>

class Button;
class Label;

namespace shell {
class CloseableView;
class TitleView;
}  // namespace shell

namespace quests {

struct QuestProgress;

// One quest: what to do, how far it is, and what it gives.
class QuestInfoView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> clickCollect;
    Signal<> clickClose;

    void SetLocalization(std::string_view title, std::string_view description);
    void SetProgress(const QuestProgress& progress, float seconds);
    void SetComplete(bool isComplete);

    // Texts that are empty or "0" aren't shown.
    void SetRewardValues(std::string_view pies, std::string_view cards, std::string_view collectionItems);

private:
    void Created() override;
    void UpdateFilledState(bool isFilled);
    void Resize();

    Ref<shell::TitleView> _titleView;
    Ref<shell::CloseableView> _closeableView;
    Ref<Object> _progress;
    Ref<Label> _progressText;
    Ref<Label> _requirements;
    Ref<Button> _collectButton;
    Ref<Object> _pieReward;
    Ref<Label> _pieCount;
    Ref<Object> _cardsReward;
    Ref<Label> _cardsCount;
    Ref<Object> _collectionReward;
    Ref<Label> _collectionCount;
    std::vector<Ref<Object>> _enableOnFilled;
    std::vector<Ref<Object>> _disableOnFilled;
    float _height = 0;  // with everything
    bool _hasRewards = true;
};

}  // namespace quests
