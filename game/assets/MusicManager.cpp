/*
 * Chooses a track by where the player is and hands over from one track to the next. StartTrack
 * builds the track and RequestTrack puts it in m_nextTrack; if another is playing, that one fades
 * out first and Event_FadeOutComplete starts the waiting one through BeginNextTrack.
 * CurrentMusicTrack names the old clip until then.
 */
#include "game/assets/MusicManager.h"

#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"

DESCRIBE(MusicManager, MUSIC_Home, MUSIC_Level, MUSIC_World, VOLUME_Home, VOLUME_Level, VOLUME_World, m_audioPlayer)

void MusicManager::Created() {
    Object().SurviveScenes();
    // A player set beforehand is kept.
    if (!m_audioPlayer) m_audioPlayer = Object().GetOrAdd<Component_PlayingAudio>();
}

MusicManager::Track MusicManager::Pick(const std::vector<AudioClip>& clips, const std::vector<float>& volumes,
                                       int index) {
    // Clips mustn't be empty, or the upper bound would be -1; StartTrack checks that. With three
    // clips, index 5 gives the last one, and with only two volumes it plays at 0.5.
    index = std::clamp(index, 0, int(clips.size()) - 1);
    return {clips[index], index < int(volumes.size()) ? volumes[index] : 0.5f};
}

void MusicManager::StartTrack() {
    auto any = [](const std::vector<AudioClip>& clips) { return Globals::RandomInt(0, int(clips.size()) - 1); };
    constexpr float pause = 3;
    Track track;
    const bool isAtFriend = Game::GameState == Enums::GameStateID::InFriendCamp;
    // An empty list falls through to the next case, and at last to the error.
    if ((Game::InAHomeArea() || isAtFriend) && !MUSIC_Home.empty()) {
        track = Pick(MUSIC_Home, VOLUME_Home, any(MUSIC_Home));
        track.delay = pause;
    } else if (Game::InAwayLevel() && !MUSIC_Level.empty()) {
        track = Pick(MUSIC_Level, VOLUME_Level, Game::CurrentLevel()->Data().MusicTrackIndex);
        track.delay = pause;
    } else if (Game::InWorld() && !MUSIC_World.empty()) {
        track = Pick(MUSIC_World, VOLUME_World, any(MUSIC_World));
        track.fadeIn = true;
        track.fadeInTime = 3;
    } else
        return DebugTool::LogError("Trying to start a music track from an unhandled scene in ");
    RequestTrack(track, true, 1);
}

void MusicManager::RequestTrack(const Track& track, bool fadeOutCurrentTrack, float fadeOutTime) {
    if (!track.clip) return;
    // Asking again for the playing clip doesn't restart it. If another was waiting, that one is
    // dropped and the fade is turned round.
    if (track.clip == CurrentMusicTrack) {
        // It was on its way out for another one.
        if (std::exchange(m_nextTrack, std::nullopt)) m_audioPlayer->FadeIn(1, false);
        return;
    }
    // Set before the fade begins, so that its end finds the track. A later request replaces one
    // that is still waiting.
    m_nextTrack = track;
    if (CurrentMusicTrack) {
        if (fadeOutCurrentTrack) return m_audioPlayer->FadeOut(fadeOutTime, 0, false);
        m_audioPlayer->KillAudioManually();
    }
    BeginNextTrack();
}

void MusicManager::BeginNextTrack() {
    CurrentMusicTrack = {};
    if (!m_nextTrack)
        return DebugTool::LogError(
            "BeginNextTrack() in MusicManager cannot play next track because m_nextTrack is null.");
    Track next = *std::exchange(m_nextTrack, std::nullopt);
    CurrentMusicTrack = next.clip;
    // A new track takes over the music switch, which may have been turned off since the last one
    // began.
    m_audioPlayer->InitMusic(next.clip, next.volume, next.delay, next.fadeIn, next.fadeInTime).muted = IsMusicOff();
}

void MusicManager::Event_FadeOutComplete() {
    // After a plain StopTrack nothing is waiting, and it stays quiet without an error.
    if (m_nextTrack) BeginNextTrack();
}

void MusicManager::StopTrack() {
    m_audioPlayer->FadeOut(1, 0, false);
    // Cleared while the sound is still fading, so a request made meanwhile begins at once instead
    // of waiting.
    CurrentMusicTrack = {};
}

void MusicManager::TryStartOrContinueTrack() {
    switch (m_audioPlayer->AudioState) {
        case AudioStateID::Paused:
            return m_audioPlayer->UnPause(true);
        case AudioStateID::NotStarted:
            return StartTrack();
        case AudioStateID::FadingOut:
            return m_audioPlayer->FadeIn(1, false);
        case AudioStateID::PlayingNormally:
            // It may still be quieter than its normal volume, and is then brought back up.
            if (m_audioPlayer->IsBelowBaseline()) m_audioPlayer->FadeIn(1, false);
            return;
        default:
            return;
    }
}

void MusicManager::MusicToggled(bool isOn) {
    // Remembered for BeginNextTrack, while the line below mutes what is playing now. The track
    // isn't stopped.
    IsMusicOn = isOn;
    m_audioPlayer->m_source->muted = !isOn;
}
