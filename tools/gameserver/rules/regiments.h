#pragma once
#include "gameserver/game/Call.h"

namespace gameserver {

/// The resource that unlocks and promotes a regiment.
inline std::string ShardsOf(const std::string& regimentId) { return regimentId + "_token"; }

/// Returns one of the player's regiments. Refuses the request if the player doesn't own it.
Json& OwnRegiment(Call& call, const std::string& id);

/// A regiment of level 1, in the form of the player's state.
Json NewRegiment(const Call& call, const std::string& id);
/// A regiment of another commander, trained as well as a diligent player's by this level. Beyond the highest level it
/// goes on to earn stars and better arms.
Json GrownRegiment(const Call& call, const std::string& id, int earnedLevel);

/// Trains the locked regiments anew: the camp shows each as it would join now.
void UpdateRecruits(Call& call);

/// Moves a regiment from the locked ones to the player's own. It joins a little behind the best one.
void UnlockRegiment(Call& call, const std::string& id);

/// Adds the soldiers or statistics of a card to the regiment.
void ApplyCard(const Call& call, Json& regiment, const std::string& cardId);

/// Adds experience. A regiment's level can't exceed the player's, and further experience is lost.
void AddRegimentXp(Call& call, Json& regiment, int xp);

/// Opens the next set of cards if the level allows it, and updates the score. Must be called after any change to a
/// regiment.
void Refresh(const Call& call, Json& regiment);

/// The score of all regiments of a player.
double ArmyScoreOf(const Json& state);
/// The score of the strongest regiments, of as many as a player can bring to a battle of this type.
double BattleScoreOf(const Call& call, const Json& state, const std::string& battleType);

/// The three steps of training. Each refuses the request if the player isn't allowed to take it.
void UseCard(Call& call, Json& regiment, const std::string& setId, size_t place);
void FinishSet(Call& call, Json& regiment, const std::string& setId);
void Promote(Call& call, Json& regiment);

bool HasAllStars(const Call& call, const Json& regiment);
/// Returns true if one of these rewards promotes a regiment that has all its stars. Nobody sells such.
bool HasUselessShards(const Call& call, const Json& rewards);

/// The cards that the player's regiments could use now and that are missing in the inventory.
std::vector<std::string> WantedCards(const Call& call);

}  // namespace gameserver
