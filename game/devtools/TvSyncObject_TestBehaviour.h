// Checks on the player's machine what the saves rely on: JSON, digests and the keyed save dictionary. It runs when its
// object starts ("AddComponent CheatManager TvSyncObject_TestBehaviour") and tells the debug log.
#pragma once

#include "engine/scene/Component.h"

class TvSyncObject_TestBehaviour : public Component {
    DESCRIBED(TvSyncObject_TestBehaviour, Component)
public:
    // Only when they are called.
    void Test_IntegerKeys();
    void Test_Boxing(const std::string& text);

protected:
    void Started() override;
};
