#include "battle/view/handlers/loggedEvents.h"
#include "battle/runner/logging/BattleTessanConsoleLogger.h"
#include "battle/runner/logging/TrackingLogger.h"
#include "battle/runner/players.h"
#include "foundation/logging/DebugLog.h"
#include "rules/logic/units/BaseUnit.h"

namespace Diza::LoggedEvents {

namespace {

template <class T>
std::string TextOf(Link<T> thing) {
    return thing ? thing->ToString() : "";
}

std::string TextOf(Link<BaseDizaPlayer> player) {
    const BaseDizaPlayer& kind = *player;
    return base::ReadableName(typeid(kind).name());
}

bool IsHumans(Link<BaseUnit> unit) { return unit->Owner() && unit->Owner()->IsHumanPlayer(); }

void TrackAbility(Link<BaseUnit> caster, int abilityAttacks, TrackingLogger& logger) {
    if (!IsHumans(caster)) return;
    logger.IncreaseHumanAttacks();
    for (int i = 0; i < abilityAttacks; ++i) logger.IncreaseAbilityAttack();
}

}  // namespace

void Log(const TurnChangedEvent& event, BattleTessanConsoleLogger& logger) {
    DebugLog::Info("TurnChangedEvent: Next player is: {0}", TextOf(event.Player));
    DebugLog::Info("Subevents: {");
    for (const Ptr<EffectEvent>& effect : event.Effects) logger.Visit(effect);
    DebugLog::Info("}");
}

void Log(const GameEndedEvent& event, BattleTessanConsoleLogger&) {
    DebugLog::Info("Game Ended: Winner is: {0}", TextOf(event.Winner));
}

void Log(const UnitMovedEvent& event, BattleTessanConsoleLogger&) {
    DebugLog::Info("UnitMovedEvent: {0} moved from {1} to {2}", TextOf(event.Unit), TextOf(event.Source),
                   TextOf(event.Destination));
}

void Log(const UnitAttackedEvent& event, BattleTessanConsoleLogger&) {
    const DamageSystem& defender = event.Defender->DamageSystem();
    DebugLog::Info("Unit {0} attacked {1} and dealt {2} damage (capped={10}), critical={3}, defender died={4}, "
                   "Attacker.Attack={5}, Defender.Def={6}, Defender.Res={7}. MaxEff={8}, MinEff={9}",
                   TextOf(event.Attacker), TextOf(event.Defender), event.Damage, event.Critical(), event.DefenderDied,
                   event.Attacker->DamageSystem().UnitStats()->Attack(), defender.UnitStats()->Defense(),
                   defender.UnitStats()->Resist(), defender.MaxMultiplier, defender.MinMultiplier,
                   event.CappedDamage());
}

void Log(const DamageReceivedEvent& event, BattleTessanConsoleLogger&) {
    DebugLog::Info("DamageReceivedEvent deals {0} damage to {1}, died={2}", event.Damage, TextOf(event.Defender),
                   event.DefenderDied);
}

void Log(const HealEffectEvent& event, BattleTessanConsoleLogger&) {
    DebugLog::Info("VillageEffectHealedEvent recovered {0} HP = +{1} Soldiers.", event.Hitpoints, event.Soldiers);
}

void Log(const ExplodeEvent& event, BattleTessanConsoleLogger&) {
    DebugLog::Info("ExplodeEvent{0}", TextOf(event.Attacker));
}

void Log(const PushedBackEvent& event, BattleTessanConsoleLogger&) {
    DebugLog::Info("PushedBackEvent: Unit {0} pushed back {1} and did {2} damage (capped: {3})", TextOf(event.Attacker),
                   TextOf(event.Defender), event.Attack ? event.Attack->Damage : 0,
                   event.Attack ? event.Attack->CappedDamage() : 0);
}

void Track(const TurnChangedEvent&, TrackingLogger& logger) { logger.IncreaseTurnsPlayed(); }

void Track(const UnitAttackedEvent& event, TrackingLogger& logger) {
    logger.VerifyAttack(event.Attacker->Owner(), event.Defender->Owner(), event.DefenderDied);
    if (IsHumans(event.Attacker) && event.GetDamageByType(DamagePartType::Class) > 0) logger.IncreaseDecimateAttacks();
}

void Track(const PushedBackEvent& event, TrackingLogger& logger) {
    // The attack is null if it has triggered a chain lightning.
    if (event.Attack) logger.VerifyAttack(event.Attacker->Owner(), event.Defender->Owner(), event.Attack->DefenderDied);
    if (IsHumans(event.Attacker)) logger.IncreaseAbilityAttack();
}

void Track(const NovaEvent& event, TrackingLogger& logger) { TrackAbility(event.Attacker, 1, logger); }
void Track(const RetributionEvent& event, TrackingLogger& logger) { TrackAbility(event.Attacker, 2, logger); }
void Track(const RainOfFireEvent& event, TrackingLogger& logger) { TrackAbility(event.Attacker, 2, logger); }

}  // namespace Diza::LoggedEvents
