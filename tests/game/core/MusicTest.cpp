// What sounds, and what falls silent.
#include "game/assets/AudioManager.h"
#include "game/assets/MusicManager.h"
#include "tests/game/core/GameTest.h"

// Checks which tune the audio source plays after requests that overlap, and whether the sound
// switch outlasts its manager. The first test asks for the home tune again while it fades out for
// the map's; it must come back to full volume instead of giving way.
TEST_F(GameTest, ATuneThatWasOnItsWayOutGoesOn) {
    ASSERT_TRUE(UntilInLevel());
    MusicManager& music = *MusicManager::Instance();
    const AudioSource& source = *music.m_audioPlayer->m_source;
    const MusicManager::Track home{music.MUSIC_Home[0]}, map{music.MUSIC_World[0]};
    auto isPlayed = [&](const MusicManager::Track& track) {
        return source.clip == track.clip && source.volume == track.volume;
    };
    music.RequestTrack(home, true, 0);
    ASSERT_TRUE(Until([&] { return isPlayed(home); }));
    music.RequestTrack(map, true, 1);
    EXPECT_TRUE(Until([&] { return source.volume < home.volume / 2; }));
    music.RequestTrack(home, true, 1);
    // The test can't come true, so this just lets 120 frames pass.
    Until([] { return false; }, 120);
    EXPECT_TRUE(isPlayed(home)) << source.clip.Name() << " " << source.volume;
}

// Its buttons click before the saves are read.
TEST_F(GameTest, TheTitleIsSilentForWhoWantsNoSounds) {
    for (bool isOn : {false, true}) {
        AudioManager::Instance()->SoundToggled(isOn);
        // A second manager stands for the next start and must find the stored switch.
        EXPECT_EQ(SceneObject::Create("Next start").Add<AudioManager>().IsSoundOn, isOn);
    }
}
