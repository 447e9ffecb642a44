#include "assets/settings/MasterAssetSettings.h"
#include "services/audio/AudioService.h"
#include "support/game/AssetWorld.h"

namespace Diza {

namespace {

TEST(ALateClip, PlaysWhenItArrivesUnlessItsSoundWasStoppedMeanwhile) {
    AssetWorld world;
    world.packaged.Write("resources/Settings/AudioSettings.json",
                         R"({"kind": "data", "type": "AudioSettings", "Music": {"BattleLoop": "sounds/March"}})");
    world.Ship();
    AssetRun run(world);
    ASSERT_EQ(run.Run(run.Resources().Initialize()), "");
    const auto audio = run.services.Create<AudioService>();
    audio->Init();

    const AudioClipAssetReference march("sounds/March");
    const Ptr<IAudioHandle> stopped = audio->Play2DSound(march, {.Loop = true});
    const Ptr<IAudioHandle> wanted = audio->Play2DSound(march, {.Loop = true});
    const auto sources = engine::SceneObject::Find(AudioService::RootName)->GetAll<engine::AudioSource>();
    ASSERT_EQ(sources.size(), 4u) << "a source that waits for its clip is not free";
    ASSERT_FALSE(sources[2]->IsPlaying());
    EXPECT_TRUE(stopped->IsValid());

    stopped->Invalidate();
    EXPECT_TRUE(run.Await([&] { return sources[3]->IsPlaying(); }));
    run.engine.Step(5);
    EXPECT_FALSE(sources[2]->IsPlaying());
}

}  // namespace

}  // namespace Diza
