#pragma once
#include "gameserver/game/Call.h"

/// The wheel and urn events. They alternate, and share the player's record "ingameEvents.wheelOfFortune".
namespace gameserver {

/// The entry of the configuration's "eventCalendar" for the current event. Returns null between two events.
const Json* RunningLottery(const Call& call);

/// The player's record. Refuses the request unless this event is running.
Json& LotteryState(Call& call, const std::string& eventId);

/// Takes the price of one spin or urn. Refuses the request if the player hasn't unlocked the event.
void PayForSpin(Call& call, const std::string& eventId);
/// Offers new rewards, none of them won, and closes the urns.
void RefillLottery(Call& call, const std::string& eventId);
/// Marks one of the remaining rewards as won, and returns it. The caller must grant it.
Json WinReward(Call& call, const std::string& eventId);
/// Moves the player on the event's map. At the end of the map, its rewards are granted with the token
/// "ProgressMapRedeemable".
void AdvanceOnMap(Call& call, const std::string& eventId, int steps);

/// Fills the dates of each event's current or next occurrence into "events".
void FillLotteryCalendar(Json& configuration, int64_t worldBegan, int64_t now);
/// Starts the player's event and its day when they are due.
void SettleLottery(Call& call);

}  // namespace gameserver
