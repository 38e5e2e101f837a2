// What the publisher offers around the game: notices, customer service, the players' group, reminders on the desktop.
#pragma once

#include "game/core/Singletons.h"

class ServiceUtils : public Component, public SingleMono<ServiceUtils> {
    DESCRIBED(ServiceUtils, Component)
public:
    bool GetServiceVisibility() const;  // whether customer service can be asked
    bool HasQQClick() const;            // whether there is a players' group
    void TalkToService();
    void ClickAddQQ();

    // At login: the reminders of the last run go, and new ones are planned.
    void StartServicePushs();
};
