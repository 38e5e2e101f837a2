/*
 * Passes three button clicks on to UShare, each logged first; the image button hands over the
 * member imagePath, while the two others send fixed texts that don't depend on the object.
 */
#include "game/sdk/ShareMission.h"

#include "engine/host/Log.h"
#include "game/sdk/toolkit/USDKUtils.h"

DESCRIBE(ShareMission, OnClickShareImage, OnClickShareToFriend, OnClickShareToTimeLine)

using USDKUtils::UShare;

void ShareMission::OnClickShareImage() {
    Log::Info("shareImageToWX");
    UShare::shareImageToWX(imagePath);
}
void ShareMission::OnClickShareToFriend() {
    Log::Info("shareToWXFriend");
    UShare::shareToWXFriend("123", "456");
}
void ShareMission::OnClickShareToTimeLine() {
    Log::Info("shareToWXTimeLine");
    UShare::shareToWXTimeLine("789", "91011");
}
