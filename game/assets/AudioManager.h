// The game's sound effects, by the keys of "_Data_AudioClip_Menu". A key names one clip or a bundle of several.
//
// Every sound has a player of its own, a copy of "AudioPlayer3D" that ends with its clip.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/audio/Audio.h"
#include "game/core/Singletons.h"
#include "game/core/tables/UberDictionary.h"
#include "game/economy/CurrencyID.h"

class Component_PlayingAudio;

ENUMERATION(BundlePlayTypeID, Sequential, Random, BasedOnItemLevel)

class AudioManager : public Component, public SingleMono<AudioManager> {
    DESCRIBED(AudioManager, Component)
public:
    // ---- a share is a fraction of the usual volume; unknown keys and missing clips are silent ----
    void PlayByClipName(const std::string& clip, float share = 1);
    void PlayByClip(const AudioClip& clip, float share) { Play(clip, nullptr, AtCamera(), share); }
    void PlayByBundle(const std::string& bundle, BundlePlayTypeID type);
    void PlayAt(const std::string& clip, Vec3 place, float share) { PlayAt2(clip, place, share); }
    void PlayAt1(const std::string& clip, SceneObject& source);
    void PlayAt2(const std::string& clip, Vec3 place, float share);
    void PlayAt3(const std::string& bundle, BundlePlayTypeID type, SceneObject& source, float share);
    void PlayAt4(const std::string& bundle, BundlePlayTypeID type, Vec3 place, float share);
    void PlayAt_ItemLevelBased(const std::string& bundle, BundlePlayTypeID type, Vec3 place, int itemLevel,
                               float share);
    void PlayAtGui(const std::string& clip, const SceneObject& uiObject);  // at that place of the view
    void PlayCurrency(CurrencyID currency, Vec3 place, float share);
    void PlayButtuonClick() { PlayByClipName("SFX_ButtonClick1"); }
    static void PlayDialogClosedSound() { Instance()->PlayByClipName("Page Turn 2 - Edit"); }

    // ---- loops: each answers the number by which it is stopped, or -1 while sounds are off ----
    int LoopAt1(const std::string& clip, SceneObject& source, bool killSoundWhenSourceDies);
    int LoopAt2(const std::string& bundle, SceneObject& source, bool killSoundWhenSourceDies);
    void StopLoop(int loopedClipID);

    void SoundToggled(bool isOn);
    bool IsSoundOff() const { return !IsSoundOn; }
    bool IsSoundOn = true;

    void LoadAudioConfig(const std::string& table);  // the first table that names a key wins
    static void ResetSequentialPlayIndicesForAllBundles();

protected:
    void Created() override;

private:
    struct Bundle {
        std::vector<std::string> clips;
        int next = 0;
    };
    static Vec3 AtCamera();
    AudioClip GetClipByName(const std::string& key);
    AudioClip FromBundle(const std::string& key, BundlePlayTypeID type, int itemLevel = 1);
    void Play(const AudioClip& clip, SceneObject* source, Vec3 place, float share);
    bool IsCrowded(const AudioClip& clip);
    int Loop(const AudioClip& clip, SceneObject& source, bool killSoundWhenSourceDies);

    static inline UberDictionary<std::string, Bundle> BaseClipPool{"BaseClipPool", "AudioManager"};
    UberDictionary<int, Ref<Component_PlayingAudio>> m_loopedSounds{"LoopedSounds"};
    int m_currentLoopClipGuid = 1;
    std::map<std::string, std::array<double, 3>> m_lastStarts;  // of each clip, the latest first
};
