#pragma once
#include "gameserver/game/Call.h"

namespace gameserver {

/// A reward record; `type` as the client spells it: "resource", "feature", "regimentupgrade", "consumable"…
Json Reward(const std::string& type, const std::string& name, int amount = 1);

/// The world's short form, "[type:]name[ amount]": "gold 200", "feature:Shop", "consumable:PotionS 2".
Json RewardOf(const std::string& text);
Json RewardsOf(const Json& texts);

/// Draws from a table of content/world/rewardTables.json: all of "always", and "draws" times from "oneOf".
Json DrawRewards(Call& call, const std::string& tableId);
/// What a table may give, as reward previews.
Json PreviewsOfTable(const Call& call, const std::string& tableId);
Json PreviewOf(const Json& reward);

/// Adds a reward to a list, or its amount to an entry of the same kind.
void AddReward(Json& rewards, const Json& reward);

/// Puts the rewards into the player's state. A regiment that the player already has becomes shards.
void Grant(Call& call, const Json& rewards);
/// Grants them, and files the token that tells the client what to show.
Json& GrantWithToken(Call& call, const std::string& key, const Json& rewards);

bool HasFeature(const Call& call, const std::string& feature);

/// Of the inventory's "regimentUpgrades" or "consumables". Taking more than there is refuses the request.
int AmountInInventory(const Call& call, const std::string& list, const std::string& id);
void AddToInventory(Call& call, const std::string& list, const std::string& id, int amount);

/// Raises the player's level where it is due, with its rewards.
void AddPlayerXp(Call& call, int xp);

}  // namespace gameserver
