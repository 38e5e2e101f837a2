/*
 * Both queries answer false, and each of the three actions consists of nothing but its UNBUILT
 * line.
 */
#include "game/account/ServiceUtils.h"

#include "engine/host/Log.h"

DESCRIBE(ServiceUtils)

bool ServiceUtils::GetServiceVisibility() const { return false; }
bool ServiceUtils::HasQQClick() const { return false; }
void ServiceUtils::TalkToService() { UNBUILT("customer service"); }
void ServiceUtils::ClickAddQQ() { UNBUILT("the players' group"); }
void ServiceUtils::StartServicePushs() { UNBUILT("reminders on the desktop"); }
