#pragma once
#include "gameserver/game/Call.h"

namespace gameserver {

/// A reward record. `type` has the client's spelling: "resource", "feature", "regimentupgrade", "consumable"…
Json Reward(const std::string& type, const std::string& name, int amount = 1);

/// Reads the short form of a reward, "[type:]name[ amount]": "gold 200", "feature:Shop", "consumable:PotionS 2".
Json RewardOf(const std::string& text);
Json RewardsOf(const Json& texts);

/// Draws from a table of content/world/rewardTables.json: everything in "always", and "draws" times from "oneOf".
Json DrawRewards(Call& call, const std::string& tableId);
/// The possible rewards of a table, as reward previews.
Json PreviewsOfTable(const Call& call, const std::string& tableId);
Json PreviewOf(const Json& reward);

/// Adds a reward to a list. If the list has an entry of the same kind, its amount is increased.
void AddReward(Json& rewards, const Json& reward);

/// Adds the rewards to the player's state. A regiment that the player already owns is converted to shards.
void Grant(Call& call, const Json& rewards);
/// Grants the rewards, and adds the token that tells the client what to show.
Json& GrantWithToken(Call& call, const std::string& key, const Json& rewards);

bool HasFeature(const Call& call, const std::string& feature);

/// These use the inventory's lists "regimentUpgrades" and "consumables". Taking more than there is refuses the request.
int AmountInInventory(const Call& call, const std::string& list, const std::string& id);
void AddToInventory(Call& call, const std::string& list, const std::string& id, int amount);

/// Adds experience to the player, and grants the rewards of each new level.
void AddPlayerXp(Call& call, int xp);

}  // namespace gameserver
