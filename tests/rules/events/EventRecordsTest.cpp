#include "rules/abilities/spells/PullOfTheGraveAbility.h"
#include "rules/definitions/AbilityDefinitions.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/events/AreaEvents.h"
#include "rules/events/AttackSkillEvents.h"
#include "rules/events/CaptureEvents.h"
#include "rules/events/ChoreographyEvents.h"
#include "rules/events/EffectEvents.h"
#include "rules/events/IlluminatingCascadeEvent.h"
#include "rules/events/MortarEvent.h"
#include "rules/events/PassiveAuraEvent.h"
#include "rules/events/TreeEvents.h"
#include "rules/events/TurnEvents.h"
#include "rules/events/UnitEvents.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {
namespace {

using testing::ElementsAre;

class EventRecords : public testing::Test, public SmallBattle {
protected:
    Ptr<UnitAttackedEvent> Attack(BaseUnit& attacker, BaseUnit& defender) {
        return Make<UnitAttackedEvent>(attacker, defender, 5, DamageType::Physical, false, 0);
    }
    Ptr<UnitMovedEvent> Move(BaseUnit& unit) {
        return Make<UnitMovedEvent>(unit, unit.CurrentTile(), At(6, 6), board, MoveFlags::Teleport);
    }
    Ptr<DamageReceivedEvent> Hurt(BaseUnit& unit) {
        return Make<DamageReceivedEvent>(DamageReceivedEventType::Corrupt, unit, 5, false, DamagePartList());
    }
    template <class... E>
    static Ptr<SequenceEvent> Batch(Ptr<E>... events) {
        const auto batch = Make<SequenceEvent>();
        batch->Events = {events...};
        return batch;
    }

