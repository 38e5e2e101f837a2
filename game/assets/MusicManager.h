// One piece of music at a time, chosen by where the player is; the old one fades out first.
#pragma once

#include <vector>

#include "game/assets/Component_PlayingAudio.h"
#include "game/core/Singletons.h"

class MusicManager : public Component, public SingleMono<MusicManager> {
    DESCRIBED(MusicManager, Component)
public:
    std::vector<AudioClip> MUSIC_Home, MUSIC_Level, MUSIC_World;
    // Matched to the clips by position; a clip without a volume of its own plays at 0.5.
    std::vector<float> VOLUME_Home, VOLUME_Level, VOLUME_World;
    // Created fills this in when it isn't set. The other methods use it unchecked, so they must
    // come later.
    Ref<Component_PlayingAudio> m_audioPlayer;

    struct Track {
        AudioClip clip;
        float volume = 0.5f;
        float delay = 0;
        bool fadeIn = false;
        float fadeInTime = 1;
    };
    void StartTrack();
    void RequestTrack(const Track& track, bool fadeOutCurrentTrack, float fadeOutTime);
    void StopTrack();
    void TryStartOrContinueTrack();
    void Event_FadeOutComplete();

    void MusicToggled(bool isOn);
    bool IsMusicOff() const { return !IsMusicOn; }
    bool IsMusicOn = true;
    static Component_PlayingAudio& AudioPlayer() { return *Instance()->m_audioPlayer; }

protected:
    void Created() override;

private:
    void BeginNextTrack();
    static Track Pick(const std::vector<AudioClip>& clips, const std::vector<float>& volumes, int index);

    // Still the old clip while it fades out for another one, but empty as soon as StopTrack is
    // called.
    AudioClip CurrentMusicTrack;
    // Set from the request until BeginNextTrack takes it out.
    std::optional<Track> m_nextTrack;
};
