/*
 * Plays sound effects by key. A call turns its key into a clip through BaseClipPool, with
 * GetClipByName or FromBundle, and Play then either drops it or gives it a player of its own.
 * Loops take another way: Loop doesn't ask for silence or crowding, and it files the player under
 * a number for StopLoop. The pool is static, so the keys and the place in each sequence outlive a
 * single AudioManager.
 */
#include "game/assets/AudioManager.h"

#include "engine/host/Clock.h"
#include "engine/io/Preferences.h"
#include "game/assets/ABGameManager.h"
#include "game/assets/Component_PlayingAudio.h"
#include "game/assets/Silence.h"
#include "game/board/CameraManager.h"
#include "game/core/Globals.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/ui/widgets/GuiManager.h"

DESCRIBE(AudioManager)

// The first screens sound before the player's settings are read, so this device knows the switch, too.
static constexpr const char* silence = "SoundsOff";

void AudioManager::SoundToggled(bool isOn) {
    IsSoundOn = isOn;
    // The device stores the opposite of isOn: 1 stands for off. Nothing is written when the value
    // is the same already. Loops that are running aren't stopped here.
    if (Preferences::GetInt(silence) != !isOn) Preferences::SetInt(silence, !isOn);
}

void AudioManager::Created() {
    Object().SurviveScenes();
    IsSoundOn = !Preferences::GetInt(silence);
    // The game's own table goes first, so the tables from groups can add keys but not replace
    // these.
    LoadAudioConfig("_Data_AudioClip_Menu");
    ABGameManager::EachTable("_Data_AudioClip_Menu", [this](const std::string& table) { LoadAudioConfig(table); });
}

void AudioManager::LoadAudioConfig(const std::string& table) {
    for (const ExcelRow& row : ExcelTextDatabase({table}).Rows) {
        const std::string& key = row["AudioKey"].String();
        if (!key.empty() && !BaseClipPool.ContainsKey(key)) BaseClipPool.Add(key, {row["AudioName"].StringArray()});
    }
}

// ---- which clip ----

// A clip that is missing is told once.
static AudioClip FindClip(const std::string& name) {
    static std::set<std::string> missing;
    AudioClip clip = name.empty() ? AudioClip() : AudioClip::Find(name);
    // A missing name goes into the set here, and insert reports false for one that was told
    // before. An empty name isn't searched for, but counts as missing.
    if (!clip && missing.insert(name).second) Log::Warning("there is no sound {}", name);
    return clip;
}

// A key that no table names is tried as the name of a clip itself, so callers may pass either. For
// a bundle this is its first clip, whatever its sequence has come to.
AudioClip AudioManager::GetClipByName(const std::string& key) {
    const Bundle* bundle = BaseClipPool.Find(key);
    return FindClip(bundle && !bundle->clips.empty() ? bundle->clips.front() : key);
}

AudioClip AudioManager::FromBundle(const std::string& key, BundlePlayTypeID type, int itemLevel) {
    Bundle* bundle = BaseClipPool.Find(key);
    // Ensures that count is at least 1, which both remainders below need.
    if (!bundle || bundle->clips.empty()) return GetClipByName(key);
    int count = int(bundle->clips.size()), index = 0;
    switch (type) {
        case BundlePlayTypeID::Sequential:
            // Three clips come as 0, 1, 2, 0. The place moves on here, before Play decides, so a
            // sound that is then dropped has still used up its turn.
            index = bundle->next;
            bundle->next = (bundle->next + 1) % count;
            break;
        case BundlePlayTypeID::Random:
            index = Globals::RandomInt(0, count - 1);
            break;
        case BundlePlayTypeID::BasedOnItemLevel:
            // Levels count from 1 and wrap around: of three clips, level 1 takes index 0, level 3
            // index 2 and level 4 index 0 again. A level below 1 counts as 1.
            index = (std::max(itemLevel, 1) - 1) % count;
            break;
    }
    return FindClip(bundle->clips[index]);
}

void AudioManager::ResetSequentialPlayIndicesForAllBundles() {
    for (auto [key, bundle] : BaseClipPool) bundle.next = 0;
}

// ---- playing ----

// More of one clip at the same moment would only be a bang.
bool AudioManager::IsCrowded(const AudioClip& clip) {
    constexpr double moment = 0.05;
    double now = Clock::SinceStart();
    auto& starts = m_lastStarts.try_emplace(clip.Name(), std::array{-1.0, -1.0, -1.0}).first->second;
    // The last entry is the third latest start, so up to three starts fit into one moment. After
    // 1.00, 1.01 and 1.02 a start at 1.04 is refused, as 1.00 > 0.99, while one at 1.06 plays. The
    // -1 of a new entry is older than any moment. Refused starts aren't recorded.
    if (starts.back() > now - moment) return true;
    starts = {now, starts[0], starts[1]};
    return false;
}

