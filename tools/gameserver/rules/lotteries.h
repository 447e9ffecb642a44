#pragma once
#include "gameserver/game/Call.h"

/// The wheel and the urns. They take turns, and share the player's one record "ingameEvents.wheelOfFortune".
namespace gameserver {

/// The row of the configuration's "eventCalendar" whose event runs now; null between two events.
const Json* RunningLottery(const Call& call);

/// The player's record. Refuses the request unless this event runs.
Json& LotteryState(Call& call, const std::string& eventId);

/// Takes the price of one spin or urn. Refuses a player who lacks the event's feature.
void PayForSpin(Call& call, const std::string& eventId);
/// Puts new rewards on display, none of them won, and closes the urns.
void RefillLottery(Call& call, const std::string& eventId);
/// Marks one of the rewards that are left as won, and gives it. The caller grants it.
Json WinReward(Call& call, const std::string& eventId);
/// Passing the map's end grants its rewards, with the token "ProgressMapRedeemable".
void AdvanceOnMap(Call& call, const std::string& eventId, int steps);

/// Fills in "events", each event at its current or next turn.
void FillLotteryCalendar(Json& configuration, int64_t worldBegan, int64_t now);
/// Begins the player's event and its day, when they are due.
void SettleLottery(Call& call);

}  // namespace gameserver
