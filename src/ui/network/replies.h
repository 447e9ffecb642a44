#pragma once
#include "net/ReplyType.h"

namespace Diza {

class GameModel;
class IDizaMessage;
struct ParsedUserStateDiff;

/// What follows every reply, on both network stacks and before the caller hears of it: the diff that the reply is or
/// carries is applied, the model's observers are told, and if it changes regiments, items or unlocks, their controllers
/// load them again. It is made when the call is sent.
class ReplyIntake {
public:
    ReplyIntake(const IDizaMessage& call, const ReplyType& type);
    void Take(const AnyReply& reply, GameModel& gameModel) const;
    /// The same for a diff that comes in another record.
    static void TakeDiff(const ParsedUserStateDiff& diff, GameModel& gameModel, bool isShown = false);

private:
    ReplyType _type;
    bool _isShownAhead;
    int _loadsBefore;
};

}  // namespace Diza
