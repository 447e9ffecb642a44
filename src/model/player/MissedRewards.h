#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"

namespace Diza {

struct ParsedRewardToken;

/// Rewards that the player has got without seeing them: the reply was lost, or the game ended before it came. The next
/// login tells their tokens, and the device keeps these until the map has shown them.
class MissedRewards {
public:
    using Tokens = OrderedMap<std::string, Ptr<ParsedRewardToken>>;

    /// A login also repeats the last reply's tokens, if no call has followed it. So those that a feature has shown are
    /// noted here.
    static void NoteShown(const Tokens& tokens);
    static void TakeFromLogin(const Tokens& tokens);
    /// Keeps one that is shown later than its reply came, until it is forgotten. Returns its id among all others.
    static std::string Keep(const std::string& id, const Ptr<ParsedRewardToken>& token);
    /// Those of this device's player.
    static Tokens All();
    static void Forget(const std::string& id);
};

}  // namespace Diza