    SimpleRanged& a = Unit(first, 3, 3);
    SimpleRanged& b = Unit(second, 3, 4);
    SimpleRanged& c = Unit(second, 5, 5);
};

TEST_F(EventRecords, AttacksKnowWhatTheirDamageIsMadeOf) {
    const auto part = [](DamagePartType type, int amount) {
        return DamagePart::Exact(type, amount, DamagePartApplyType::NotApply);
    };
    const auto attack = Attack(a, b);
    EXPECT_EQ(attack->FinalDamage(), 0);
    EXPECT_FALSE(attack->Critical());
    attack->DamageParts = {part(DamagePartType::Base, 40), part(DamagePartType::Critical, 12)};
    EXPECT_EQ(attack->FinalDamage(), 40);
    EXPECT_EQ(attack->CritDamage(), 12);
    EXPECT_TRUE(attack->Critical());
    EXPECT_FALSE(attack->IsLightning());
    attack->DamageParts.push_back(part(DamagePartType::Final, 55));
    EXPECT_EQ(attack->FinalDamage(), 55);

    for (const auto type : {DamageReceivedEventType::RainOfFire, DamageReceivedEventType::UnholyRift}) {
        const int animation = DamageReceivedEventTypeExtensions::ToAnimationID(type);
        EXPECT_LT(animation, 0);
        EXPECT_EQ(DamageReceivedEventTypeExtensions::FromAnimationID(animation), type);
    }
}

TEST_F(EventRecords, MovesThatNobodyWalksGoStraightToTheirEnd) {
    auto& near = Unit(first, 0, 0, 1, 1);  // its search for a way keeps no trail
    auto& wings = Unit(first, 1, 0);
    wings.SetMovementType(MovementType::Flying);
    const auto path = [&](BaseUnit& unit, ITile& to, MoveFlags flags = MoveFlags::Normal) {
        return UnitMovedEvent(unit, unit.CurrentTile(), to, board, flags).Path;
    };
    EXPECT_THAT(path(near, At(0, 1)), ElementsAre(&At(0, 0), &At(0, 1)));
    EXPECT_THAT(path(near, At(0, 5)), ElementsAre(&At(0, 0), &At(0, 5)));  // the unit was pushed
    EXPECT_THAT(path(wings, At(1, 3)), ElementsAre(&At(1, 0), &At(1, 3)));
    EXPECT_THAT(path(a, At(3, 6), MoveFlags::Teleport), ElementsAre(&At(3, 3), &At(3, 6)));
}

TEST_F(EventRecords, ATurnSortsOutEffectsAndExplosions) {
    const auto boom = Make<ExplodeEvent>(a, Batch());
    const auto heal = Make<HealEffectEvent>(b, 1, 0);
    const auto hurt = Hurt(b);
    const TurnChangedEvent turn(first, Batch(heal, boom, Attack(a, b), hurt));
    EXPECT_THAT(turn.Effects, ElementsAre(heal, hurt));
    EXPECT_THAT(turn.Explosions, ElementsAre(boom));
}

TEST_F(EventRecords, AbilitiesPickWhatTheyAreAboutOutOfTheirBatch) {
    const auto one = Attack(a, b), two = Attack(a, c), back = Attack(c, a);
    const auto away = Move(b), closer = Move(a);
    const auto hurt = Hurt(b), hurtMore = Hurt(b);
    const auto heal = Make<HealEffectEvent>(a, 1, 0), healMore = Make<HealEffectEvent>(a, 2, 0);
    const auto tree = Make<UnitAddedEvent>(b, At(3, 4), nullptr), creature = Make<UnitAddedEvent>(c, At(5, 5), nullptr);
    const auto lightning = Make<ChainLightingEvent>(a, std::vector<ChainLightingEvent::Wave>());
    const auto batch = Batch(one, away, tree, heal, two, hurt, lightning, closer, back, creature, hurtMore, healMore);

    const UnitSpawnedEvent spawned(a, batch);
    EXPECT_EQ(spawned.UnitAddedEvent, creature);
    EXPECT_EQ(spawned.UnitAttackedEvent, back);
    EXPECT_FALSE(spawned.CollectItemEvent);

    EXPECT_EQ(TreeOfHealingEvent(a, batch).UnitAddedEvent, creature);
    EXPECT_THAT(TreeHealedEvent(a, batch).Heals, ElementsAre(heal, healMore));
    EXPECT_THAT(TreeCorruptedEvent(a, batch).Corruptions, ElementsAre(hurt, hurtMore));

    const ImpaleEvent impaled(a, batch);
    EXPECT_EQ(impaled.Attack, one);
    EXPECT_EQ(impaled.LightingAttack, lightning);

    const LanceDancedEvent danced(a, batch);
    EXPECT_EQ(danced.Attack, two);
    EXPECT_EQ(danced.Defender, &c);
    EXPECT_EQ(danced.AttackerMove, closer);
    EXPECT_EQ(danced.DefenderMove, away);

    const CripplingShotEvent crippled(a, batch);
    EXPECT_EQ(crippled.Attack, two);
    EXPECT_EQ(crippled.Defender, &c);
    EXPECT_FALSE(CripplingShotEvent(b, batch).Defender);

    const DevourEvent devoured(a, batch);
    EXPECT_EQ(devoured.AttackEvent, back);
    EXPECT_EQ(devoured.HealEvent, healMore);
    EXPECT_THAT(SlamEvent(a, batch).Attacks, ElementsAre(one, two, back));
    EXPECT_THAT(RainOfFireEvent(a, batch).FireEffects, ElementsAre(heal, hurt, hurtMore, healMore));

    const auto grave = Make<IPullOfTheGraveDefinition>();
    grave->Type = AbilityTypes::PullOfTheGrave;
    const PullOfTheGraveEvent pulled(grave, a, At(3, 4), b, batch);
    EXPECT_EQ(pulled.AbilityTypes, AbilityTypes::PullOfTheGrave);
    EXPECT_EQ(pulled.UnitMoveEvent, away);
    EXPECT_EQ(pulled.DamageReceivedEvent, hurt);
    EXPECT_EQ(UnholyRiftEvent(a, batch, {}).UnitAddedEvent, tree);
}

TEST_F(EventRecords, AMortarHitsTheUnitOnItsTargetFirst) {
    const auto miss = Make<AttackedEmptyTileEvent>(a, At(1, 1));
    const auto fragment = Attack(a, c), main = Attack(a, b);
    const MortarEvent shot(a, *b.CurrentTile(), Batch(miss, fragment, Hurt(c), main), false);
    ASSERT_THAT(shot.Hits, testing::SizeIs(3));
    EXPECT_EQ(shot.Hits[0].HitUnit, main);
    EXPECT_EQ(shot.Hits[1].Target, &At(1, 1));
    EXPECT_FALSE(shot.Hits[1].HitUnit);
    EXPECT_EQ(shot.Hits[2].Target, c.CurrentTile());

    const MortarEvent missed(a, At(1, 1), Batch(fragment, miss), false);
    EXPECT_EQ(missed.Hits[0].HitUnit, fragment);
}

}  // namespace
}  // namespace BattleLogic