void AudioManager::Play(const AudioClip& clip, SceneObject* source, Vec3 place, float share) {
    // IsCrowded must stay last because it records a start; asked earlier, it would count sounds
    // that are then dropped for another reason.
    if (!IsSoundOn || Silence::IsKept() || !clip || IsCrowded(clip)) return;
    SceneObject* player = Globals::CreateFromPrefab("AudioPlayer3D");
    if (!player) return;
    // Below an active source the player moves along with it; in the other cases it stays where it
    // is put. The depth of a given place, the camera's included, is replaced by 0.
    if (source && source->IsActiveInTree())
        player->SetParent(source, false);
    else if (source)
        player->SetPosition(source->Position());  // below what is hidden nothing plays
    else
        player->SetPosition({place.x, place.y, 0});
    player->GetOrAdd<Component_PlayingAudio>().Init(clip, source, share);
}

Vec3 AudioManager::AtCamera() {
    // Without a camera the sound is placed at the origin.
    return CameraManager::Exists() ? CameraManager::Instance()->Object().Position() : Vec3{};
}

void AudioManager::PlayByClipName(const std::string& clip, float share) {
    Play(GetClipByName(clip), nullptr, AtCamera(), share);
}
void AudioManager::PlayByBundle(const std::string& bundle, BundlePlayTypeID type) {
    Play(FromBundle(bundle, type), nullptr, AtCamera(), 1);
}
void AudioManager::PlayAt1(const std::string& clip, SceneObject& source) { Play(GetClipByName(clip), &source, {}, 1); }
void AudioManager::PlayAt2(const std::string& clip, Vec3 place, float share) {
    Play(GetClipByName(clip), nullptr, place, share);
}
void AudioManager::PlayAt3(const std::string& bundle, BundlePlayTypeID type, SceneObject& source, float share) {
    Play(FromBundle(bundle, type), &source, {}, share);
}
void AudioManager::PlayAt4(const std::string& bundle, BundlePlayTypeID type, Vec3 place, float share) {
    Play(FromBundle(bundle, type), nullptr, place, share);
}
// The level matters for BasedOnItemLevel alone. The other ways to play a bundle leave it at 1,
// which picks the first clip for that type.
void AudioManager::PlayAt_ItemLevelBased(const std::string& bundle, BundlePlayTypeID type, Vec3 place, int itemLevel,
                                         float share) {
    Play(FromBundle(bundle, type, itemLevel), nullptr, place, share);
}

void AudioManager::PlayAtGui(const std::string& clip, const SceneObject& uiObject) {
    PlayAt2(clip, GuiManager::GetWorldPositionOfGUI(uiObject), 1);
}

void AudioManager::PlayCurrency(CurrencyID currency, Vec3 place, float share) {
    static const std::map<CurrencyID, const char*> sounds{{CurrencyID::Emblems, "SFX_CoinCollect"},
                                                          {CurrencyID::Premium, "SFX_PremiumCollect"},
                                                          {CurrencyID::Energy, "SFX_EnergyCollect"},
                                                          {CurrencyID::Winnower, "SFX_WinnowerCollect"},
                                                          {CurrencyID::MainLevelExp, "SFX_ExpCollect"}};
    // A currency without an entry makes no sound.
    auto found = sounds.find(currency);
    if (found != sounds.end()) PlayAt2(found->second, place, share);
}

// ---- loops ----

int AudioManager::Loop(const AudioClip& clip, SceneObject& source, bool killSoundWhenSourceDies) {
    // Sounds that are off and a missing template end alike, with -1. A loop refused here doesn't
    // begin later when sounds are turned on; the caller has to ask again.
    SceneObject* player = IsSoundOn ? Globals::CreateFromPrefab("AudioPlayer3D") : nullptr;
    if (!player) return -1;
    player->SetParent(&source, false);
    auto& playing = player->GetOrAdd<Component_PlayingAudio>();
    playing.InitLoop(clip, &source, killSoundWhenSourceDies);
    // Counted up before use, so the first number is 2 and none of them meets the -1 for failure.
    m_loopedSounds.Set(++m_currentLoopClipGuid, playing);
    return m_currentLoopClipGuid;
}
int AudioManager::LoopAt1(const std::string& clip, SceneObject& source, bool killSoundWhenSourceDies) {
    return Loop(GetClipByName(clip), source, killSoundWhenSourceDies);
}
int AudioManager::LoopAt2(const std::string& bundle, SceneObject& source, bool killSoundWhenSourceDies) {
    return Loop(FromBundle(bundle, BundlePlayTypeID::Random), source, killSoundWhenSourceDies);
}
void AudioManager::StopLoop(int loopedClipID) {
    // The player may be gone already, for instance with its source; its entry stays in the table
    // until this call removes it.
    if (Component_PlayingAudio* playing = m_loopedSounds[loopedClipID]) playing->KillAudioManually();
    m_loopedSounds.Remove(loopedClipID);
}
