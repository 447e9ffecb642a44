#include "net/ReplyType.h"
#include "model/GameModel.h"
#include "model/diff/BackendResponse.h"
#include "model/diff/ParsedUserStateDiff.h"

namespace Diza {

void ReplyType::ApplyDiffOf(const AnyReply& reply, GameModel& gameModel) const {
    Ptr<ParsedUserStateDiff> diff;
    if (*type == typeid(ParsedUserStateDiff))
        diff = Ptr<ParsedUserStateDiff>(std::static_pointer_cast<ParsedUserStateDiff>(reply));
    else if (const IBackendResponse* response = asResponse ? asResponse(reply.get()) : nullptr)
        diff = response->ContainsUserStateDiff() ? response->UserStateDiff() : nullptr;
    // A reload may have dropped the session meanwhile; the next login brings the change.
    if (diff && gameModel.User().IsInitialized()) diff->applyToUserState(gameModel.User().State(), gameModel);
}

}  // namespace Diza
