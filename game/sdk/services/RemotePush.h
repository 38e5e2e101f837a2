// Messages that the publisher pushes to players' devices. No service sends any to desktops; one that did would call
// `received`, and the game only notes what comes.
#pragma once

#include <string>

#include "engine/io/Json.h"
#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"

class RemotePush {
public:
    // The message, what came with it, and whether the game was being played.
    using Handler = Callback<const std::string&, const Json&, bool>;
    static void Init(const std::string& appId, const std::string& googleProjectNumber, Handler handler) {
        received = std::move(handler);
    }
    static inline Handler received;
};

class CrossPlatformPushNotificationController : public Component {
    DESCRIBED(CrossPlatformPushNotificationController, Component)
protected:
    void Started() override;

private:
    std::string AndroidAppId, GoogleProjectNumber;  // of the service
};
