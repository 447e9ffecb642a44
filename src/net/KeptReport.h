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
    /// Takes the ids of the tokens in the server's answer. Each battle that counts has one, even without rewards. None
    /// comes if the enemy was beaten on another device meanwhile, or has left.
    static void Answer(const IDizaMessage& report, const std::vector<std::string>& tokens);
    /// Takes the ids of the tokens that a login tells: the server knows these battles, though its answer was lost.
    static void ForgetCounted(const std::vector<std::string>& tokens);
    /// Forgets a report that the server refuses for good. If it told of a victory, this is noted for the player.
    static void Refuse(const IDizaMessage& report);
    /// Returns the first report that this device's player still has to send, or null.
    static Ptr<IDizaMessage> Find();

    /// Why the last battle doesn't count. A battle lapses when the enemy leaves while the game is paused.
    enum class Loss { None, RefusedVictory, LapsedBattle };  // stored as a number
    /// Kept until the player has been told, and None is noted.
    static Loss UntoldLoss();
    static void NoteLoss(Loss loss);
};

}  // namespace Diza
