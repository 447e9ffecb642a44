#pragma once
#include "gameserver/game/Call.h"

namespace gameserver {

/// A battle that the client reports. The server trusts its results.
struct Battle {
    static constexpr const char* AgainstReturnedBoss = "_again";  // how the ids of these missions end

    /// `results` is the payload's "battleResults".
    Battle(const Call& call, const Json& results, Json mission);

    Json mission;
    std::string shireId;  // empty for stages of factions and for raids
    std::string result;   // "win", "lose" or "surrender"
    int turns = 0;
    Json own;      // the reports of the player's regiments, by id
    Json enemies;  // the reports of the enemy's regiments, by id
    /// The rewards that the battle's token shows. Steps of Rules::AfterBattle may add to them before they are granted.
    Json rewards = Json::array();
    /// These factors are raised by boosters.
    double xpFactor = 1;
    double recoveryFactor = 1;

    std::string Type() const { return mission.at("type"); }
    bool IsWon() const { return result == "win"; }
    bool IsCrushing() const;
    /// Whether a regiment has got an item or a medal whose id contains this text.
    bool HasItem(std::string_view text) const;
};

/// Adds a reward that the results explain by its category: "stars", "crushing", "lootwagon", "medal_gold"…
void AddLoot(Battle& battle, Json reward, const std::string& category);

/// Adds what the loot wagon's chest holds, if a regiment has secured it. Each battlefield has a wagon and promises its
/// load, so each kind of battle calls this. It is never gold, which the results add up without a chest.
void AddWagonChest(Call& call, Battle& battle);

/// Adds gold, cards and the wagon's load, depending on the mission's strength.
void AddUsualLoot(Call& call, Battle& battle);

/// Briefings promise a training card. If no regiment needs one, the player gets one that recruits begin with, or that
/// can be sold.
void AddSpareCard(Call& call, Battle& battle);

/// The common end of all kinds of battle: runs the features' steps, adds experience, updates the counters, and grants
/// the rewards with a token under this key.
void Conclude(Call& call, Battle& battle, const std::string& tokenKey);

/// Tells the client that the reported battle doesn't count.
void Annul(Call& call);

/// Starts the recovery of the regiments that have lost soldiers. Must be called after Conclude.
void SufferLosses(Call& call, const Battle& battle);

/// Increases one of the player's "metaData.counters".
void Count(Call& call, const std::string& counter, int amount = 1);

}  // namespace gameserver
