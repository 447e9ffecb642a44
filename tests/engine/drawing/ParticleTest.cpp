/*
 * Runs particle systems through frames of chosen length and checks how many particles are born,
 * how they look and when a system rests. Each test has an engine of its own from the fixture. Add
 * builds a system from JSON and switches it on, and engine.Step then moves time on by a number of
 * frames and, where given, their length in seconds.
 */
#include "engine/animation/Motion.h"
#include "engine/content/ContentReader.h"
#include "engine/drawing/ParticleSystem.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

struct ParticleTest : testing::Test {
    SteppedEngine engine;

    /// Adds a particle system whose fields are read from JSON, as in content.
    ParticleSystem& Add(std::string fields, SceneObject* parent = nullptr) {
        SceneObject& object = SceneObject::Make("Effect", parent);
        // The object stays inactive until its fields are read, because a system may start and send
        // out its burst as soon as it is active. Otherwise it would start with default values.
        object.SetActive(false);
        auto& system = object.AddComponent<ParticleSystem>();
        const JsonDocument json(std::move(fields));
        ContentReader().ReadFields(json.Root(), Class::Of<ParticleSystem>(), &system, {});
        object.SetActive(true);
        return system;
    }
};

}  // namespace

TEST_F(ParticleTest, AsManyAreBornInLongFramesAsInShortOnes) {
    auto& slow = Add(R"({"rate": 10, "lifetime": 9, "spread": 0})");
    // 5 frames of 0.25 s are 1.25 s, which at 10 a second gives 12.5, so 12 whole particles. A
    // lifetime of 9 s keeps any from dying before the count.
    engine.Step(5, 0.25);
    EXPECT_EQ(slow.Count(), 12);
    auto& fast = Add(R"({"rate": 10, "lifetime": 9, "spread": 0})");
    engine.Step(125, 0.01);
    // 125 frames of 0.01 s make the same 1.25 s, but the rounding of many small sums may shift the
    // count by one.
    EXPECT_NEAR(fast.Count(), 12, 1);

    // The burst of 3 and 0.5 s at 10 a second would make 8, so the maximum of 6 is what limits the
    // count.
    auto& once = Add(R"({"rate": 10, "lifetime": 9, "duration": 0.5, "loop": false, "burst": 3, "maximum": 6})");
    EXPECT_EQ(once.Count(), 3) << "at once";
    engine.Step(4, 0.25);
    EXPECT_FALSE(once.IsEmitting());
    EXPECT_EQ(once.Count(), 6);
}

TEST_F(ParticleTest, ContentCannotAskForMoreThanMemoryHolds) {
    // One case asks for too many at once, the other for a rate whose product with the frame time
    // is far beyond any integer. Both end at 20,000, although the content's own maximum is higher.
    for (const std::string asked : {R"("rate": 0, "burst": 2000000000)", R"("rate": 1e30)"}) {
        auto& system = Add(R"({"maximum": 2000000000, "lifetime": 9, "duration": 0.1, )" + asked + "}");
        engine.Step(3, 0.25);
        EXPECT_EQ(system.Count(), 20'000) << asked;
        system.Object().Destroy();
    }
}

TEST_F(ParticleTest, WhatIsWrittenIntoALiveParticleStays) {
    auto& system = Add(R"({"rate": 0, "burst": 1, "speed": 0, "lifetime": 2, "spread": 0, "startSize": 1, "endSize": 0,
        "shape": "Point", "gradient": {"colors": [[0, "#FFFFFF"], [1, "#000000"]], "alphas": [[0, 1]]}})");
    // The changed particles take effect through SetParticles below.
    auto particles = system.Particles();
    ASSERT_EQ(particles.size(), 1u);
    particles[0].position = {3, 0, 0};
    particles[0].color = Color(1, 0, 0);
    particles[0].size = 4;
    system.SetParticles(particles);
    // One second is half of the lifetime of 2 s. The gradient is then at 0.5, which leaves 0.5 of
    // the red, and the size factor has gone from 1 to 0.5, which makes 4 into 2.
    engine.Step(4, 0.25);
    const Particle& now = system.Particles()[0];
    EXPECT_EQ(now.position, Vec3(3, 0, 0));
    EXPECT_NEAR(system.ColorOf(now).r, 0.5, 1e-3) << "the colours over its life come on top of its own";
    EXPECT_FLOAT_EQ(system.ColorOf(now).g, 0);
    EXPECT_NEAR(system.SizeOf(now), 2, 1e-3);
}

TEST_F(ParticleTest, OnesOfTheWorldStayWhereTheyWereBorn) {
    const std::string fields = R"({"rate": 0, "burst": 1, "speed": 0, "lifetime": 2, "shape": "Point", "inWorld": )";
    auto& world = Add(fields + "true}");
    auto& local = Add(fields + "false}");
    // Both bursts were born at the origin inside Add, so this moves the objects after the birth.
    for (ParticleSystem* system : {&world, &local}) system->Transform().SetPosition({5, 0, 0});
    engine.Step();
    // A particle of the world keeps world coordinates, while a local one is stored relative to its
    // object. Both read zero, and just the bounds below tell them apart.
    EXPECT_EQ(world.Particles()[0].position, Vec3());
    EXPECT_EQ(local.Particles()[0].position, Vec3()) << "and so it has moved with its object";
    EXPECT_NEAR(local.ParticleRenderer().Bounds().center.x, 5, 1e-3);
}

TEST_F(ParticleTest, InactiveOnesStayAsTheyAreAndThoseAtRestCostNothing) {
    auto& system = Add(R"({"playOnStart": false, "duration": 0.2, "loop": false, "lifetime": 0.2})");
    // Motion counts what has to be updated in each frame, so a count of zero shows that a resting
    // system takes no part.
    const Motion& motion = engine.Player().Part<Motion>();
    engine.Step();
    EXPECT_EQ(motion.Count(), 0u);
    system.Object().SetActive(false);
    system.Play();
    EXPECT_FALSE(system.IsPlaying()) << "it would never end";
    system.Object().SetActive(true);
    system.Play();
    EXPECT_EQ(motion.Count(), 1u);
    // The frames must outlast 0.4 s: 0.2 s of emitting and then 0.2 s until the last particle
    // dies.
    engine.Step(30);
    EXPECT_FALSE(system.IsPlaying());
    EXPECT_EQ(motion.Count(), 0u);
}
