#pragma once
#include <string>
#include <vector>

class Fingers;
namespace Diza {
struct ParsedUserState;
}

// What a scripted player reads and does on the world map. The camera is moved by a call, all else by taps.

const Diza::ParsedUserState& PlayerState();
bool HasFeature(const std::string& name);
/// Whether the player has won the story's battles there.
bool IsShireFree(const std::string& shireId);
/// The shire in which the story continues. Empty while a province must be explored first, and after the end.
std::string NextStoryShire();
/// The shires whose sites the player can enter, without those of bosses.
std::vector<std::string> OpenSites();
bool IsBossShire(const std::string& shireId);
/// The time for which the boss of the shire still recovers; 0 for any other shire.
int SecondsUntilBossReturns(const std::string& shireId);

bool TapShire(Fingers& fingers, const std::string& shireId);
bool TapHarbour(Fingers& fingers);
/// Takes one step to pay for, await or discover the next province. Returns false when there is none.
bool Explore(Fingers& fingers);
