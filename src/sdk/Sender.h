#pragma once

#include "sdk/EventConfirmationService.h"
#include "sdk/ISender.h"

#include <string_view>

namespace sdk {

class AppKnowledge;
class WebHelper;

// Posts events to the platform server. After a failure it sends half as many, and to the second address,
// until that works.
class Sender final : public ISender {
public:
    Sender(const AppKnowledge& knowledge, WebHelper& webHelper);

    Promise<SendResult> SendAsync(EventList events) override;

private:
    struct Batch {
        EventList toSend;
        EventList remaining;
    };

    Batch Prepare(const EventList& events);
    std::size_t BatchLimit() const;
    SendResult Succeeded(Batch batch);
    SendResult Failed(std::string_view body);

    const AppKnowledge& _knowledge;
    WebHelper& _webHelper;
    EventConfirmationService _confirmation;
    bool _limitBatchSize = false;

public:
    Lifetime life;
};

}  // namespace sdk
