/*
 * Reads sounds that are built in memory, and checks that a source keeps time and tells its end by
 * the clock alone.
 */
#include "engine/audio/Audio.h"

#include <gtest/gtest.h>

#include "engine/host/Clock.h"
#include "engine/host/Log.h"
#include "engine/scene/Scene.h"
#include "tests/engine/SceneTest.h"

namespace {

// Makes a silent 16-bit sound. The LIST chunk of three bytes is followed by one to fill it up, as
// RIFF wants for odd lengths; a reader that doesn't skip that byte misses the data.
std::string Wave(int samples, int rate = 44100, int channels = 1) {
    std::string bytes = "RIFF....WAVEfmt ";
    auto add = [&](uint32_t value, size_t size) { bytes.append(reinterpret_cast<const char*>(&value), size); };
    add(16, 4), add(1, 2), add(channels, 2), add(rate, 4), add(rate * 2, 4), add(2, 2), add(16, 2);
    bytes += "LIST";
    add(3, 4);
    bytes += "odd.data";
    add(samples * 2, 4);
    return bytes + std::string(samples * 2, '\0');
}

class AudioTest : public SceneTest {
protected:
    SceneObject& object = SceneObject::Create("Player");
    AudioSource& source = object.Add<AudioSource>();
    int ended = 0;
};

TEST_F(AudioTest, ReadsOnlyWhatItCanPlay) {
    AudioClip clip = AudioClip::Read("half", Wave(22050));
    EXPECT_TRUE(clip);
    EXPECT_FLOAT_EQ(clip.Length(), 0.5f);
    EXPECT_FALSE(AudioClip::Read("other rate", Wave(100, 8000)));
    EXPECT_FALSE(AudioClip::Read("no channels", Wave(100, 44100, 0)));
    // Thirty bytes end in the middle of the format chunk.
    EXPECT_FALSE(AudioClip::Read("cut off", Wave(100).substr(0, 30)));
    EXPECT_FALSE(AudioClip::Read("a text", "Hello"));
    EXPECT_FALSE(AudioClip::Find("missing"));
}

TEST_F(AudioTest, ReportsTheEndWithoutADevice) {
    source.OnEnd(nullptr, [this] { ++ended; });
    source.clip = AudioClip::Read("half", Wave(22050));
    // Starts after 0.3 s, and the clip takes 0.5 s: still on after seven frames, over after nine.
    // The twenty paused frames don't count.
    source.Play(0.3f);
    Frames(7);
    EXPECT_TRUE(source.IsPlaying());
    source.Pause();
    Frames(20);
    EXPECT_EQ(ended, 0);
    source.Resume();
    Frames(2);
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_EQ(ended, 1);

    // Neither a loop, nor Stop, nor switching the object off counts as an end, so the number stays
    // at 1.
    source.loop = true;
    source.Play();
    Frames(50);
    EXPECT_TRUE(source.IsPlaying());
    source.Stop();
    Frames(5);
    source.Play();
    object.SetActive(false);
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_EQ(ended, 1);
}

}  // namespace
