#pragma once

#include "shell/UIWindow.h"

class Fields;

namespace offers {

// One column of offers at the side of the main screen. There are two, by the names of their sides.
class OffersView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return false; }

    Object& Layout() const { return *_layout; }
    void ReorderOffers();  // the first goes to the end

private:
    Ref<Object> _layout;
};

}  // namespace offers
