/*
 * Keeps a table that ties each SettingID to functions reading and writing its value where it
 * lives, in Game or in a manager. Setting::Turn is the way for a player's change: it writes,
 * reports, sounds and saves. SettingRow shows one setting as a toggle and copies the real value
 * back to it every frame, so changes made elsewhere show too.
 */
#include "features/account/settings/Setting.h"

#include "engine/ui/Label.h"
#include "features/account/ServiceUtils.h"
#include "game/assets/AudioManager.h"
#include "game/assets/MusicManager.h"
#include "game/core/Game.h"
#include "game/save/records/SettingsRecords.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/sdk/Track.h"
#include "game/sdk/TvNotifications.h"

DESCRIBE(SettingRow, setting, toggle, name, OnClick)

template <bool* value>
static constexpr Setting Plain(SettingID id, const char* report) {
    // The address is a template argument, so the lambdas capture nothing and can become the plain
    // function pointers that Setting holds.
    return {id, report, [] { return *value; }, [](bool on) { *value = on; }};
}

// In the order of SettingID. Purchases and statistics have dialogs of their own, which ask before they change them.
static const Setting settings[]{
    {SettingID::Sound, "Sounds", [] { return AudioManager::Instance()->IsSoundOn; },
     [](bool on) { AudioManager::Instance()->SoundToggled(on); }},
    {SettingID::Music, "Music", [] { return MusicManager::Instance()->IsMusicOn; },
     [](bool on) { MusicManager::Instance()->MusicToggled(on); }},
    Plain<&Game::TutorialOn>(SettingID::Tutorial, "Tutorial"),
    Plain<&Game::TapConfirmSettingOn>(SettingID::TapConfirm, "TapConfirm"),
    Plain<&Game::CampAutonomyOn>(SettingID::CampAutonomy, "CampAutonomy"),
    Plain<&Game::CampMergeRequiresOverlapToInitiate>(SettingID::CampMergeOverlap, "CampMergeOverlapToggle"),
    Plain<&Game::CampAllowChainReactions>(SettingID::CampChainReactions, "CampAllowChainReactionsToggle"),
    Plain<&Game::PreferDragonMerge5>(SettingID::PreferMerge5, "PreferMerge5"),
    {SettingID::Reminders, nullptr, [] { return TvNotifications::isLocalNotificationsOn(); },
     [](bool) {
         // This flips the state and ignores the wanted value. It comes out right because Turn
         // returns early when nothing would change; calling set directly could switch the wrong
         // way.
         TvNotifications::ToggleLocalNotifications();
         ServiceUtils::Instance()->StartServicePushs();
     }},
    Plain<&Game::NoPurchaseModeOn>(SettingID::NoPurchaseMode, "Child Mode"),
    {SettingID::Metrics, "Metrics", [] { return Track::Enabled(); },
     [](bool on) { on ? Track::Enable() : Track::Disable(); }},
};

// The id is the index, with no check: a new SettingID needs its entry at the same place in the
// table.
const Setting& Setting::Of(SettingID id) { return settings[size_t(id)]; }

void Setting::Turn(bool on) const {
    if (on == isOn()) return;
    set(on);
    // Null for Reminders, which therefore sends no report from here.
    if (report) Report(report, on);
    PlayToggleSound(on);
    Save();
}

void Setting::Report(const char* change, bool isOn) { Track::Event("SettingChanged", change, isOn); }

void Setting::PlayToggleSound(bool isOn) {
    AudioManager::Instance()->PlayByClipName(isOn ? "SFX_OptionToggleOn" : "SFX_OptionToggleOff");
}

void Setting::Save() { TvSaveLoad::SaveSettings(*SaveData_Settings::GetSaveDataObject()); }

// ---- a row ----

void SettingRow::Enabled() {
    // Music gives the term "Settings/Music".
    if (name) name->SetTerm("Settings/" + ToText(setting));
    EachFrame();
}
void SettingRow::EachFrame() {
    // Turns the toggle only on a difference, so it isn't set anew in every frame.
    if (bool isOn = Setting::Of(setting).isOn(); toggle->IsOn() != isOn) toggle->Turn(isOn);
}
// Relies on the toggle having flipped before the click arrives; otherwise Turn would find the
// value unchanged and do nothing.
void SettingRow::OnClick() { Setting::Of(setting).Turn(toggle->IsOn()); }
