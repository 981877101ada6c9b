#pragma once

#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <vector>

namespace offers {

// One column of offers at the side of the main screen. There are two, named after their sides.
class OffersView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return false; }

    Object& Layout() const { return *_layout; }
    void ReorderOffers();  // the first goes to the end

private:
    void LateUpdate(float deltaTime) override;
    std::vector<Object*> Order() const;

    Ref<Object> _layout;
    std::vector<Object*> _order;  // of the offers in the last frame; only compared, never dereferenced
};

}  // namespace offers
