#pragma once
#include "gameserver/rules/battles.h"

/// The player's way through content/world/story.json.
namespace gameserver {

/// A row of the story, and where it stands.
struct StoryShire {
    const Json* province = nullptr;
    const Json* row = nullptr;
    int firstBattle = 0;  // counted through the whole story, from 1

    std::string Id() const { return row->at("id"); }
    std::string Type() const { return row->value("type", "PVE"); }
    std::string Land() const { return province->at("land"); }
    /// The story's shires are fought for once, and bar the way until then. Islands, strongholds and invasions don't.
    bool IsOnTheRoad() const { return Type() == "PVE"; }
    int Battles() const;
};

std::vector<StoryShire> StoryShires(const World& world);
/// An unknown id refuses the request.
StoryShire StoryShireOf(const Call& call, const std::string& shireId);

/// The entry of the player's "world.shires"; a shire that isn't explored refuses the request.
Json& PlayableShire(Call& call, const std::string& shireId);
bool IsFreed(const Call& call, const std::string& shireId);
/// How many battles of the story the player has won: the strength of fair enemies.
int StoryProgress(const Call& call);

/// Gives the player the province's shires, with their first missions.
void OpenProvince(Call& call, const std::string& provinceId);

/// Puts the next battle onto a shire of the road, or frees it and opens the way on. For a won battle of the story.
void AdvanceStory(Call& call, Battle& battle);

/// Puts the battle of this level, from 1, onto a stronghold; above the row's "series" it is won.
void SetStrongholdLevel(Call& call, const std::string& shireId, int level);
/// What this battle of its series pays beyond the usual: the event's currency, in every other one.
Json LootOfStrongholdBattle(const StoryShire& shire, int level);
/// Begins a stronghold's series anew, until the next midnight. The best result stays.
void ResetStronghold(Call& call, const std::string& shireId);

/// Puts another commander's army onto a shire of the marches.
void SpawnInvasion(Call& call, const std::string& shireId);

}  // namespace gameserver
