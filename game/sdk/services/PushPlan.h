// Reminders that were planned together. Their ids are kept on the device, so that they can also be cancelled after a
// restart.
#pragma once

#include "engine/scene/Ref.h"
#include "game/sdk/services/QPushAPI.h"

class PushPlan : public Tracked {
public:
    // The preference that holds the ids; what the log says when one can't be cancelled.
    PushPlan(const char* preference, const char* failure) : preference(preference), failure(failure) {}

    // For each reminder's answer.
    QPushAPI::Planned Keep();
    void Cancel();
    bool IsEmpty() const;
    bool IsAwaited() const { return awaited > 0; }  // not all have answered

private:
    const char *preference, *failure;
    int number = 0;  // an answer to an earlier plan comes too late
    int awaited = 0;
};
