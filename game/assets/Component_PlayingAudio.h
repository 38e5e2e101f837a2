// Plays one sound: with fades, pauses, and an end of its own.
#pragma once

#include "engine/audio/Audio.h"
#include "game/core/time/Timer.h"

// EachFrame touches the volume in the two fading states alone, so leaving them for another state
// also breaks off the fade.
ENUMERATION(AudioStateID, NotStarted, PlayingNormally, Paused, FadingIn, FadingOut, Finished)

class Component_PlayingAudio : public Component {
    DESCRIBED(Component_PlayingAudio, Component)
public:
    // Created takes the AudioSource of its own object when none is set.
    Ref<AudioSource> m_source;

    void Init(const AudioClip& clip, SceneObject* attachedTo, float share);
    void InitLoop(const AudioClip& clip, SceneObject* attachedTo, bool autoKillIfParentDies);
    AudioSource& InitMusic(const AudioClip& clip, float volume, float delay, bool fadeIn, float fadeInTime);

    void FadeIn(float fadeSeconds, bool forceToNoVolumeFirst);
    // The share is taken of the baseline, not of the present volume: 0 is silence, 1 the usual
    // volume.
    void FadeOut(float fadeSeconds, float shareOfBaseline, bool pauseAfterFade);
    // A baseline of 0.8 settles at 0.2, and the sound plays on.
    void FadeToSoft(float fadeSeconds) { FadeOut(fadeSeconds, 0.25f, false); }
    void Pause(bool fadeOut);
    void UnPause(bool fadeIn);
    void SetCurrentVolume(float newVolume, bool makeThisNewBaselineVolume);
    // The source keeps its present volume until a fade or ResetVolume applies the new baseline.
    void SetBaseVolume(float newVolume) { m_baselineVolume = std::max(newVolume, 0.0f); }
    void ResetVolume() { m_source->volume = m_baselineVolume; }
    void KillAudioManually();

    AudioStateID AudioState = AudioStateID::NotStarted;
    bool IsBelowBaseline() const { return m_source->volume < m_baselineVolume; }

protected:
    void Created() override;
    void EachFrame() override;

private:
    void StartFade(AudioStateID state, float to, float seconds);
    void CompleteFadeOut();

    // Watched for its end, and for that only when m_autoKillIfParentDies is set.
    Ref<SceneObject> m_attachedTo;
    // m_fadeToPause belongs to the latest FadeOut that began a fade; CompleteFadeOut reads it at
    // the end.
    bool m_autoKillIfParentDies = false, m_isMusic = false, m_fadeToPause = false;
    float m_masterVolume = 1;  // the template's
    float m_baselineVolume = 1, m_fadeFromVolume = 0, m_fadeToVolume = 0;
    Timer m_fadeTimer;
};
