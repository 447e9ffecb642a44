#include "assets/settings/CharacterSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "model/items/IEquipmentService.h"
#include "rules/definitions/IBattleDefinition.h"
#include "rules/definitions/IUnitViewDefinition.h"
#include "services/audio/UnitSounds.h"
#include "support/game/VisualsStage.h"
#include "visuals/characters/Regiment3DCreationService.h"
#include "visuals/props/MortarAnimationCtrl.h"
#include "visuals/props/TreeAnimationCtrl.h"

namespace Diza {
namespace {

using BattleLogic::SpecieTypes;
using BattleLogic::UnitTypes;

/// Records the animation events that a battle waits for.
class ClipListener final : public engine::Component {
public:
    void OnHitEvent() { SteppedEngine::Record("blow"); }
    void OnSpawnMissileParticleEvent() { SteppedEngine::Record("missile"); }
    void OnInteractAnimationEndEvent() { End("Interact"); }
    void OnBlockAnimationEndEvent() { SteppedEngine::Record("blocked"); }
    void OnHitAnimationEndEvent() { End(Get<engine::Animator>()->Bool("Die") ? "Die" : "Hit"); }

    ACTIONS(OnHitEvent, OnSpawnMissileParticleEvent, OnInteractAnimationEndEvent, OnBlockAnimationEndEvent,
            OnHitAnimationEndEvent)

    int repeats = 0;  // the number of times that an animation is requested again as soon as it ends

private:
    void End(const std::string& flag) {
        SteppedEngine::Record(flag + " ends");
        Get<engine::Animator>()->SetBool(flag, repeats-- > 0);
    }
};

class RegimentModels : public VisualsStage {
protected:
    Ptr<CharacterModelContainer> Build(SpecieTypes species, UnitTypes type, int head, const char* side = "user") {
        Ptr<CharacterModelContainer> built;
        const BattleLogic::IUnitViewDefinition view{.Type = type,
                                                    .UnitSide = side,
                                                    .Specie = species,
                                                    .HeadId = head,
                                                    .ArmorId = 1,
                                                    .WeaponCategoryId = "Sword",
                                                    .WeaponId = 2};
        service->CreateBattleModel(view, [&](const auto& container) { built = container; });
        engine.StepUntil([&] { return static_cast<bool>(built); });
        return built;
    }
    template <class Controller>
    Controller& BuildProp(BattleLogic::EnvironmentUnitTypes type) {
        Ptr<CharacterModelContainer> built;
        service->CreateEnvironmentModel({.Type = type}, [&](const auto& container) { built = container; });
        engine.StepUntil([&] { return static_cast<bool>(built); });
        built->Model->SetActive(true);
        engine.Step();
        return *Ref(built->Model->Get<Controller>());
    }
    /// Activates the model without its sounds, and returns a listener for its events.
    ClipListener& Field(const Ptr<CharacterModelContainer>& container) {
        container->Model->Get<UnitSounds>()->Destroy();
        container->Model->SetActive(true);
        engine.Step();
        return container->Model->AddComponent<ClipListener>();
    }
    CharacterSettings& Characters() { return *services.Resolve<MasterAssetSettings>().CharacterSettings; }

