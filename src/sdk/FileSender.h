#pragma once

#include "sdk/ISender.h"

namespace sdk {

class AppKnowledge;

// Every sender does this before each attempt.
void Stamp(const EventList& events, const AppKnowledge& knowledge);

// For a run without the server: the events stay in the stash, ready for the next run.
class FileSender final : public ISender {
public:
    explicit FileSender(const AppKnowledge& knowledge) : _knowledge(knowledge) {}

    Promise<SendResult> SendAsync(EventList events) override;

private:
    const AppKnowledge& _knowledge;

public:
    Lifetime life;
};

}  // namespace sdk
