#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/Component.h"

#include <vector>

class Button;
class Fields;

namespace shell {

// The buttons that close a window.
class CloseableView final : public Component {
public:
    void Visit(Fields& f);

    Signal<> closeClicked;  // only while closing is enabled

    void SetCloseEnabled(bool enabled);
    bool CloseEnabled() const { return _closeEnabled; }

private:
    void Created() override;
    void ShowButtons() const;
    template<class T>
    std::vector<Ref<T>> Existing(const std::vector<Ref<T>>& buttons, const char* field) const;

    std::vector<Ref<Button>> _closeButtons;
    std::vector<Ref<Object>> _closeButtonsToHide;  // while closing isn't enabled
    bool _closeEnabled = true;
};

}  // namespace shell
