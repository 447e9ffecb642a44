#pragma once
#include "gameserver/game/Call.h"

namespace gameserver {

/// The resource that unlocks and promotes a regiment.
inline std::string ShardsOf(const std::string& regimentId) { return regimentId + "_token"; }

/// One of the player's; an id that the player doesn't own refuses the request.
Json& OwnRegiment(Call& call, const std::string& id);

/// A regiment of level 1 as the player's state holds it.
Json NewRegiment(const Call& call, const std::string& id);
/// One of another commander, grown to the strength of this player level.
Json GrownRegiment(const Call& call, const std::string& id, int level);

/// Moves it from the locked regiments to the player's.
void UnlockRegiment(Call& call, const std::string& id);

/// Gives a card's soldiers or statistics to the regiment.
void ApplyCard(const Call& call, Json& regiment, const std::string& cardId);

/// A regiment's level can't pass the player's; experience beyond that is lost.
void AddRegimentXp(Call& call, Json& regiment, int xp);

/// Opens the next set of cards where the level allows it, and works out the score. After any change to a regiment.
void Refresh(const Call& call, Json& regiment);

/// Of all regiments of a player.
double ArmyScoreOf(const Json& state);

/// The three steps of training; each refuses the request when the player may not take it.
void UseCard(Call& call, Json& regiment, const std::string& setId, size_t place);
void FinishSet(Call& call, Json& regiment, const std::string& setId);
void Promote(Call& call, Json& regiment);

/// The cards that the player's regiments could use now and that the inventory lacks.
std::vector<std::string> WantedCards(const Call& call);

}  // namespace gameserver
