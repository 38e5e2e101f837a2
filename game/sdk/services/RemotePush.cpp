/*
 * Registers, when the component starts, a handler that only writes a log line for each push
 * notification.
 */
#include "game/sdk/services/RemotePush.h"

#include "engine/host/Log.h"

DESCRIBE(CrossPlatformPushNotificationController, AndroidAppId, GoogleProjectNumber)

void CrossPlatformPushNotificationController::Started() {
    RemotePush::Init(AndroidAppId, GoogleProjectNumber,
                     [](const std::string&, const Json&, bool) { Log::Info("a push notification was handled"); });
}
