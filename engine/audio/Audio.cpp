/*
 * Plays WAV files through SDL. AudioClip finds files by name and maps them into memory;
 * AudioSource keeps its state by the frame clock and hands the device a Voice, which FillBuffer
 * mixes on the device's own thread. Once a voice has started, the source steers it through atomics
 * alone, and while the device runs the list of voices is touched under its lock. Without a device
 * the sources count their time just the same and still report their end.
 */
#include "engine/audio/Audio.h"

#include <SDL.h>
#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <atomic>
#include <cstring>
#include <map>

#include "engine/host/Clock.h"
#include "engine/host/Log.h"
#include "engine/resources/TemplateValue.h"

DESCRIBE(AudioSource, clip, volume, loop, muted)

constexpr int samplesPerSecond = 44100;

// The samples stay in the file, which the system reads as they are played.
struct AudioClip::Sound {
    std::string name;
    std::string held;  // the bytes of one that is no file
    void* mapped = MAP_FAILED;
    size_t mappedSize = 0;
    const int16_t* samples = nullptr;
    size_t count = 0;  // for each channel
    int channels = 1;

    Sound() = default;
    // A copy would unmap the same memory twice, and its samples could point into the other's held
    // bytes.
    Sound(const Sound&) = delete;
    ~Sound() {
        if (mapped != MAP_FAILED) munmap(mapped, mappedSize);
    }

    bool Map(const std::filesystem::path& file) {
        const int handle = open(file.c_str(), O_RDONLY);
        if (handle < 0) return false;
        struct stat status;
        if (fstat(handle, &status) == 0 && status.st_size > 0) {
            mappedSize = size_t(status.st_size);
            mapped = mmap(nullptr, mappedSize, PROT_READ, MAP_PRIVATE, handle, 0);
        }
        close(handle);
        return mapped != MAP_FAILED && Parse({static_cast<const char*>(mapped), mappedSize});
    }

    bool Parse(std::string_view bytes) {
        auto number = [&](size_t at, size_t size) {
            uint32_t value = 0;
            std::memcpy(&value, bytes.data() + at, size);
            return value;
        };
        if (bytes.size() < 12 || bytes.substr(0, 4) != "RIFF" || bytes.substr(8, 4) != "WAVE") return false;
        bool formatKnown = false;
        for (size_t at = 12; at + 8 <= bytes.size();) {
            const std::string_view kind = bytes.substr(at, 4);
            // A size beyond the end of the bytes is cut down, so a shortened file plays as far as
            // it goes.
            const size_t size = std::min<size_t>(number(at + 4, 4), bytes.size() - at - 8);
            if (kind == "fmt " && size >= 16) {
                channels = int(number(at + 10, 2));
                formatKnown = number(at + 8, 2) == 1 && (channels == 1 || channels == 2) &&
                              number(at + 12, 4) == samplesPerSecond && number(at + 22, 2) == 16;
            }
            if (kind == "data") {
                if (!formatKnown) return false;
                samples = reinterpret_cast<const int16_t*>(bytes.data() + at + 8);
                // Two bytes a sample: 176400 bytes in two channels make 44100, one second.
                count = size / 2 / size_t(channels);
                return true;
            }
            // Chunks are padded to an even size: one of 5 bytes takes 8 + 5 + 1 = 14.
            at += 8 + size + size % 2;
        }
        return false;
    }
};

namespace {

std::map<std::string, std::filesystem::path, std::less<>> files;
std::map<std::string, AudioClip, std::less<>> clips;

}  // namespace

// ---- clips ----

AudioClip AudioClip::Find(std::string_view name) {
    if (auto known = clips.find(name); known != clips.end()) return known->second;
    AudioClip clip;
    if (auto file = files.find(name); file != files.end()) {
        auto sound = std::make_shared<Sound>();
        sound->name = name;
        if (sound->Map(file->second))
            clip.sound = std::move(sound);
        else
            Log::Error("{} is no sound that can be played", file->second.string());
        // A file that failed is remembered as an empty clip, so the error comes once. A name
        // without a file is not, so a folder added later can still bring it.
        clips.emplace(name, clip);
    }
    return clip;
}

AudioClip AudioClip::Read(std::string name, std::string_view bytes) {
    auto sound = std::make_shared<Sound>();
    sound->name = std::move(name);
    sound->held = bytes;
    AudioClip clip;
    // Parses the copy, as the samples point into it and the caller's bytes may be gone later.
    if (sound->Parse(sound->held))
        clip.sound = std::move(sound);
    else
        Log::Error("{} is no sound that can be played", sound->name);
    return clip;
}

const std::string& AudioClip::Name() const {
    static const std::string none;
    return sound ? sound->name : none;
}
float AudioClip::Length() const { return sound ? float(sound->count) / samplesPerSecond : 0; }

void AudioClip::AddFolder(const std::filesystem::path& folder) {
    if (!std::filesystem::exists(folder)) return;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (entry.path().extension() != ".wav") continue;
        // A file ui/click.wav below the folder gets the name ui/click; the same name from a later
        // folder replaces it.
        const std::string name = std::filesystem::relative(entry.path(), folder).replace_extension().string();
        files[name] = entry.path();
        // Lets the next Find read the new file; clips already handed out keep the old sound.
        clips.erase(name);
    }
}

void AudioClip::Add(const AudioClip& clip) { clips.insert_or_assign(clip.Name(), clip); }

