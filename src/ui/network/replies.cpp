#include "ui/network/replies.h"
#include "frame/composition/MainGameInstaller.h"
#include "meta/commands/ReloadSafeControllersCommand.h"
#include "model/GameModel.h"
#include "model/diff/BackendResponse.h"
#include "model/diff/ParsedUserStateDiff.h"
#include "model/regiments/RegimentsController.h"
#include "net/messages/ShownAhead.h"

namespace Diza {

namespace {

int loads = 0;  // how often controllers have been loaded because of a reply

bool ConcernsControllers(const ParsedUserStateDiff& diff) {
    return diff.itemStates || diff.removedItemStates || diff.regiments || diff.newRegiments || diff.transientState ||
           diff.unlocks;
}

}  // namespace

ReplyIntake::ReplyIntake(const IDizaMessage& call, const ReplyType& type)
    : _type(type), _isShownAhead(dynamic_cast<const ShownAhead*>(&call)), _loadsBefore(loads) {}

void ReplyIntake::Take(const AnyReply& reply, GameModel& gameModel) const {
    // A load that another reply has caused meanwhile may have undone what this call has shown ahead.
    if (const auto diff = DiffOf(_type, reply)) TakeDiff(*diff, gameModel, _isShownAhead && loads == _loadsBefore);
}

void ReplyIntake::TakeDiff(const ParsedUserStateDiff& diff, GameModel& gameModel, bool isShown) {
    // A reload may have dropped the session meanwhile; the next login brings the change.
    if (!gameModel.User().IsInitialized()) return;
    diff.applyToUserState(gameModel.User().State(), gameModel);
    gameModel.User().NotifyModelReloaded();
    if (!ConcernsControllers(diff) || !gameModel.Config().IsInitialized()) return;
    if (isShown) {
        // Whoever may join the army grows with it, and no call shows that ahead.
        if (diff.transientState)
            MainGameInstaller::Resolve<RegimentsController>().LoadLockedRegiments(*gameModel.User().State());
        return;
    }
    ++loads;
    MainGameInstaller::Resolve<ReloadSafeControllersCommand>().Execute();
}

}  // namespace Diza
