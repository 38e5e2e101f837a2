// What the publisher's statistics hear of players' progress.
#pragma once

#include "engine/host/Log.h"

// Offers the game a static method for each kind of progress, such as guides, levels and tasks. It
// keeps no state and uses no argument: SendTaskLog does nothing, the others only invoke UNBUILT
// with one text.
class LogUtils {
public:
    static void SendGuideLog(int guideID) { UNBUILT("the publisher's statistics"); }
    static void SendLevelLog(int islandLevel) { UNBUILT("the publisher's statistics"); }
    static void SendRoleLog(int role) { UNBUILT("the publisher's statistics"); }
    static void SendMapProgressLog(int fogGroup) { UNBUILT("the publisher's statistics"); }
    static void SendTaskLog(int missionID) {}
    static void SendDailyTaskLog(int day) { UNBUILT("the publisher's statistics"); }  // the day's reward was taken
    static void SendTaskGuide(int type, int islandLevel) { UNBUILT("the publisher's statistics"); }
};
