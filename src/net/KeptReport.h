#pragma once
#include "base/Ptr.h"

namespace Diza {

class IDizaMessage;

/// The last battle's report, kept on the device until the server has confirmed it. If the game ends before that, its
/// next start sends the report, so that no victory is lost.
class KeptReport {
public:
    /// Replaces the one before.
    static void Keep(const IDizaMessage& report);
    /// Does nothing if another report has replaced this one.
    static void Forget(const IDizaMessage& report);
    /// Forgets a report that the server refuses for good. If it told of a victory, this is noted for the player.
    static void Refuse(const IDizaMessage& report);
    /// Returns the report that this device's player still has to send, or null.
    static Ptr<IDizaMessage> Find();

    /// Whether a victory was refused, and the player hasn't been told yet.
    static bool HasRefusedVictory();
    static void ForgetRefusedVictory();
};

}  // namespace Diza
