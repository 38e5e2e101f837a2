/*
 * Runs particle effects made from templates and counts what lives after a number of frames. Make
 * wraps the given attributes in an effect with an inactive child that has particles too, and
 * Frames, from SceneTest, moves the time on. The expected counts fit frames of a tenth of a
 * second.
 */
#include "engine/render/Particles.h"

#include <gtest/gtest.h>

#include "engine/host/Clock.h"
#include "engine/resources/Templates.h"
#include "engine/scene/Scene.h"
#include "tests/engine/SceneTest.h"

namespace {

class ParticlesTest : public SceneTest {
protected:
    SceneObject& Make(const std::string& fields) {
        Templates::AddText("<node name='Effect'><Particles " + fields +
                               "/><node name='Inner' active='false'><Particles/></node></node>",
                           "test");
        return *Templates::Make("Effect");
    }
};

TEST_F(ParticlesTest, BurstsLiveAndReportTheEndOnce) {
    SceneObject& effect = Make("burst='10' rate='20' seconds='0.5' life='0.35' emissionFactor='2'");
    EXPECT_EQ(Templates::Problems(), std::vector<std::string>{});
    Particles& particles = *effect.Get<Particles>();
    int stopped = 0;
    particles.OnStop(nullptr, [&] { ++stopped; });
    EXPECT_TRUE(particles.IsAlive());
    Frames(1);
    // The factor doubles both sources: a burst of 20, and 40 a second for 0.1 seconds, which is 4.
    EXPECT_EQ(particles.Count(), 24);
    Frames(4);
    EXPECT_FALSE(particles.IsEmitting());
    // The burst and the first 4 have outlived 0.35 seconds; the four later frames left 4 each.
    EXPECT_NEAR(particles.Count(), 16, 1);
    EXPECT_EQ(stopped, 0);
    Frames(10);
    EXPECT_FALSE(particles.IsAlive());
    EXPECT_EQ(stopped, 1);
    effect.SetActive(false);
    // Activating the object again starts the effect from the beginning, burst included.
    effect.SetActive(true);
    Frames(1);
    EXPECT_EQ(particles.Count(), 24);
}

TEST_F(ParticlesTest, StopsEmissionAndAnswersForItsChildren) {
    SceneObject& effect = Make("rate='10' loop='true' life='0.5'");
    Particles& particles = *effect.Get<Particles>();
    Frames(50);
    // 10 a second, each living for 0.5 seconds, settle at 5.
    EXPECT_NEAR(particles.Count(), 5, 1);
    particles.Pause();
    Frames(50);
    EXPECT_NEAR(particles.Count(), 5, 1);
    particles.Play();
    particles.StopEmission();
    EXPECT_TRUE(particles.IsAlive());
    // Six frames are longer than the life of 0.5 seconds, so the last ones are gone.
    Frames(6);
    EXPECT_FALSE(particles.IsAlive());
    effect.Find("Inner")->Get<Particles>()->Play();
    EXPECT_TRUE(particles.IsAlive());
    // Without the children just the effect itself is asked.
    EXPECT_FALSE(particles.IsAlive(false));
}

TEST_F(ParticlesTest, GrowWithTheirObjectAndStayBehind) {
    SceneObject& effect = Make("burst='1' life='9' speed='1' direction='0' size='0.5'");
    effect.SetLocalScale(3);
    Frames(1);
    effect.SetLocalPosition({100, 0, 0});
    Frames(10);
    const Box bounds = effect.Get<Particles>()->WorldBounds();
    // The speed grows with the object: 1 * 3 for one second is 3. The particle was born before the
    // move and stays behind, otherwise it would be near 103.
    EXPECT_NEAR(bounds.Center().x, 3, 0.01f);
    EXPECT_NEAR(bounds.Size().x, 3, 0.01f);
}

}  // namespace
