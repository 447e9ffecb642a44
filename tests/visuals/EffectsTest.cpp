#include "base/text.h"
#include "engine/drawing/madeup/Looks.h"
#include "rules/definitions/parsers/IJsonConfigurationSource.h"
#include "support/game/VisualsStage.h"
#include "visuals/animation/AnimationExtensions.h"
#include "visuals/effects/GeoFx.h"
#include "visuals/effects/GeoFxTrigger.h"
#include "visuals/hexmap/mapMarkers.h"
#include "visuals/particles/MissileComponent.h"
#include "visuals/particles/particlePools.h"
#include "visuals/scenery/BattlefieldVisualsLoader.h"

namespace Diza {
namespace {

using engine::SceneObject;

class Effects : public VisualsStage {
protected:
    SceneObject& Place(const Vec3& position) {
        SceneObject& object = SceneObject::Make("Place");
        object.Transform().SetPosition(position);
        return object;
    }
    template <class Kind>
    Ptr<Kind> Watched(const std::string& name) {
        const auto particle = Make<Kind>(name);
        _watching.push_back(particle->OnFinish.Listen([this] { ++finished; }));
        return particle;
    }

    int finished = 0;

private:
    std::vector<Subscription> _watching;
};

TEST_F(Effects, FinishOnceAndGoAlthoughNobodyKeepsThem) {
    Watched<NormalParticle>("Generic_Hit_01_Pt")->Load(Place({1, 0, 2}), false);
    engine.Step(2);
    ASSERT_TRUE(SceneObject::Find("Particle_Generic_Hit_01_Pt"));
    EXPECT_EQ(SceneObject::Find("Particle_Generic_Hit_01_Pt")->Transform().Position(), Vec3(1, 0, 2));
    Wait(2);
    EXPECT_EQ(finished, 1);
    EXPECT_FALSE(SceneObject::Find("Particle_Generic_Hit_01_Pt"));
}

TEST_F(Effects, ThatLoopLastUntilTheOldestOfTheirNameIsReturned) {
    const auto first = Watched<NormalParticle>("Env_Fire_01"), second = Watched<NormalParticle>("Env_Fire_01");
    ParticleCollection fires;
    for (const auto& fire : {first, second}) {
        fire->Load(Place({}), true);
        fires.AddParticle(fire);
    }
    Wait(3);
    fires.ReturnParticleToPool("Unknown");
    fires.ReturnParticleToPool("Env_Fire_01");
    EXPECT_EQ(finished, 0);
    EXPECT_TRUE(!first->IsLoaded() && !first->IsUsed() && second->IsLoaded());

    ParticleSpawner pool;
    const auto used = pool.GetNormalParticle("Dust", Place({}));
    EXPECT_NE(pool.GetNormalParticle("Dust", Place({})), used);
    pool.ReleaseParticle(*used);
    EXPECT_EQ(pool.GetNormalParticle("Dust", Place({})), used);
}

TEST_F(Effects, OfMissilesArriveAlsoWhenTheTargetMovesOrEnds) {
    for (const char* name : {"Standard_Arrow_Pt", "MagicBolt"}) {
        SceneObject& target = Place({8, 0, 0});
        const int before = finished;
        Watched<MissileParticle>(name)->Load(Place({}), target);
        Wait(0.2);
        target.Transform().SetPosition({8, 0, 5});
        Wait(0.2);
        EXPECT_GT(engine::FindComponent<MissileComponent>()->Transform().Position().z, 1);
        EXPECT_EQ(finished, before);
        target.Destroy();
        Wait(2);
        EXPECT_EQ(finished, before + 1) << name;
        EXPECT_FALSE(engine::FindComponent<MissileComponent>());
    }
}

TEST_F(Effects, OfLightningJumpOnAndThoseOfALockStayUntilRemoved) {
    SceneObject& unit = Place({});
    GeoFxTrigger::SpawnLightningHitFx(unit, [this] { ++finished; });
    Wait(1);
    EXPECT_EQ(finished, 1);
    EXPECT_TRUE(unit.Children().empty());

    auto& trigger = unit.AddComponent<GeoFxTrigger>();
    trigger.FXList = {{"Lock", PrefabAssetReference("fx/HitLock")}};
    trigger.LoadFxListTemplates();
    engine.Step();
    trigger.PlayGeoFx("None");
    trigger.PlayGeoFx("Lock");
    Wait(2);
    EXPECT_EQ(unit.Children().size(), 1u);
    GeoFxTrigger::RemoveGeoFxs(unit);
    EXPECT_TRUE(unit.Children().empty());
}

TEST_F(Effects, OfTheTableCanAllBeMadeAndPlayed) {
    for (const std::string& pattern : engine::Looks::Current().Patterns(engine::LookKind::Effect))
        EXPECT_TRUE(engine::Instantiate(engine::Assets::Load<SceneObject>("fx/" + ReplaceAll(pattern, "*", "1")).Get()))
            << pattern;
    Wait(2);
}

TEST_F(Effects, CallBackAfterTheLengthOfTheirClipUnlessStopped) {
    auto& animation = engine.Add<engine::Animation>();
    const AnimationInfo grow{.Clip = engine::Assets::Load<engine::AnimationClip>("props/clips/Grow"), .Speed = 2};
    EXPECT_FLOAT_EQ(AnimationExtensions::Play(animation, grow, [this] { ++finished; }), 0.8f);
    Wait(0.7);
    EXPECT_EQ(finished, 0);
    Wait(0.2);
    EXPECT_EQ(finished, 1);

    AnimationExtensions::Play(animation, grow, [this] { ++finished; });
    AnimationExtensions::StopCallbacks(animation);
    Wait(1);
    EXPECT_EQ(finished, 1);
    AnimationExtensions::Play(animation, AnimationInfo(), [this] { ++finished; });
    EXPECT_EQ(finished, 2) << "without a clip at once";
}

TEST_F(Effects, OfTheTerrainPlayOneAtATimeUntilTheLoaderEnds) {
    struct Source final : BattleLogic::IJsonConfigurationSource {
        Text GetMap() override { return R"({"Width": 3})"; }
        Text GetSpawnData() override { return {}; }
        Text GetItemData() override { return {}; }
        Text GetTileType() override { return {}; }
        Text GetBattleConfig() override { return {}; }
        Text GetUnitTemplates() override { return {}; }
        Text GetRegiments() override { return {}; }
        Text GetArmies() override { return {}; }
        Text GetShires() override { return {}; }
    } source;
    SceneObject& map = SceneObject::Make("FinalizedContent");
    auto& props = engine.Add<PropTileSetup>("PropsMeshGrp", &map);
    auto& winter = engine.Add<TilePropData>("Winter", &props.Object());
    winter.Continent = "C01";
    winter.VisualSwapID = "winter";
    props.DefaultPropGroup = SceneObject::Make("Summer", &props.Object());
    props.ExchangedPropGroups = {winter.Object()};
    engine.Add<TerrainParticleData>("Always", &map).SetData(0.1f, 0.2f, {"Generic_Hit_01_Pt"}, 1.1f);
    engine.Add<TerrainParticleData>("Never", &map).SetData(0.1f, 0.2f, {"Dust"}, 0);

    const auto loader = Make<BattlefieldVisualsLoader>(source, services.Resolve<ITaskScheduler>());
    loader->Load("C01", "Map", "winter");
    EXPECT_TRUE(winter.Object().IsActive() && !props.DefaultPropGroup->IsActive());
    const auto plays = [] { return SceneObject::Find("Particle_Generic_Hit_01_Pt") != nullptr; };
    for (const bool wanted : {true, false, true}) engine.StepUntil([&] { return plays() == wanted; });
    EXPECT_FALSE(SceneObject::Find("Particle_Dust_root"));
    loader->Dispose();
    EXPECT_FALSE(plays());
    Wait(1.2);
    EXPECT_FALSE(SceneObject::Find("Particle_Generic_Hit_01_Pt_root"));
}

}  // namespace
}  // namespace Diza
