// Sounds. Without a sound device, as in tests, all is silent and takes its time all the same.
#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"

// A sound by its name; read when it's first asked for, and kept. All are WAV files of 44,100 samples a second.
class AudioClip {
public:
    AudioClip() = default;
    static AudioClip Find(std::string_view name);                     // none when there is none
    static AudioClip Read(std::string name, std::string_view bytes);  // of a file that came at run time

    explicit operator bool() const { return sound != nullptr; }
    bool operator==(const AudioClip&) const = default;
    const std::string& Name() const;
    float Length() const;  // in seconds

    // Knows the sounds below a folder by their paths, without extension; those of a later folder replace earlier ones.
    static void AddFolder(const std::filesystem::path& folder);
    static void Add(const AudioClip& clip);  // one that was read
    static void Clear();

    struct Sound;

private:
    friend class AudioSource;
    std::shared_ptr<const Sound> sound;
};
bool ReadValue(const TemplateValue& from, AudioClip& value);
std::string WriteValue(const AudioClip& value);

// Plays one clip at a time. It falls silent when its object is hidden or destroyed.
class AudioSource : public Component {
    DESCRIBED(AudioSource, Component)
public:
    AudioClip clip;
    float volume = 1;
    bool loop = false;
    bool muted = false;

    void Play(float delay = 0);  // from its beginning
    void Pause();
    void Resume();
    void Stop();
    bool IsPlaying() const { return state == State::Playing; }

    // Each time a clip has come to its end by itself.
    void OnEnd(CallOwner owner, std::function<void()> call) { onEnd = {owner, std::move(call)}; }

    struct Voice;

protected:
    void EachFrame() override;
    void Disabled() override;
    void Paused(bool paused) override;

private:
    void Follow();

    enum class State { Silent, Playing, Paused } state = State::Silent;
    std::shared_ptr<Voice> voice;      // what the device plays
    float untilStart = 0, played = 0;  // seconds
    Callback<> onEnd;
};

// The machine's sound device. Until it's opened, and where there is none, nothing sounds.
class Audio {
public:
    static void Open();
    static void Close();
};
