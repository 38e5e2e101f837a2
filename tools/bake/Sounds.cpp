/*
 * Bakes recipes and recordings into WAV files of 16 bits at 44100 samples a second. For a recipe,
 * Render adds the tones of all lines into one Stereo, lays echo and room over it and folds the
 * tail of a loop back to its start. BakeRecipe then levels the sound, trims it if it doesn't loop,
 * and writes it. Recordings are only decoded by SDL_mixer and written. BakeSounds decides by file
 * times what is made anew, and removes results that no longer have a source.
 */
#include "tools/bake/Sounds.h"

#include <SDL_mixer.h>

#include <algorithm>
#include <cmath>
#include <fstream>
#include <map>
#include <numbers>
#include <optional>
#include <random>
#include <set>
#include <sstream>
#include <utility>

#include "tools/bake/Files.h"
#include "tools/bake/SoundRecipe.h"

namespace fs = std::filesystem;
using namespace Sound;

namespace {

constexpr int rate = 44100;
constexpr float turn = 2 * std::numbers::pi_v<float>;

// Both sides have the same length. Growing adds silence and keeps what is there, so tones can be
// added in whatever order they come.
struct Stereo {
    std::vector<float> left, right;
    void Resize(size_t size) {
        left.resize(size);
        right.resize(size);
    }
};

// Parts a sound at a frequency, 12 decibels an octave.
class Filter {
public:
    // The tangent runs to infinity at half the sample rate, so the frequency stops at 0.45 of it,
    // 19845 hertz.
    void Tune(float hertz) { g = std::tan(std::min(hertz, rate * 0.45f) / rate * turn / 2); }
    // What lies below the frequency, and what lies above.
    std::pair<float, float> Split(float in) {
        // `band` and `low` carry over from the sample before, so Split must be called once for
        // each sample, in order. `high` is solved for first, since the two others follow from it.
        // The damping of root two keeps the filter from ringing at its frequency.
        const float high = (in - (damping + g) * band - low) / (1 + damping * g + g * g);
        const float middle = g * high + band, below = g * middle + low;
        band = g * high + middle;
        low = g * middle + below;
        return {below, high};
    }

private:
    static constexpr float damping = std::numbers::sqrt2_v<float>;
    float g = 0, low = 0, band = 0;
};

// Rounds the corners of square and saw, which would whistle otherwise.
float Corner(float phase, float step) {
    // `step` is the share of a turn that one sample takes, so only the samples next to the jump
    // are changed. A saw just before its jump is 1 and loses nearly 1 here; just after it is -1
    // and gains nearly 1. The jump thus passes through the middle.
    if (phase < step) return phase / step * 2 - phase / step * (phase / step) - 1;
    if (phase > 1 - step) return (phase - 1) / step * ((phase - 1) / step) + (phase - 1) / step * 2 + 1;
    return 0;
}

using Chance = std::mt19937;
float Noise(Chance& chance) { return std::uniform_real_distribution<float>(-1, 1)(chance); }

// What runs to and fro on a string that was plucked. The last part of a sample is made up by a filter, or high strings
// were out of tune.
class PluckedString {
public:
    PluckedString(float hertz, Chance& chance) {
        // The mean of two neighbours in Next shortens the way by half a sample, which is added
        // here. At 440 hertz the length is 100.73: 100 samples are stored, and the filter delays
        // by the other 0.73. Taking off 0.1 keeps that rest above zero, where the filter would not
        // settle.
        const float length = std::max(3.f, rate / hertz + 0.5f);
        samples.resize(size_t(length - 0.1f));
        const float rest = length - float(samples.size());
        tuning = (1 - rest) / (1 + rest);
        // All plucks are equally strong, and none pushes the string to one side.
        float soft = 0, sum = 0, power = 0;
        // Smoothed noise, then its mean taken off, then scaled to a strength of 0.35. Next doubles
        // that to 0.7, about that of a full sine.
        for (float& each : samples) sum += each = soft += (Noise(chance) - soft) * 0.5f;
        for (float& each : samples) each -= sum / float(samples.size()), power += each * each;
        for (float& each : samples) each *= 0.35f / std::sqrt(power / float(samples.size()));
    }
    float Next() {
        float& now = samples[at];
        at = (at + 1) % samples.size();
        // Twice 0.4985 is a little less than one, so the string dies away; the mean of neighbours
        // takes the high tones away sooner.
        const float value = now * 2, in = (now + samples[at]) * 0.4985f;
        out = tuning * (in - out) + std::exchange(last, in);
        now = out;
        return value;
    }

private:
    std::vector<float> samples;
    size_t at = 0;
    float tuning = 0, last = 0, out = 0;
};

// An instrument that plays one tone, sample by sample.
class Voice {
public:
    Voice(const Instrument& with, Glide tone, float seconds, Chance& chance)
        : with(with), tone(tone), seconds(seconds), chance(chance) {
        // A string is as long as its first tone asks, so a pluck doesn't follow a glide.
        if (with.wave == "pluck") string.emplace(tone.from, chance);
    }
    // Next may be called this many times; beyond that the fading strength would fall below zero.
    size_t Samples() const { return size_t(whole * rate); }
    float Next() {
        const float time = float(at) / rate;
        // Every 16 samples, about a third of a millisecond. The first call must do it too, as
        // `step` and the filters are not set before.
        if (at++ % 16 == 0) LookAround(time);
        float value = Wave(time);
        if (with.detune != 0 && with.wave != "noise" && !string) value = (value + Shape(otherPhase)) / 2;
        phase = std::fmod(phase + step, 1.f);
        overtone = std::fmod(overtone + step * with.ratio, 1.f);
        otherPhase = std::fmod(otherPhase + step * beside, 1.f);
        // With the defaults of 20000 and 0 the filters are left out altogether.
        if (with.low.from < 20000 || with.low.to < 20000) value = below.Split(value).first;
        if (with.high.from > 0 || with.high.to > 0) value = above.Split(value).second;
        return value * Strength(time);
    }

private:
    // At what changes slowly, and so is looked at now and then.
    void LookAround(float time) {
        // A glide takes the length of the note and stays at its end while the tone rings on.
        const float share = std::min(1.f, time / std::max(seconds, 1e-4f));
        wobble = std::sin(time * with.wobble * turn);
        step = tone.At(share) / rate;
        // In cents, 1200 to the octave: vibrato=100 swings a half tone up and down. It grows over
        // the first quarter of a second.
        if (with.vibrato > 0) step *= std::pow(2.f, with.vibrato * wobble / 1200 * std::min(1.f, time * 4));
        below.Tune(with.low.At(share));
        above.Tune(with.high.At(share));
    }
    float Wave(float time) {
        if (with.wave == "noise") return Noise(chance);
        if (string) return string->Next();
        if (with.wave != "bell") return Shape(phase);
        // The overtones fade one and a half times as fast as the bell itself, so it begins bright
        // and ends as a plain tone. Decay may be 0, hence the lower bound.
        const float strength = with.index * std::exp(-time / std::max(with.decay, 0.05f) * 1.5f);
        return std::sin(phase * turn + strength * std::sin(overtone * turn));
    }
    float Shape(float phase) const {
        if (with.wave == "triangle") return 1 - 4 * std::abs(phase - 0.5f);
        if (with.wave == "saw") return 2 * phase - 1 - Corner(phase, step);
        if (with.wave == "square") {
            // The phase as seen from the falling edge, so that this edge is rounded like the
            // rising one at 0.
            const float fall = std::fmod(phase + 1 - with.width, 1.f);
            return (phase < with.width ? 1.f : -1.f) + Corner(phase, step) - Corner(fall, step);
        }
        return std::sin(phase * turn);
    }
    float Strength(float time) const {
        // Tremolo only takes away: at 0.4 the strength swings between all and 60 percent of
        // `loud`.
        float strength = with.loud * (1 - with.tremolo * (0.5f + wobble / 2));
        if (time < with.attack) strength *= time / with.attack;
        if (rings)
            strength *= std::exp(-time / with.decay) * std::min(1.f, (whole - time) * 50);
        else if (time > held)
            strength *= 1 - (time - held) / with.release;
        return strength;
    }