    Ptr<Regiment3DCreationService> service = services.Create<Regiment3DCreationService>();
};

const engine::Mesh* TorsoOf(const Ptr<CharacterModelContainer>& container) {
    return container->Model->Child("Scale/Size/Body/Rider/Torso")->Get<engine::SkinnedMeshRenderer>()->SharedMesh();
}

TEST_F(RegimentModels, AreAssembledFromTheirArtCodes) {
    const auto guard = Build(SpecieTypes::Human, UnitTypes::Guardian, 1);
    EXPECT_EQ(guard->UnitId, "S01_C01_H01_A01");
    EXPECT_FALSE(guard->Model->IsActive());
    EXPECT_EQ(guard->Model->Parent(), guard->Holder.Get());
    EXPECT_EQ(guard->Weapon->Parent()->Name(), "RightHand");
    EXPECT_TRUE(guard->Animator->HasParameter("InterruptHit"));
    EXPECT_NE(TorsoOf(guard)->colors, TorsoOf(Build(SpecieTypes::Human, UnitTypes::Guardian, 1, "npc"))->colors);
    EXPECT_FALSE(Build(SpecieTypes::Orc, UnitTypes::Guardian, 1)->Weapon) << "only humans are handed one";

    const auto jackal = Build(SpecieTypes::Human, UnitTypes::Archer, 7);
    EXPECT_EQ(jackal->Weapon->Parent()->Name(), "RightHand");
    EXPECT_TRUE(jackal->Model->Child("Scale/Size/Body/Rider/Torso/LeftArm/LeftHand/LeftWeapon(Clone)"));

    const Ref<engine::SceneObject> old = guard->Weapon;
    service->AttachWeaponToUnit(guard, CoreGame::UnitType::Battle, "Sword_05");
    engine.Step();
    EXPECT_TRUE(!old && guard->Weapon);
    EXPECT_TRUE(reports.lines.empty());
}

TEST_F(RegimentModels, RaiseTheEventsThatABattleWaitsFor) {
    struct Case {
        UnitTypes type;
        const char* flag;
        float interaction;
        const char* events;
    };
    for (const Case& one : {Case{UnitTypes::Guardian, "Interact", 0, "blow, Interact ends"},
                            {UnitTypes::Cavalry, "Interact", 0, "blow, Interact ends"},
                            {UnitTypes::Archer, "Interact", 1, "missile, Interact ends"},
                            {UnitTypes::Mage, "Interact", 0, "missile, Interact ends"},
                            {UnitTypes::Mage, "Interact", 2, "blow, Interact ends"},
                            {UnitTypes::Pike, "Hit", 0, "blocked, Hit ends"},
                            {UnitTypes::Boss, "Die", 0, "blocked, Die ends"}}) {
        const auto unit = Build(SpecieTypes::Human, one.type, 1);
        Field(unit);
        unit->Animator->SetFloat("InteractionType", one.interaction);
        unit->Animator->SetBool(one.flag, true);
        Wait(2);
        EXPECT_EQ(engine.Recorded(), one.events) << NameOf(one.type);
        EXPECT_TRUE(
            unit->Animator->GetCurrentAnimatorStateInfo(0).IsName(one.type == UnitTypes::Boss ? "Die" : "Idle"));
    }
}

TEST_F(RegimentModels, LoseNoEventWhenOneMoveFollowsOnAnother) {
    const auto unit = Build(SpecieTypes::Orc, UnitTypes::Guardian, 1);
    ClipListener& listener = Field(unit);
    listener.repeats = 1;
    unit->Animator->SetBool("Hit", true);
    Wait(2);
    EXPECT_EQ(engine.Recorded(), "blocked, Hit ends, blocked, Hit ends");

    unit->Animator->SetBool("Walk", true);
    Wait(0.2);
    unit->Animator->SetBool("Interact", true);
    Wait(0.2);
    unit->Animator->SetBool("Die", true);
    Wait(3);
    EXPECT_EQ(engine.Recorded(), "blow, Interact ends, blocked, Die ends");
}

TEST_F(RegimentModels, OfTheBarracksCheerAndComeToRest) {
    Ptr<CharacterModelContainer> unit;
    service->CreateModelWithWeapon("S01_C05_H03_A04", CoreGame::UnitType::Barracks, "Staff_04",
                                   [&](const auto& built) { unit = built; });
    Field(unit);
    unit->Animator->SetTrigger("Barracks_Cheer");
    for (const char* state : {"Cheer", "Idle"}) {
        unit->Animator->SetInt("IdleVariation", 0);  // the variation may have been chosen at random
        Wait(0.7);
        EXPECT_TRUE(unit->Animator->GetCurrentAnimatorStateInfo(0).IsName(state)) << state;
    }
}

TEST_F(RegimentModels, AreReportedAndStillDeliveredWhenAPieceIsMissing) {
    Characters().WeaponEntries.clear();
    const auto unarmed = Build(SpecieTypes::Human, UnitTypes::Pike, 1);
    EXPECT_TRUE(unarmed->Model && !unarmed->Weapon);

    Characters().CharacterEntries = {{.Name = "S01_C06_H01_A01"}};
    EXPECT_FALSE(Build(SpecieTypes::Human, UnitTypes::Pike, 1)->Model);
    ASSERT_EQ(reports.lines.size(), 2u);
    EXPECT_TRUE(reports.lines[0].ends_with("for weapon Sword_02 in list"));
    EXPECT_EQ(reports.lines[1], "[Regiment3dFactory] Could not load asset with id  ");
}

TEST_F(RegimentModels, OfMortarsAimShootAndTellTheImpact) {
    AddCamera().Load();
    auto& mortar = BuildProp<MortarAnimationCtrl>(BattleLogic::EnvironmentUnitTypes::Mortar);
    engine::SceneObject& target = engine::SceneObject::Make("Target");
    target.Transform().SetPosition({4, 1, 0});
    int impacts = 0;
    mortar.Fire(target, [&] { ++impacts; });
    engine.StepUntil([&] { return impacts > 0; });
    EXPECT_EQ(mortar.RotationAnchor->Transform().Rotation(), Quat::Euler(0, 90, 0));
    EXPECT_EQ(engine::FindComponent<CanonBall>()->Transform().Position(), Vec3(4, 1, 0));
    Wait(3);
    EXPECT_EQ(impacts, 1);
    EXPECT_FALSE(engine::FindComponent<CanonBall>());
}

TEST_F(RegimentModels, OfPropsTellTheirDeathAndLeaveNothingBehind) {
    using Type = BattleLogic::EnvironmentUnitTypes;
    const size_t roots = engine::Scenes::Active().Roots().size();
    for (const Type type : {Type::Barrel, Type::Mortar, Type::Tree}) {
        const Ref<AnimationCtrl> prop = BuildProp<AnimationCtrl>(type);
        prop->Spawn(nullptr);
        prop->ReceiveHit();
        prop->Die([&] { prop->Object().Root().Destroy(); });
        Wait(0.55);
        EXPECT_FALSE(prop) << NameOf(type);
        EXPECT_EQ(engine::Scenes::Active().Roots().size(), roots + 1) << "the remains outlast the unit";
        Wait(2);
        EXPECT_EQ(engine::Scenes::Active().Roots().size(), roots);
    }
}

}  // namespace
}  // namespace Diza
