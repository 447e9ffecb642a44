#include "model/diff/BackendResponse.h"
#include "model/GameModel.h"

namespace Diza {

void ApplyDiffOf(const ReplyType& type, const AnyReply& reply, GameModel& gameModel) {
    Ptr<ParsedUserStateDiff> diff;
    if (*type.type == typeid(ParsedUserStateDiff))
        diff = Ptr<ParsedUserStateDiff>(std::static_pointer_cast<ParsedUserStateDiff>(reply));
    else if (const IBackendResponse* response = type.asResponse ? type.asResponse(reply.get()) : nullptr)
        diff = response->ContainsUserStateDiff() ? response->UserStateDiff() : nullptr;
    // A reload may have dropped the session meanwhile; the next login brings the change.
    if (diff && gameModel.User().IsInitialized()) diff->applyToUserState(gameModel.User().State(), gameModel);
}

}  // namespace Diza
