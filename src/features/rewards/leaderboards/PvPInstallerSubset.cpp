#include "features/rewards/leaderboards/PvPInstallerSubset.h"
#include "features/rewards/leaderboards/ILeaderboardService.h"
#include "net/INetworkPopupSender.h"
#include "net/messages/leaderboardRequests.h"

namespace Diza {

namespace {

class LeaderboardService final : public base::Object, public ILeaderboardService {
public:
    explicit LeaderboardService(INetworkPopupSender& sender) : _sender(sender) {}

    void RequestLastSeasonsTops(const std::string& userId,
                                std::function<void(const Ptr<ParsedTopLastSeason>&)> successCallback) override {
        _sender.Send<ParsedTopLastSeason>(Make<Network::LeaderboardPreviousSeasonTop3>(userId),
                                          std::move(successCallback));
    }

private:
    INetworkPopupSender& _sender;
};

}  // namespace

void PvPInstallerSubset::BindServices() { Container().Bind<ILeaderboardService>().To<LeaderboardService>().Single(); }

}  // namespace Diza
