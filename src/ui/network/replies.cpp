#include "ui/network/replies.h"
#include "base/text.h"
#include "foundation/json/JsonMapper.h"
#include "meta/commands/ReloadSafeControllersCommand.h"
#include "model/GameModel.h"
#include "model/diff/BackendResponse.h"
#include "model/diff/ParsedUserStateDiff.h"
#include "model/diff/sectionDiffs.h"
#include "model/player/MissedRewards.h"
#include "model/regiments/RegimentsController.h"
#include "model/state/ParsedStatefulRegiment.h"
#include "model/state/ParsedUserState.h"
#include "net/messages/ShownAhead.h"

namespace Diza {

namespace {

bool ConcernsControllers(const ParsedUserStateDiff& diff) {
    return diff.itemStates || diff.removedItemStates || diff.regiments || diff.newRegiments || diff.transientState ||
           diff.unlocks;
}

/// Whether it tells of regiments that the call doesn't name: another device has changed them. Calls about items may
/// change any regiment.
bool HasOtherNews(const ParsedUserStateDiff& diff, std::string_view payload) {
    if (!diff.regiments || !Contains(payload, "regimentId") || Contains(payload, "itemId")) return false;
    return std::ranges::any_of(diff.regiments->Keys(),
                               [&](const std::string& id) { return !Contains(payload, '"' + id + '"'); });
}

/// Whether a call has shown something ahead that hasn't come true: another device has used up what it takes.
bool TakesBack(const ParsedUserStateDiff& diff, const ParsedUserState& shown) {
    if (diff.removedItemStates) return true;
    return diff.regiments && std::ranges::any_of(*diff.regiments, [&](const auto& change) {
               const auto& [id, told] = change;
               const auto regiment = told->upgradeSetStates ? shown.regiments.Get(id) : nullptr;
               return regiment &&
                      JsonMapper::ToJson(*told->upgradeSetStates) != JsonMapper::ToJson(regiment->upgradeSetStates);
           });
}

}  // namespace

ReplyIntake::Take ReplyIntake::Await(const IDizaMessage& call, const ReplyType& type) {
    const bool isShownAhead = dynamic_cast<const ShownAhead*>(&call);
    const std::string payload = isShownAhead ? JsonMapper::ToJson(call.Payload()) : "";
    return [this, type, isShownAhead, payload, loadsBefore = _loads](const AnyReply& reply, GameModel& gameModel) {
        // A load that another reply has caused meanwhile may have undone what this call has shown ahead.
        if (const auto diff = DiffOf(type, reply))
            TakeDiff(*diff, gameModel, isShownAhead && _loads == loadsBefore && !HasOtherNews(*diff, payload));
        taken.Raise();
    };
}

void ReplyIntake::TakeDiff(const ParsedUserStateDiff& diff, GameModel& gameModel, bool isShown) {
    // A reload may have dropped the session meanwhile; the next login brings the change.
    if (!gameModel.User().IsInitialized()) return;
    isShown = isShown && !TakesBack(diff, *gameModel.User().State());
    diff.applyToUserState(gameModel.User().State(), gameModel, _signals, _rarities);
    if (diff.redeemables) MissedRewards::NoteShown(*diff.redeemables);
    gameModel.User().NotifyModelReloaded();
    if (!ConcernsControllers(diff) || !gameModel.Config().IsInitialized()) return;
    if (isShown) {
        // Whoever may join the army grows with it, and no call shows that ahead.
        if (diff.transientState) _regiments->LoadLockedRegiments(*gameModel.User().State());
        return;
    }
    ++_loads;
    _reload->Execute();
}

}  // namespace Diza
