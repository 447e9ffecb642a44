#include "battle/runner/logging/TrackingLogger.h"
#include "battle/runner/players.h"
#include "battle/view/handlers/loggedEvents.h"
#include "services/developer/FPSWatcher.h"
#include "support/SteppedEngine.h"
#include "support/rules/SmallBattle.h"
#include <gtest/gtest.h>

namespace Diza {
namespace {

using namespace BattleLogic;

TEST(EventTracking, CountsWhatThePlayersOwnUnitsDo) {
    SteppedEngine engine;
    SmallBattle battle;
    BaseUnit& own = battle.Unit(battle.objects.Make<Human>(), 1, 1);
    BaseUnit& foe = battle.Unit(battle.second, 1, 2);
    const auto attack = [](BaseUnit& attacker, BaseUnit& defender, int classBonus) {
        const auto event = Make<UnitAttackedEvent>(attacker, defender, 10, DamageType::Physical, false, 0);
        event->DamageParts.push_back(
            DamagePart::Exact(DamagePartType::Class, classBonus, DamagePartApplyType::AdditiveAmount));
        return event;
    };
    const auto batch = Make<SequenceEvent>();
    batch->Events = {attack(own, foe, 3)};

    struct Case {
        const char* name;
        Ptr<IGameStateEvent> event;
        std::array<int, 4> counts;  // attacks, attacks with class advantage, attacks by abilities, turns
    };
    const Case cases[] = {
        {"a blow with class advantage", attack(own, foe, 3), {1, 1, 0, 0}},
        {"an advantage of 0", attack(own, foe, 0), {1, 0, 0, 0}},
        {"the enemy's blow", attack(foe, own, 3), {}},
        {"a nova", Make<NovaEvent>(own, batch), {1, 0, 1, 0}},
        {"the enemy's nova", Make<NovaEvent>(foe, batch), {}},
        {"retribution", Make<RetributionEvent>(own, batch), {1, 0, 2, 0}},
        {"rain of fire", Make<RainOfFireEvent>(own, batch), {1, 0, 2, 0}},
        {"a lance dance, as a push", Make<LanceDancedEvent>(own, batch), {1, 0, 1, 0}},
        {"a push without a plain blow", Make<PushedBackEvent>(own, Make<SequenceEvent>()), {0, 0, 1, 0}},
        {"a turn, but nothing inside it", Make<TurnChangedEvent>(battle.second, batch), {0, 0, 0, 1}},
    };
    for (const Case& one : cases) {
        TrackingLogger logger(nullptr, engine.Add<FPSWatcher>());
        logger.Visit(one.event);
        const BattleResultsTrackingInfo& info = logger.TrackingInfo();
        EXPECT_EQ((std::array{info.humanAttacks, info.decimateAttacks, info.abilityAttacks, info.turnsPlayed}),
                  one.counts)
            << one.name;
    }
}

}  // namespace
}  // namespace Diza
