#pragma once
#include "base/OrderedMap.h"
#include "frame/Callback.h"
#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"

namespace Diza {

class ARegimentStatWidget;
class BattleResultsInfo;
class IExpeditionSlotPresenter;
class IItemPresenter;
class IMatchable;
class IMerchantActions;
class IMerchantElementPresenter;
class IRegimentPresenter;
class IRewardPreviewPresenter;
class ISubscriptionPresenter;
class IUpgradePresenter;
class IRegimentUpgradeSetItemPresenter;
class IRegimentUpgradeSetPresenter;
struct MonthlyRanking;
struct PublicPlayerProfile;
struct PlayerRanking;
struct RegimentDisplayOptions;
enum class ProjectType;
enum class StatType;

// The requests of the popup factory to popups that belong to a feature. The class named above each request has
// `static Held<IPopup> Open(const Request&)`, which makes and shows the popup. The factory keeps track of the popup
// through the callbacks in the request.

using FlagCallback = std::function<void(bool)>;
using RegimentCallback = std::function<void(Ptr<IRegimentPresenter>)>;
using UpgradeCallback = std::function<void(Ptr<IUpgradePresenter>)>;
using ConvertCallback = std::function<void(const std::string& itemId, int amount)>;
using PopupCallback = std::function<void(IPopup&)>;
using StatWidgets = OrderedMap<StatType, Ref<ARegimentStatWidget>>;
using AmountByRegiment = OrderedMap<std::string, int>;

/// ConvertItemPopup
struct ConvertPopupRequest {
    Ptr<IMatchable> item;  // an entry of the inventory
    ConvertCallback onConfirm;
    Callback onCancel;
};

/// DustConsumablePopup
struct DustApplicationPopupRequest {
    std::string regimentId;
    FlagCallback onClose;
};

/// BuyMerchantConfirmationPopup
struct MerchantConfirmationPopupRequest {
    Ptr<IMerchantElementPresenter> merchantElement;
    IMerchantActions& merchantActions;
    Callback onConfirm, onCancel;
};

/// NameInputWidget
struct NameInputPopupRequest {
    Callback onContinue, onCancel;
    std::string confirmButtonText;
};

/// ConsumablesPopupWidget
struct ConsumablePopupRequest {
    Ptr<IRegimentPresenter> regiment;
    FlagCallback onClose;  // whether the regiment's XP has changed
};

/// ConsumablesConfirmationPopupWidget
struct ConsumableConfirmationPopupRequest {
    int lostXpAmount = 0;
    FlagCallback onClose;
};

/// RegimentUnlockScreenWidget
struct UnlockUnitPopupRequest {
    Ptr<IRegimentPresenter> regiment;
    Callback onClosed;
    bool playCinematic = false;
};

/// TrainingCardPopupWidget
struct TrainingCardPopupRequest {
    Held<IPopup> reused;  // the popup of the last request, if it still exists
    Ptr<IUpgradePresenter> upgradeOfType;
    Ptr<IRegimentUpgradeSetPresenter> upgradeSet;
    Ptr<IRegimentPresenter> regiment;
    Ptr<IRegimentUpgradeSetItemPresenter> upgradeSetItem;
    Callback onUpgrade, onClosed;
};

/// TrainingCardSetRewardsPopupWidget
struct SetRewardsPopupRequest {
    Ptr<IRegimentUpgradeSetPresenter> upgradeSet;
    Ptr<IRegimentPresenter> regiment;
    StatWidgets statWidgets;
    Callback onFinish;
};

/// UnavailableRegimentPopup
struct UnavailableRegimentPopupRequest {
    Ptr<IRegimentPresenter> regiment;
    Callback onClosed;
};

/// VorgauntLevelUpPopupWidget
struct VorgauntLevelUpPopupRequest {
    int rewardAmount = 0;
};

/// AppExitPopup
struct AppExitPopupRequest {
    Callback onConfirm;
};

/// SwitchToExistingUserPopup
struct SwitchToExistingUserPopupRequest {
    Callback onConfirm, onCancel;
    Ptr<PublicPlayerProfile> publicPlayerProfile;
    std::string socialId;
};

/// CreditsScreenPopupWidget
struct CreditsPopupRequest {
    Callback close;
};

/// SettingsScreen
struct SettingsScreenRequest {
    Held<IPopup> reused;
};

/// PlayerProfileView. Filled from one of the two rankings, or from the three values when both are null.
struct PlayerProfilePopupRequest {
    Ptr<PlayerRanking> ranking = {};
    Ptr<MonthlyRanking> monthlyRanking = {};
    std::string requestedUserId = {}, playerName = {};
    int points = 0;
};

/// BracketInformationView
struct BracketInfoPopupRequest {
    std::vector<Ptr<IRewardPreviewPresenter>> rewards;
    int bracket = 0;
    Callback onClosed;
};

/// PickRegimentPopup: among the player's regiments of a battle, or else among those of the ids.
struct PickRegimentsPopupRequest {
    Ptr<BattleResultsInfo> result;
    std::vector<std::string> regimentIds;
    RegimentCallback onSelected;
    const RegimentDisplayOptions& options;
    Callback onHidden;
};

/// ExpeditionRewardsWidget
struct ExpeditionRewardsPopupRequest {
    std::vector<std::string> regiments;
    AmountByRegiment unitXPs, xpGained, currentStackSizes;
    Callback onClosed;
};

/// SubscriptionPopupScreen
struct SubscriptionPopupRequest {
    Ptr<ISubscriptionPresenter> subscription;
    bool hasEnded = false;
    std::string source;
    Callback onClose;
};

/// DailyOfferPopup
struct DailyOfferPopupRequest {
    Held<IPopup> reused;
    Callback onClose;
};

/// AnnouncementItemPopup
struct ItemSystemAnnouncementPopupRequest {
    Held<IPopup> reused;
    ProjectType projectType{};
};

}  // namespace Diza
