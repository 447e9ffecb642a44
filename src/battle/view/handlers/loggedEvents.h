#pragma once
#include "rules/events/AbilityAttackEvents.h"
#include "rules/events/AreaEvents.h"
#include "rules/events/EffectEvents.h"
#include "rules/events/TurnEvents.h"
#include "rules/events/UnitEvents.h"

namespace Diza {
class BattleTessanConsoleLogger;
class TrackingLogger;
}  // namespace Diza

/// Writes battle events to the log, and counts them for the analytics.
namespace Diza::LoggedEvents {

using namespace BattleLogic;

void Log(const TurnChangedEvent& event, BattleTessanConsoleLogger& logger);
void Log(const GameEndedEvent& event, BattleTessanConsoleLogger& logger);
void Log(const UnitMovedEvent& event, BattleTessanConsoleLogger& logger);
void Log(const UnitAttackedEvent& event, BattleTessanConsoleLogger& logger);
void Log(const DamageReceivedEvent& event, BattleTessanConsoleLogger& logger);
void Log(const HealEffectEvent& event, BattleTessanConsoleLogger& logger);
void Log(const ExplodeEvent& event, BattleTessanConsoleLogger& logger);
void Log(const PushedBackEvent& event, BattleTessanConsoleLogger& logger);

void Track(const TurnChangedEvent& event, TrackingLogger& logger);
void Track(const UnitAttackedEvent& event, TrackingLogger& logger);
void Track(const PushedBackEvent& event, TrackingLogger& logger);
void Track(const NovaEvent& event, TrackingLogger& logger);
void Track(const RetributionEvent& event, TrackingLogger& logger);
void Track(const RainOfFireEvent& event, TrackingLogger& logger);

}  // namespace Diza::LoggedEvents
