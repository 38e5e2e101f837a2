// The player's switches: where the value of each lives, and what a change brings along. A row of a panel names one:
//
//     <node name="Music" from="SettingRow"><SettingRow setting="Music"/></node>
#pragma once

#include "features/account/settings/ToggleButton.h"

ENUMERATION(SettingID, Sound, Music, Tutorial, TapConfirm, CampAutonomy, CampMergeOverlap, CampChainReactions,
            PreferMerge5, Reminders, NoPurchaseMode, Metrics)

struct Setting {
    SettingID id;
    const char* report;  // the name by which statistics know it; those without one report by themselves
    bool (*isOn)();
    void (*set)(bool on);

    static const Setting& Of(SettingID id);
    // The player has done it: it sounds, is reported, and saved at once.
    void Turn(bool on) const;
    static void Report(const char* change, bool isOn);
    static void PlayToggleSound(bool isOn);
    static void Save();
};

// Follows its setting, whoever changes that.
class SettingRow : public Component {
    DESCRIBED(SettingRow, Component)
public:
    SettingID setting = SettingID::Sound;
    Ref<ToggleButton> toggle;
    Ref<Label> name;

    void OnClick();

protected:
    void Enabled() override;
    void EachFrame() override;
};
