/*
 * Sends 3D battle units through attacks, hits, damage and removal, and checks which callbacks come
 * back and how often. AddUnit puts a unit together from a built model, while Note and Strike turn
 * callbacks into words in the engine's record. A test then lets time pass, or deliberately
 * doesn't, and compares that record. Reading the record also empties it, so a comparison covers
 * only what came since the last one.
 */
#include "battle/view/units/Unit3dView.h"
#include "battle/view/units/UnitView.h"
#include "battle/view/units/unitStates.h"
#include "services/audio/UnitSounds.h"
#include "support/game/VisualsStage.h"
#include "visuals/characters/Regiment3DCreationService.h"

namespace Diza {
namespace {

using BattleLogic::UnitTypes;

class UnitAnimationTest : public VisualsStage {
protected:
    Ptr<UnitView> AddUnit(UnitTypes type, float x) {
        const BattleLogic::IUnitViewDefinition look{
            .Type = type, .Specie = BattleLogic::SpecieTypes::Human, .HeadId = 1, .ArmorId = 1, .WeaponId = 1};
        // Filled by the callback, which holds it by reference: the wait below must succeed before
        // it is dereferenced or goes out of scope.
        Ptr<CharacterModelContainer> built;
        _models->CreateBattleModel(look, [&](const auto& container) { built = container; });
        Await([&] { return static_cast<bool>(built); });

        engine::SceneObject &model = *built->Model, &holder = engine::SceneObject::Make("Holder");
        holder.Transform().SetPosition({x, 0, 0});
        model.SetParent(&holder, engine::Keep::Local);
        model.Get<UnitSounds>()->Destroy();
        model.SetActive(true);
        const auto view = Make<Unit3dView>(*built);
        view->SetParticlePivots(model.Get<CharacterParticlesPivots>());
        view->InitStates(model.AddComponent<NewMoveState>(), model.AddComponent<NewIdleState>(),
                         model.AddComponent<NewAttackState>(), model.AddComponent<NewGetHitState>());
        return Make<UnitView>(nullptr, view, nullptr, holder);
    }
    static Callback Note(std::string what) {
        // Holds its own copy of the word, since the callback may run long after the caller's
        // string is gone.
        return [what] { SteppedEngine::Record(what); };
    }
    static void Strike(UnitView& attacker, UnitView& defender, const std::string& name) {
        // The name is a suffix that tells overlapping blows apart: "1" gives "hit1" and "end1".
        attacker.StartAttacking(
            defender, Note("end" + name), [name](auto*) { SteppedEngine::Record("hit" + name); }, false, false, 0,
            nullptr);
    }

private:
    Ptr<Regiment3DCreationService> _models = services.Create<Regiment3DCreationService>();
};

TEST_F(UnitAnimationTest, BlowsAndMissilesThatOverlapAreEachReportedOnce) {
    const auto defender = AddUnit(UnitTypes::Guardian, 3);
    for (const UnitTypes type : {UnitTypes::Pike, UnitTypes::Archer, UnitTypes::Mage}) {
        const auto attacker = AddUnit(type, 0);
        Strike(*attacker, *defender, "1");
        // Begins while the first blow is still under way, as no time has passed in between.
        Strike(*attacker, *defender, "2");
        EXPECT_EQ(engine.Recorded(), "");
        Wait(5);
        // The added comma gives the last word the same form as the others, so splitting at spaces
        // yields four equal-looking pieces. Their order is left open, but a callback that came
        // twice would be a fifth piece and fail.
        EXPECT_THAT(Split(engine.Recorded() + ",", ' '),
                    testing::UnorderedElementsAre("hit1,", "end1,", "hit2,", "end2,"));
    }
}

TEST_F(UnitAnimationTest, EachReactionLetsTheQueueGoOnOnce) {
    const auto unit = AddUnit(UnitTypes::Guardian, 0);
    unit->GetHit(nullptr, false, Note("chained"), nullptr, true);
    Wait(2);
    EXPECT_EQ(engine.Recorded(), "chained");

    unit->GetEffectDamage(false, Note("free1"), Note("over1"));
    // Asked for while the damage is still being shown, yet both notes of the first reaction must
    // come before those of the second.
    unit->GetHit(nullptr, true, Note("free2"), Note("over2"), false);
    Wait(4);
    EXPECT_EQ(engine.Recorded(), "free1, over1, free2, over2");

    unit->GetHit(nullptr, false, Note("fallen"), nullptr, false);
    Wait(0.1);
    EXPECT_EQ(engine.Recorded(), "fallen");
}

TEST_F(UnitAnimationTest, AModelThatCannotPlayNeverHoldsUpTheQueue) {
    const auto stiff = AddUnit(UnitTypes::Guardian, 0), removed = AddUnit(UnitTypes::Guardian, 1);
    // Without its animator nothing can tell when a blow lands, so the callbacks must come without
    // any Wait.
    stiff->GetController<engine::Animator>()->Destroy();
    Strike(*stiff, *removed, "");
    stiff->GetHit(nullptr, false, Note("free"), Note("over"), false);
    EXPECT_EQ(engine.Recorded(), "hit, end, over, free");

    Strike(*removed, *stiff, "1");
    removed->GetHit(nullptr, false, Note("free"), nullptr, false);
    // Blow and hit are still open here. The record is read only at the end: it shows that they
    // were answered once and before the later calls, not at which moment.
    removed->Destroy();
    Strike(*removed, *stiff, "2");
    removed->StartMoving({}, Note("moved"), nullptr);
    EXPECT_EQ(engine.Recorded(), "hit1, end1, free, hit2, end2, moved");
}

}  // namespace
}  // namespace Diza
