#pragma once

#include "engine/core/Signal.h"

namespace services {

// The dialog that developers have in place of advertisements.
class IEditorAdsView {
public:
    virtual ~IEditorAdsView() = default;

    virtual void Show() = 0;

    Signal<> completed;
    Signal<> rejected;
};

}  // namespace services
