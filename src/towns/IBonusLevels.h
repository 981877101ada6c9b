#pragma once

class Button;

namespace towns {

// What other classes need from the bonus levels. At most one of them is played at a time.
class IBonusLevels {
public:
    virtual ~IBonusLevels() = default;

    virtual int ActiveLevelId() const = 0;        // 0 when none was begun
    virtual bool IsBonusLevelActive() const = 0;  // the player is in it
    virtual void MakeLevelCompleted() = 0;
    virtual Button* StartButton(int levelId) const = 0;  // on its card in the list; null without one
};

}  // namespace towns