void AudioClip::Clear() {
    files.clear();
    clips.clear();
}

bool ReadValue(const TemplateValue& from, AudioClip& value) {
    value = AudioClip::Find(from.text);
    return value || from.text.empty();
}
std::string WriteValue(const AudioClip& value) { return value.Name(); }

// ---- the device ----

// Shared by a source and the device's thread, which alone touches the plain fields.
struct AudioSource::Voice {
    // Keeps the samples mapped while they are played, even after Clear.
    std::shared_ptr<const AudioClip::Sound> sound;
    std::atomic<float> volume = 0;
    std::atomic<bool> loop = false, paused = false, stopped = false;

    size_t at = 0;
    float loudness = -1;  // follows the volume so quickly that it's not heard, and slowly enough not to click

    // Adds its next samples, left and right by turns; false once it has nothing more to play.
    bool Mix(float* into, int count) {
        const float wanted = stopped || paused ? 0 : volume.load();
        // A fresh voice takes its volume at once, so the start of the sound is not faded in.
        if (loudness < 0) loudness = wanted;
        // Once faded out, a stopped voice leaves the list and a paused one holds its place. One
        // that is merely at volume 0 runs on, so it is at the right place when it is heard again.
        if (loudness == 0 && wanted == 0) {
            if (stopped) return false;
            if (paused) return true;
        }
        constexpr float step = 1.f / 400;
        for (int i = 0; i < count; ++i) {
            if (at >= sound->count) {
                if (!loop || sound->count == 0) return false;
                at = 0;
            }
            // From 0 to full takes 400 samples, about 9 milliseconds at 44100 a second.
            loudness += std::clamp(wanted - loudness, -step, step);
            const int16_t* sample = sound->samples + at++ * size_t(sound->channels);
            into[2 * i] += float(sample[0]) * loudness;
            // In mono this is the same sample again, so both sides get it.
            into[2 * i + 1] += float(sample[sound->channels - 1]) * loudness;
        }
        return true;
    }
};

namespace {

SDL_AudioDeviceID device = 0;
std::vector<std::shared_ptr<AudioSource::Voice>> voices;  // under the device's lock

void FillBuffer(void*, Uint8* bytes, int size) {
    float* samples = reinterpret_cast<float*>(bytes);
    const int count = size / int(sizeof(float)) / 2;
    // The voices add to what is there, so it must start at 0.
    std::fill_n(samples, count * 2, 0.f);
    std::erase_if(voices, [&](const auto& voice) { return !voice->Mix(samples, count); });
    // Many at once grow no louder than the device can play.
    for (int i = 0; i < count * 2; ++i) samples[i] = std::tanh(samples[i] / 32768);
}

}  // namespace

void Audio::Open() {
    if (device) return;
    SDL_AudioSpec wanted{};
    wanted.freq = samplesPerSecond;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.callback = FillBuffer;
    // With no changes allowed, SDL converts for the device, so FillBuffer can count on floats in
    // two channels.
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!device) return Log::Info("no sound: {}", SDL_GetError());
    SDL_PauseAudioDevice(device, 0);
}

void Audio::Close() {
    // Closing ends the callback, so the list can then be cleared without the lock.
    if (device) SDL_CloseAudioDevice(std::exchange(device, 0));
    voices.clear();
}

// ---- sources ----

void AudioSource::Play(float delay) {
    Stop();
    if (!clip || !IsEnabled() || !Object().IsActiveInTree()) return;
    state = State::Playing;
    untilStart = delay;
    played = 0;
    Follow();
}

void AudioSource::Pause() {
    if (state != State::Playing) return;
    state = State::Paused;
    Follow();
}

void AudioSource::Resume() {
    if (state != State::Paused) return;
    state = State::Playing;
    Follow();
}

void AudioSource::Stop() {
    if (voice) voice->stopped = true;
    voice = nullptr;
    state = State::Silent;
}

// Brings the device's voice in line with the source.
void AudioSource::Follow() {
    // A voice is made only while played is 0, so a device opened later does not start a sound in
    // the middle.
    if (device && !voice && state == State::Playing && untilStart <= 0 && played == 0) {
        voice = std::make_shared<Voice>();
        voice->sound = clip.sound;
        voice->volume = muted ? 0 : volume;
        voice->loop = loop;
        SDL_LockAudioDevice(device);
        voices.push_back(voice);
        SDL_UnlockAudioDevice(device);
    }
    if (!voice) return;
    voice->volume = muted ? 0 : volume;
    voice->loop = loop;
    voice->paused = state == State::Paused;
}

void AudioSource::EachFrame() {
    if (state != State::Playing) return;
    Follow();
    // Unscaled, as the device plays on at its own pace whatever the game's time does.
    const float frame = Clock::UnscaledFrameTime();
    if (untilStart > 0) {
        // The frame that ends the delay is not counted as played, since Follow starts a voice only
        // at 0.
        untilStart -= frame;
        return Follow();
    }
    played += frame;
    if (loop || played < clip.Length()) return;
    // The device plays its last samples by itself.
    voice = nullptr;
    state = State::Silent;
    // Comes last, with the state already Silent, so a listener may call Play again.
    onEnd();
}

void AudioSource::Disabled() { Stop(); }

void AudioSource::Paused(bool paused) {
    // A source that was itself paused by Pause stays so when the argument is false.
    if (voice) voice->paused = paused || state == State::Paused;
}
