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
/// The player has won the story's battles there.
bool IsShireFree(const std::string& shireId);
/// Where the story goes on; empty while a province has to be explored first, and after its end.
std::string NextStoryShire();
/// The shires whose sites the player can enter, without those of bosses.
std::vector<std::string> OpenSites();
bool IsBossShire(const std::string& shireId);
/// A boss recovers between his battles. 0 for any other shire.
int SecondsUntilBossReturns(const std::string& shireId);

bool TapShire(Fingers& fingers, const std::string& shireId);
bool TapHarbour(Fingers& fingers);
/// One step of paying for the next province, waiting, and discovering it. False when there is none.
bool Explore(Fingers& fingers);
