// Celebrates a completed mission.
#pragma once

struct CompleteMissionPanelType;

class MissionCompletePanel {
public:
    // It shows this one now.
    static bool IsCurMission(const CompleteMissionPanelType& mission) { return false; }
};