    // Kept by reference, so the instrument and the chance must outlive the voice.
    const Instrument& with;
    const Glide tone;
    const float seconds;
    Chance& chance;
    // Those that die away by themselves are left to ring.
    const bool rings = with.decay > 0;
    // Members are set in the order they stand in, so `rings` and `seconds` must stay above this
    // line, and `held` before `whole`.
    const float held = rings ? std::max(seconds, with.decay * 5) : seconds, whole = held + (rings ? 0 : with.release);
    const float beside = std::pow(2.f, with.detune / 1200);  // how much higher the second voice is
    std::optional<PluckedString> string;
    Filter below, above;
    size_t at = 0;
    float step = 0, wobble = 0;  // of a turn for each sample; between -1 and 1
    float phase = 0, overtone = 0, otherPhase = 0;
};

void Play(const Instrument& with, Glide tone, float start, float seconds, Chance& chance, Stereo& into) {
    Voice voice(with, tone, seconds, chance);
    const size_t first = size_t(start * rate), end = first + voice.Samples();
    if (into.left.size() < end) into.Resize(end);
    // The squares of both add up to 1, so a sound is equally strong wherever it stands: pan=0
    // gives 0.71 each, pan=-1 gives 1 and 0.
    const float left = std::cos((with.pan + 1) * turn / 8), right = std::cos((1 - with.pan) * turn / 8);
    for (size_t i = first; i < end; ++i) {
        const float value = voice.Next();
        into.left[i] += value * left;
        into.right[i] += value * right;
    }
}

void Echo(Stereo& sound, float seconds, float loud) {
    const size_t gap = size_t(seconds * rate), length = sound.left.size();
    if (gap == 0 || loud <= 0) return;
    // Room for echoes until they fall to a hundredth, at most 12: at 0.3 that takes 4. The bound
    // of 0.9 keeps the logarithm below zero.
    sound.Resize(length +
                 size_t(float(gap) * std::min(12.f, std::ceil(std::log(0.01f) / std::log(std::min(loud, 0.9f))))));
    // From side to side.
    for (size_t i = gap; i < sound.left.size(); ++i) {
        sound.left[i] += sound.right[i - gap] * loud;
        sound.right[i] += sound.left[i - gap] * loud;
    }
}

// Many soft echoes that melt into one another.
void Room(Stereo& sound, float loud) {
    if (loud <= 0) return;
    const size_t length = sound.left.size();
    sound.Resize(length + size_t(1.2f * rate));
    auto fill = [&](std::vector<float>& side, int spread) {
        std::vector<float> sum(side.size());
        // Six loops side by side, each giving back what it took in `gap` samples ago. The lengths
        // differ so that their echoes don't fall together; `soft` dulls each round, and 0.78 lets
        // it die.
        for (int gap : {1557, 1617, 1491, 1422, 1277, 1356}) {
            std::vector<float> line(gap + spread);
            float soft = 0;
            for (size_t i = 0; i < side.size(); ++i) {
                float& at = line[i % line.size()];
                soft = at * 0.7f + soft * 0.3f;
                sum[i] += at / 6;
                at = side[i] + soft * 0.78f;
            }
        }
        // One after another, these break the echoes up into denser ones.
        for (int gap : {556, 441, 225}) {
            std::vector<float> line(gap + spread);
            for (size_t i = 0; i < sum.size(); ++i) {
                float& at = line[i % line.size()];
                const float before = at;
                at = sum[i] + before * 0.5f;
                sum[i] = before - sum[i] * 0.5f;
            }
        }
        for (size_t i = 0; i < side.size(); ++i) side[i] += sum[i] * loud;
    };
    fill(sound.left, 0);
    // Loops longer by 23 samples make the right side differ from the left, which gives width.
    fill(sound.right, 23);
}

Stereo Render(const Recipe& recipe) {
    Stereo sound;
    // A fixed seed, so that a recipe sounds the same each time it is baked.
    Chance chance(7);
    const float beat = 60 / recipe.tempo;
    float start = 0;
    for (const std::string& name : recipe.song) {
        const auto part = recipe.parts.find(name);
        // No line can be named here, so 0 stands in its place; BakeRecipe puts the file before it.
        if (part == recipe.parts.end()) throw std::runtime_error("0: there is no part " + name);
        for (const Line& line : part->second.lines) {
            float at = start + line.instrument.at;
            for (const Note& note : line.notes) {
                for (Glide tone : note.tones) Play(line.instrument, tone, at, note.beats * beat, chance, sound);
                at += note.beats * beat;
            }
        }
        // The next part starts on the beat, and what still rings is added under it.
        start += part->second.Beats(recipe.tempo) * beat;
    }
    // Echoes are heard in the room as well, and both must come before the loop is folded to have
    // their tails in it.
    Echo(sound, recipe.echoSeconds, recipe.echoLoud);
    Room(sound, recipe.room);
    if (recipe.loops) {
        // What still rings at the end rings on at the beginning.
        const size_t length = size_t(start * rate);
        // A tail longer than the loop goes round more than once. The length is then exactly that
        // of the song, so the loop stays in time.
        for (size_t i = length; i < sound.left.size(); ++i) {
            sound.left[i % length] += sound.left[i];
            sound.right[i % length] += sound.right[i];
        }
        sound.Resize(length);
    }
    return sound;
}

// Brings the loudest twentieth of a second to the wanted level, so that all sounds go together.
void Level(Stereo& sound, float decibels) {
    const size_t window = rate / 20;
    double loudest = 0, sum = 0;
    float peak = 0;
    for (size_t i = 0; i < sound.left.size(); ++i) {
        auto power = [&](size_t at) {
            return double(sound.left[at]) * sound.left[at] + double(sound.right[at]) * sound.right[at];
        };
        // A running sum over the last 2205 samples: the new one comes in, the one that drops out
        // is taken off. A sound shorter than that counts as if silence filled the rest.
        sum += power(i) - (i >= window ? power(i - window) : 0);
        loudest = std::max(loudest, sum / window / 2);
        peak = std::max({peak, std::abs(sound.left[i]), std::abs(sound.right[i])});
    }
    if (peak <= 0) return;
    // At -16 decibels the goal is 0.158. With a loudest moment of 0.1 and a peak of 0.5 the factor
    // is 1.58; with a peak of 0.8 it is held to 1.11, so that no sample passes 0.89 and overflows
    // 16 bits later.
    const float factor = std::min(std::pow(10.f, decibels / 20) / float(std::sqrt(loudest)), 0.89f / peak);
    for (auto* side : {&sound.left, &sound.right})
        for (float& each : *side) each *= factor;
}

// The limit is about 20 steps of 16 bits. It is meant for the final loudness, so Level has to come
// first.
void Trim(Stereo& sound) {
    size_t end = sound.left.size();
    while (end > 0 && std::max(std::abs(sound.left[end - 1]), std::abs(sound.right[end - 1])) < 0.0006f) --end;
    sound.Resize(end);
}

// `count` is of single samples, both channels taken together. The numbers go out as they lie in
// memory, which fits the format on little-endian machines.
void Write(const fs::path& file, const int16_t* samples, size_t count, int channels) {
    std::ostringstream out;
    auto number = [&](uint32_t value, int size) { out.write(reinterpret_cast<const char*>(&value), size); };
    const uint32_t size = uint32_t(count * 2);
    out << "RIFF", number(36 + size, 4), out << "WAVEfmt ", number(16, 4), number(1, 2), number(channels, 2);
    number(rate, 4), number(rate * channels * 2, 4), number(channels * 2, 2), number(16, 2), out << "data",
        number(size, 4);
    out.write(reinterpret_cast<const char*>(samples), size);
    WriteChanged(file, out.str());
    // Set in any case, since BakeSounds compares this time with that of the source.
    fs::last_write_time(file, fs::file_time_type::clock::now());
}

void BakeRecipe(const fs::path& from, const fs::path& to) {
    std::ifstream in(from);
    Recipe recipe;
    Stereo sound;
    try {
        recipe = ReadRecipe(in);
        sound = Render(recipe);
    } catch (const std::exception& error) {
        throw std::runtime_error(from.string() + ":" + error.what());
    }
    Level(sound, recipe.level);
    if (!recipe.loops) Trim(sound);
    // Alike on both sides is enough once.
    const int channels = sound.left == sound.right ? 1 : 2;
    std::vector<int16_t> samples;
    for (size_t i = 0; i < sound.left.size(); ++i) {
        samples.push_back(int16_t(std::lround(sound.left[i] * 32767)));
        if (channels == 2) samples.push_back(int16_t(std::lround(sound.right[i] * 32767)));
    }
    Write(to, samples.data(), samples.size(), channels);
}

void BakeRecording(const fs::path& from, const fs::path& to) {
    // Done once, at the first recording. The dummy driver needs no sound device; opening is needed
    // because Mix_LoadWAV converts to the format given here, which Write then relies on.
    static const bool open = [] {
        SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
        return Mix_OpenAudio(rate, AUDIO_S16LSB, 2, 1024) == 0;
    }();
    Mix_Chunk* recording = open ? Mix_LoadWAV(from.c_str()) : nullptr;
    if (!recording) throw std::runtime_error(from.string() + ":0: " + Mix_GetError());
    Write(to, reinterpret_cast<const int16_t*>(recording->abuf), recording->alen / 2, 2);
    Mix_FreeChunk(recording);
}

}  // namespace

void BakeSounds(const fs::path& from, const fs::path& to) {
    std::set<fs::path> made;
    for (const fs::path& file : FilesBelow(from)) {
        const std::string kind = file.extension();
        if (kind != ".txt" && kind != ".wav" && kind != ".ogg" && kind != ".mp3") continue;
        fs::path result = to / fs::relative(file, from);
        // Noted before the check for age, or results that are still fresh would be removed below.
        made.insert(result.replace_extension(".wav"));
        if (fs::exists(result) && fs::last_write_time(result) >= fs::last_write_time(file)) continue;
        if (kind == ".txt")
            BakeRecipe(file, result);
        else
            BakeRecording(file, result);
    }
    // Whatever .wav has no source goes, even one put there by hand.
    for (const fs::path& file : FilesBelow(to, ".wav"))
        if (!made.contains(file)) fs::remove(file);
}
