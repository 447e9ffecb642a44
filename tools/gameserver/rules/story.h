#pragma once
#include "gameserver/rules/battles.h"

/// The player's progress through content/world/story.json.
namespace gameserver {

/// A shire of the story, with its province.
struct StoryShire {
    const Json* province = nullptr;
    const Json* row = nullptr;
    int firstBattle = 0;  // the number of its first battle in the whole story, from 1

    std::string Id() const { return row->at("id"); }
    std::string Type() const { return row->value("type", "PVE"); }
    std::string Land() const { return province->at("land"); }
    /// Whether the shire is a part of the story: it is fought for once, and blocks the way until then. Islands,
    /// strongholds and invasions aren't.
    bool IsOnTheRoad() const { return Type() == "PVE"; }
    /// Whether it is the stronghold of an event. It opens by the calendar, not by the way there.
    bool IsOfAnEvent() const;
    int Battles() const;
    /// The regiments of one of its battles (from 0), if the story names them. The boss comes on top.
    const Json* Army(int battle) const;
    /// A boss fights in the first and in the last battle for his shire. Between them, his guard covers his retreat.
    bool IsLedByBoss(int battle) const;
};

std::vector<StoryShire> StoryShires(const World& world);
/// Refuses the request for an unknown id.
StoryShire StoryShireOf(const Call& call, const std::string& shireId);

/// The shire's entry in the player's "world.shires". Refuses the request if the shire isn't explored.
Json& PlayableShire(Call& call, const std::string& shireId);
bool IsFreed(const Call& call, const std::string& shireId);
/// Whether an enemy waits within reach on a shire, given by its entry in "world.shires". The client offers the battles
/// of an event while it runs, wherever the player is in the story. One that began in time counts after its end.
bool CanBeAttacked(const Call& call, const Json& playable);
/// The number of story battles that the player has won. Other enemies get a matching strength.
int StoryProgress(const Call& call);

/// What the client asks for before it explores a province with a "gate": the last shire on the way there or, if a boss
/// holds that, the boss. A gate may also name a level of the player.
Json ConditionsOfGate(const World& world, const Json& province);
/// Whether the way to a province is free, and the player has the level that its gate asks for.
bool IsGateOpen(const Call& call, const std::string& provinceId);

/// Adds the province's shires to the player's state, with their first missions.
void OpenProvince(Call& call, const std::string& provinceId);

/// Called after a won battle of the story. Places the shire's next battle or, after the last one, frees the shire and
/// opens the way to the next.
void AdvanceStory(Call& call, Battle& battle);

/// Enemies within reach who wait on the map of the last battle move to another, so that no two battles running are
/// fought on the same one. A lost battle is tried again where it was lost.
void LeaveLastBattlefield(Call& call);

/// Places the battle of this level (from 1) on a stronghold. A level above the length of the "series" means that it is
/// won.
void SetStrongholdLevel(Call& call, const std::string& shireId, int level);
/// The additional rewards of a battle in the series.
Json LootOfStrongholdBattle(const StoryShire& shire, int level);
/// The additional rewards of a boss's last battle, and of those after his return.
Json LootOfBoss(const StoryShire& shire);
/// Restarts a stronghold's series until the next midnight. The best result is kept.
void ResetStronghold(Call& call, const std::string& shireId);

/// Places the strongholds of events that aren't on the map yet, once events are unlocked. The player may fight there
/// before the province around them is explored.
void OpenEventStrongholds(Call& call);

/// Places another commander's army on a shire of the marches.
void SpawnInvasion(Call& call, const std::string& shireId);
/// Clears a shire whose invader was beaten, and returns the additional rewards. The next one comes at noon or at
/// midnight, and the event log lists the beaten one until then.
Json EndInvasion(Call& call, const std::string& shireId);
/// Places the invaders who are due.
void SpawnDueInvasions(Call& call);

}  // namespace gameserver
