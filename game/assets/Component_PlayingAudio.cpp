/*
 * Drives one AudioSource and keeps in AudioState what it is doing. One of the three Init methods
 * sets clip, volume and baseline and starts it. FadeIn and FadeOut merely prepare a fade through
 * StartFade; EachFrame then moves the volume and closes the fade. A single sound ends with its
 * clip, a loop when it is killed, and music tells MusicManager when a fade-out is complete.
 */
#include "game/assets/Component_PlayingAudio.h"

#include "engine/host/Clock.h"
#include "game/assets/MusicManager.h"

DESCRIBE(Component_PlayingAudio, m_source)

void Component_PlayingAudio::Created() {
    if (!m_source) m_source = Object().GetOrAdd<AudioSource>();
    // Kept apart from the baseline, so that Init applies the share to the template's volume: 0.8
    // with a share of 0.5 gives 0.4.
    m_masterVolume = m_source->volume;
}

void Component_PlayingAudio::Init(const AudioClip& clip, SceneObject* attachedTo, float share) {
    m_attachedTo = attachedTo;
    m_source->clip = clip;
    m_source->volume = m_baselineVolume = m_masterVolume * share;
    m_source->OnEnd(this, [this] { KillAudioManually(); });
    m_source->Play();
    AudioState = AudioStateID::PlayingNormally;
}

void Component_PlayingAudio::InitLoop(const AudioClip& clip, SceneObject* attachedTo, bool autoKillIfParentDies) {
    m_attachedTo = attachedTo;
    m_autoKillIfParentDies = autoKillIfParentDies;
    m_source->clip = clip;
    m_source->volume = m_baselineVolume = m_masterVolume;
    m_source->loop = true;
    m_source->Play();
    AudioState = AudioStateID::PlayingNormally;
}

AudioSource& Component_PlayingAudio::InitMusic(const AudioClip& clip, float volume, float delay, bool fadeIn,
                                               float fadeInTime) {
    m_isMusic = true;
    m_source->clip = clip;
    m_source->loop = true;
    m_source->volume = m_baselineVolume = volume;
    m_source->Play(delay);
    AudioState = AudioStateID::PlayingNormally;
    // Must follow the line that sets the state, which would otherwise overwrite FadingIn, and
    // EachFrame would leave the volume at 0.
    if (fadeIn) FadeIn(fadeInTime, true);
    return *m_source;
}

void Component_PlayingAudio::EachFrame() {
    if (AudioState == AudioStateID::FadingIn || AudioState == AudioStateID::FadingOut) {
        m_fadeTimer.Update(Clock::FrameTime());
        bool done = m_fadeTimer.Done();
        // The last step takes the target itself, so the volume ends exactly there.
        m_source->volume = done ? m_fadeToVolume : Lerp(m_fadeFromVolume, m_fadeToVolume, m_fadeTimer.PercentElapsed());
        if (done && AudioState == AudioStateID::FadingOut)
            CompleteFadeOut();
        else if (done)
            AudioState = AudioStateID::PlayingNormally;
    }
    // The reference is empty once the object is gone; a loop that was given no object would end at
    // its first frame.
    if (m_autoKillIfParentDies && !m_attachedTo) KillAudioManually();
}

void Component_PlayingAudio::StartFade(AudioStateID state, float to, float seconds) {
    AudioState = state;
    // Starts from the present volume, so a fade that replaces another goes on without a jump.
    m_fadeFromVolume = m_source->volume;
    m_fadeToVolume = to;
    m_fadeTimer.Set(seconds);
}

void Component_PlayingAudio::FadeIn(float fadeSeconds, bool forceToNoVolumeFirst) {
    if (AudioState == AudioStateID::FadingIn) return;
    if (forceToNoVolumeFirst)
        m_source->volume = 0;
    else if (m_source->volume == m_baselineVolume && AudioState != AudioStateID::FadingOut)
        return;
    // Silenced before it resumes, so that nothing is heard at the old volume before the fade
    // begins.
    if (AudioState == AudioStateID::Paused) {
        m_source->volume = 0;
        m_source->Resume();
    }
    // A volume of 0.8 over a baseline of 0.5 has to come down, so this becomes a fade-out to the
    // whole baseline, without a pause at its end.
    if (m_source->volume > m_baselineVolume) return FadeOut(fadeSeconds, 1, false);
    StartFade(AudioStateID::FadingIn, m_baselineVolume, fadeSeconds);
}

void Component_PlayingAudio::FadeOut(float fadeSeconds, float shareOfBaseline, bool pauseAfterFade) {
    // Where there is nothing to fade, or a fade-out is under way already, it is completed at once,
    // so for music the event still reaches MusicManager.
    if (AudioState == AudioStateID::NotStarted || AudioState == AudioStateID::Paused ||
        AudioState == AudioStateID::FadingOut || m_source->volume <= 0)
        return CompleteFadeOut();
    m_fadeToPause = pauseAfterFade;
    StartFade(AudioStateID::FadingOut, m_baselineVolume * shareOfBaseline, fadeSeconds);
}

void Component_PlayingAudio::CompleteFadeOut() {
    m_source->volume = m_fadeToVolume;
    if (m_fadeToPause) m_source->Pause();
    AudioState = m_fadeToPause ? AudioStateID::Paused : AudioStateID::PlayingNormally;
    // Comes last, when volume and state are settled, so that MusicManager finds the finished state
    // and can begin something new from it.
    if (m_isMusic) MusicManager::Instance()->Event_FadeOutComplete();
}

void Component_PlayingAudio::Pause(bool fadeOut) {
    if (fadeOut) return FadeOut(1, 0, true);
    m_source->Pause();
    AudioState = AudioStateID::Paused;
}

void Component_PlayingAudio::UnPause(bool fadeIn) {
    if (fadeIn) FadeIn(1, false);
    m_source->Resume();
    // After a FadeIn that has begun, the state is FadingIn and must stay so, or EachFrame would
    // stop raising the volume.
    if (AudioState == AudioStateID::Paused) AudioState = AudioStateID::PlayingNormally;
}

// Without the new baseline the change is passing: the next FadeIn or ResetVolume leads back to the
// old one.
void Component_PlayingAudio::SetCurrentVolume(float newVolume, bool makeThisNewBaselineVolume) {
    m_source->volume = newVolume;
    if (makeThisNewBaselineVolume) SetBaseVolume(newVolume);
}

void Component_PlayingAudio::KillAudioManually() {
    m_source->Stop();
    AudioState = AudioStateID::Finished;
    // The object of music stays, stopped and Finished, and can be given another clip by InitMusic.
    if (!m_isMusic) Object().Destroy();
}
