// What the publisher's SDK knows of this device and its players.
#pragma once

#include "engine/bridge/Java.h"
#include "engine/host/Log.h"
#include "engine/scene/Event.h"

class QCommonAPI {
public:
    // Whether somebody has logged in with an account here before.
    static bool CheckHasAccountSuccessRecordLocal() {
        return JavaClass("com.vantic.sdks.account.GPSDK").Call<bool>("CheckHasAccountSuccessRecordLocal");
    }
    static void RegisterSwitchAccountEvent(Callback<> callback) { UNBUILT("changing the account"); }
    static void JumpStoreAppPage() { UNBUILT("the game's page in the store"); }
};

class UserJumpAPI {
public:
    static void jumpUserServerPage() { UNBUILT("the page of the terms of use"); }
    static void jumpUserprivacyPage() { UNBUILT("the page of the privacy policy"); }
};
