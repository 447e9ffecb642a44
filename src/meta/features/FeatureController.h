#pragma once
#include "engine/container/lifecycle.h"
#include "frame/features/IFeatureController.h"
#include "model/IModelObserver.h"

namespace Diza {

class GameModel;
class UserModel;

class FeatureController final : public base::Object,
                                public IModelObserver,
                                public IFeatureController,
                                public engine::IDisposable {
public:
    /// Flags from the server that have no meaning for the client.
    static constexpr std::string_view BackendOnlyFeatureFlags[] = {"Desert10",
                                                                   "Desert11",
                                                                   "leaderboard",
                                                                   "MatchWithNewMatchmakingSystem",
                                                                   "ReoccurringOffers",
                                                                   "FlexibleExpeditionRewardSystem",
                                                                   "FetchPVPTargets",
                                                                   "Helpshift",
                                                                   "config017",
                                                                   "prod_config",
                                                                   "Migration.RenameGatchaShopIds",
                                                                   "ArmyScore2.0",
                                                                   "ChatReportPlayer",
                                                                   "RecoveryVideoAdsDisabledABTest",
                                                                   "NewMatchmakingSystem",
                                                                   "BackgroundAssetBundleDownload",
                                                                   "SpecificItemPreview",
                                                                   "DazerudPlayerRegiment",
                                                                   "NewItemSystemEvo1Announcement",
                                                                   "NewItemSystemEvo1"};

    explicit FeatureController(GameModel& gameModel);
    void Dispose() override;

    void OnModelReloaded(IModel& model) override;
    void OnValueChanged(const std::string&, const Value&) override {}

    void LoadGlobalUnlocks(const std::vector<std::string>& globalUnlocks) override;
    bool IsFeatureUnlocked(FeatureType feature) const override;
    DateTime GetUnlockTime(FeatureType feature) const override;

    static FeatureType GetFeature(std::string_view name) { return FeatureNamed(name); }

private:
    UserModel& _userModel;
    std::vector<FeatureType> _globalFeatures;
    OrderedMap<FeatureType, DateTime> _unlockTimes;
};

}  // namespace Diza
