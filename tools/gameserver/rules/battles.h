#pragma once
#include "gameserver/game/Call.h"

namespace gameserver {

/// A battle that the client reports. Its results are believed.
struct Battle {
    /// From the payload's "battleResults".
    Battle(const Call& call, const Json& results, Json mission);

    Json mission;
    std::string shireId;  // empty for stages and raids
    std::string result;   // "win", "lose" or "surrender"
    int turns = 0;
    Json own;      // what each of the player's regiments did and suffered, by id
    Json enemies;  // the same of the other side
    /// What the battle's token will show. Steps of Rules::AfterBattle add to it, and it is granted after them.
    Json rewards = Json::array();
    /// For boosters to raise.
    double xpFactor = 1;
    double recoveryFactor = 1;

    std::string Type() const { return mission.at("type"); }
    bool IsWon() const { return result == "win"; }
    bool IsCrushing() const;
    /// Whether a regiment has picked up an item or got a medal whose id contains this text.
    bool HasItem(std::string_view text) const;
};

/// Gold and cards, by the mission's strength.
void AddUsualLoot(Call& call, Battle& battle);

/// What all kinds of battle end in: the features' steps, experience, counts, and the rewards under the token's key.
void Conclude(Call& call, Battle& battle, const std::string& tokenKey);

/// The regiments that have lost soldiers begin to recover. After Conclude.
void SufferLosses(Call& call, const Battle& battle);

/// Adds to one of the player's "metaData.counters".
void Count(Call& call, const std::string& counter, int amount = 1);

}  // namespace gameserver
