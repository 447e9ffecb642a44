#include "features/events/urns/ZerudEventService.h"
#include "engine/container/SignalBus.h"
#include "features/events/lottery/lotterySignals.h"
#include "features/events/urns/urnRequests.h"
#include "model/config/lotteryRecords.h"
#include "model/diff/ParsedUserStateDiff.h"
#include "net/INetworkPopupSender.h"
#include "net/INetworkService.h"
#include "net/accounts/IdentityPreferences.h"

namespace Diza {

void ZerudEventService::RequestSpin(const std::vector<int>& positions, std::optional<int> count) {
    const auto onReply = [this, oldStep = GetCurrentMapStep()](const Ptr<ParsedUserStateDiff>& diff) {
        OnGetUrnReward opened{.Amount = StepsSince(oldStep), .CurrentStep = oldStep};
        if (diff->redeemables) {
            for (const auto& [id, token] : *diff->redeemables) KeepUntilSeen(id, token);
            opened.SpinRewards = GetRewardFromRedeemable(*diff->redeemables, SpinRedeemableId);
            opened.MapRewards = GetRewardFromRedeemable(*diff->redeemables, ProgressMapRedeemableId);
        }
        _signalBus.Fire(opened);
    };
    _networkService.SendAndWait<ParsedUserStateDiff>(
        Make<Network::SpinAndProgress>(IdentityPreferences::UserId(), positions, count), Guard(this, onReply));
}

void ZerudEventService::RequestRefreshAndSpin() {
    _networkPopupSender.SendWithDiff(Make<Network::FreeResetWheel>(IdentityPreferences::UserId()), _gameModel,
                                     Guard(this, [this] { _signalBus.Fire(WheelReseted{}); }));
}

std::vector<int> ZerudEventService::GetClaimedPositions() const { return GetData()->storedPositions; }

UrnRewards
ZerudEventService::GetRewardFromRedeemable(const OrderedMap<std::string, Ptr<ParsedRewardToken>>& redeemables,
                                           std::string_view id) const {
    const Ptr<ParsedRewardToken> token = redeemables.Get(id);
    if (!token) return std::nullopt;
    return Redeem(*token);
}

}  // namespace Diza
