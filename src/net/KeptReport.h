#pragma once
#include "base/Ptr.h"
#include <string>
#include <vector>

namespace Diza {

class IDizaMessage;

/// The reports of battles, kept on the device until the server has answered them. The next login sends those that were
/// left, in their order, so that no victory is lost.
class KeptReport {
public:
    /// Replaces an earlier report of the same battle.
    static void Keep(const IDizaMessage& report);
    /// Takes the ids of the tokens in the server's answer. One of them ends with "_void" if the battle doesn't count,
    /// because the enemy was beaten on another device meanwhile, or has left.
    static void Answer(const IDizaMessage& report, const std::vector<std::string>& tokens);
    /// Takes the ids of the tokens that a login tells: the server knows these battles, though its answer was lost.
    static void ForgetCounted(const std::vector<std::string>& tokens);
    /// Forgets a report that the server refuses for good. If it told of a victory, this is noted for the player.
    static void Refuse(const IDizaMessage& report);
    /// Returns the first report that this device's player still has to send, or null.
    static Ptr<IDizaMessage> Find();

    /// Notes that a battle begins, and the date on which its enemy leaves, or 0. It lapses if it has no report by then,
    /// because the game is paused or has ended.
    static void NoteBattle(int enemyLeavesAt);

    /// Why the last battle doesn't count.
    enum class Loss { None, RefusedVictory, LapsedBattle };
    static Loss UntoldLoss();
    /// Also forgets a battle that was left before its enemy.
    static void ForgetLoss();
};

}  // namespace Diza
