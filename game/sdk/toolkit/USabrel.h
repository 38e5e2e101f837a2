// Starts the publisher's SDK with the game, and takes what it brings.
#pragma once

#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Date.h"

// In the first scene; whenever that comes again, the SDK runs already.
class USDKLinker : public Component {
    DESCRIBED(USDKLinker, Component)
public:
    std::string scriptDefineSymbol;  // the channel for which the build is made; none for the common store

protected:
    void Created() override;
};

class USabrel {
public:
    static void initSDK();
    static inline Event<> OnGotPackageListData;  // the publisher's parameters are there
    static inline Date startTime;                // when this run began, by the publisher's clock if it told it

    // Whether the code was good, and the answer with what it brings. The caller gives that to the player.
    static void GetCDKeyData(const std::string& code, Callback<bool, const std::string&> callback);

    // Something that the publisher gives the player.
    static void giveUserReward(const std::string& data);
    static inline Event<const std::string&> OnGotServerRewardData;

private:
    static void onGotPackageListData(const std::string& data);
};
