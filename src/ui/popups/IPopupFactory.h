#pragma once
#include "engine/scene/Component.h"
#include "ui/popups/popupRequests.h"

namespace Diza {

class GenericPopupBase;
class ICostPresenter;
class IProvincePresenter;
class IResourcePresenter;
class InstaFinishPopupWidget;
class IViewPresenter;

/// Opens the popups of the meta game, at once, and remembers the last one for the back key. Popups are given back as
/// IPopup: ShowBuySlotPopup(…).As<BuySlotPopup>() has their own class.
class IPopupFactory {
public:
    virtual ~IPopupFactory() = default;

    virtual bool IsPopupActive() const = 0;
    /// Closes the settings screen, the current popup and the screens' tooltip.
    virtual void CloseCurrentPopup() = 0;
    /// Closes the settings screen, the screens' tooltip and all popups but those that tell the player what he got. What
    /// opens thereby stays.
    virtual void CloseAllPopups() = 0;
    /// Sets the current popup. Called by popups that open themselves.
    virtual void SetCurrentPopup(Held<IPopup> popup) = 0;

    /// Opens the popup of the class that takes this request, and remembers it for the back key.
    template <class Request>
    Held<IPopup> Open(const Request& request) {
        return Open(typeid(Request), &request);
    }

    /// The flag says whether the regiment's XP has changed.
    using ConsumablePopupClosed = std::function<void(Ptr<IRegimentPresenter>, bool)>;
    virtual void SetOnConsumablePopupClosed(ConsumablePopupClosed callback) = 0;

    // Prices
    /// Shows the popup that fits the cost's resource.
    virtual void ShowNotEnoughResourcesPopup(Ptr<ICostPresenter> presenter, std::string popupSource,
                                             PopupCallback onLoad = {}) = 0;
    virtual void ShowNotEnoughDiamondsPopup(Ptr<ICostPresenter> diamonds, std::string currencySource,
                                            PopupCallback onLoad = {}) = 0;
    virtual void ShowSubstituteResourcePopup(Ptr<ICostPresenter> cost, Callback onConfirm, Callback onCancel) = 0;
    virtual Held<IPopup> ShowConfirmPurchasePopup(int diamonds, FlagCallback onPurchaseConfirmed,
                                                  Callback onPurchaseDenied) = 0;
    virtual void ShowMerchantConfirmationPopup(Ptr<IMerchantElementPresenter> merchantElement,
                                               IMerchantActions& merchantActions, Callback onConfirm,
                                               Callback onCancel) = 0;
    virtual Held<IPopup> ShowBuySlotPopup(Ptr<IExpeditionSlotPresenter> slot, Callback onConfirm,
                                          Callback onCancel) = 0;
    virtual Held<IPopup> ShowSellCardPopup(Ptr<IUpgradePresenter> upgrade, UpgradeCallback onConfirm,
                                           Callback onCancel) = 0;
    virtual Held<IPopup> ShowConvertPopup(Ptr<IMatchable> item, ConvertCallback onConfirm, Callback onCancel) = 0;

    // Waiting times
    /// The popup opens without content; the caller fills it.
    virtual InstaFinishPopupWidget& ShowInstaFinishPopup() = 0;
    virtual void ShowRecoverAllUnitsInstaFinishPopup(Callback onConfirm, Callback onCancel) = 0;
    virtual void ShowRecoverUnitInstaFinishPopup(Ptr<IRegimentPresenter> regiment, Callback onConfirm,
                                                 Callback onCancel) = 0;
    virtual void ShowStartProvinceExplorationPopup(Ptr<IProvincePresenter> province, Callback onConfirm,
                                                   Callback onCancel) = 0;
    virtual void ShowInstaFinishProvinceExplorationPopup(Ptr<IProvincePresenter> province, Callback onConfirm,
                                                         Callback onCancel) = 0;

    // Payments
    virtual engine::Routine GetPaymentProccessingPopup(PopupCallback onLoaded) = 0;
    virtual Held<IPopup> ShowPaymentWaitingForResponsePopup() = 0;
    virtual void ShowPaymentFailedPopup(std::string localizedTitle, std::string localizedText,
                                        bool reloadWorldMapOnClose, PopupCallback onLoad = {},
                                        Callback onClose = {}) = 0;
    virtual Held<IPopup> ShowPaymentSuccessfulPopup(Ptr<IResourcePresenter> paymentReward) = 0;
    virtual Held<IPopup> ShowPaymentSuccessfulPopup(std::string title, std::string message) = 0;
    virtual Held<IPopup> ShowPaymentSuccessfulPopup(std::vector<Ptr<IResourcePresenter>> rewards) = 0;
    /// Returns null without a subscription.
    virtual Held<IPopup> ShowSubscriptionOngoingPopup(std::string source, Callback onClose) = 0;
    virtual Held<IPopup> ShowSubscriptionEndedPopup(Ptr<ISubscriptionPresenter> subscription, Callback onClose) = 0;
    virtual void ShowDailyOfferPopup(Callback onClose) = 0;

    // The army
    virtual Held<IPopup> ShowNotEnoughRegimentsPopup(Ptr<ICostPresenter> cost, int minToBring, Callback onConfirm,
                                                     Callback onCancel) = 0;
    virtual void ShowConsumablePopup(Ptr<IRegimentPresenter> regiment, FlagCallback onClose) = 0;
    virtual Held<IPopup> ShowConsumableConfirmationPopup(int lostXpAmount, FlagCallback onClose) = 0;
    virtual void ShowDustApplicationPopup(std::string regimentId, FlagCallback onClose) = 0;
    virtual void ShowUnlockUnitPopup(Ptr<IRegimentPresenter> regiment, Callback onClose, bool playCinematic) = 0;
    virtual void ShowTrainingCard(Ptr<IUpgradePresenter> upgradeOfType, Ptr<IRegimentUpgradeSetPresenter> upgradeSet,
                                  Ptr<IRegimentPresenter> regiment,
                                  Ptr<IRegimentUpgradeSetItemPresenter> upgradeSetItem, Callback handleOnUpgrade,
                                  Callback handleOnUpgradeClose) = 0;
    virtual Held<IPopup> ShowSetRewards(Ptr<IRegimentUpgradeSetPresenter> upgradeSet, Ptr<IRegimentPresenter> regiment,
                                        StatWidgets statWidgets, Callback finishUpgradeSet) = 0;
    virtual void ShowUnavailableRegimentPopup(Ptr<IRegimentPresenter> regiment, Callback onClosed) = 0;
    virtual Held<IPopup> ShowPickRegimentsPopup(Ptr<BattleResultsInfo> result, RegimentCallback onSeletedRegiment,
                                                const RegimentDisplayOptions& options) = 0;
    virtual Held<IPopup> ShowPickRegimentsPopup(std::vector<std::string> regimentIds,
                                                RegimentCallback onSeletedRegiment,
                                                const RegimentDisplayOptions& options) = 0;
    virtual Held<IPopup> ShowExpeditionRewardsPopup(std::vector<std::string> regiments, AmountByRegiment unitXPs,
                                                    AmountByRegiment xpGained, AmountByRegiment currentStackSizes,
                                                    Callback onClosed) = 0;
    /// Returns null before the configuration is loaded.
    virtual Held<IPopup> ShowVorgauntLevelUp() = 0;
    virtual void ShowItemSystemAnnouncementPopup(ProjectType dataProjectType) = 0;

    // Players
    virtual Held<IPopup> ShowNameInputPopup(Callback onConfirm, Callback onCancel, std::string confirmButtonText) = 0;
    virtual void ShowPlayerProfile(Ptr<PlayerRanking> ranking) = 0;
    virtual void ShowPlayerProfile(Ptr<MonthlyRanking> ranking) = 0;
    virtual Held<IPopup> ShowPlayerProfile(std::string requestedUserId, std::string playerName, int points) = 0;
    /// Does nothing while another popup is shown.
    virtual void ShowBracketInfoPopup(std::vector<Ptr<IRewardPreviewPresenter>> rewards, int bracket,
                                      Callback onClosed) = 0;
    /// Any thread.
    virtual void ShowConflict_LoginToExistingUser(Ptr<PublicPlayerProfile> publicPlayerProfile,
                                                  std::string socialId) = 0;

    // The app
    virtual void ShowSettingsScreen() = 0;
    virtual void ShowCredits() = 0;
    virtual void ShowConfirmLanguagePopup(std::string languageCode, Callback onSuccess) = 0;
    virtual void ShowAppExitPopup(Callback callback) = 0;
    /// Title and message are text keys. Does nothing on the newer network stack, which has popups of its own.
    virtual void ShowNetworkOperationFailedPopup(std::string title, std::string msg, Callback onClose) = 0;

    // Generic popups: T derives from GenericPopupBase
    template <class T>
    T& ShowGenericPopup() {
        return static_cast<T&>(ShowGenericPopup(engine::Class::Of<T>()));
    }
    template <class T>
    T& ShowGenericPopupShort() {
        return static_cast<T&>(ShowGenericPopupShort(engine::Class::Of<T>()));
    }
    template <class T>
    engine::Routine ShowGenericPopupEnum(std::function<void(T&)> onLoaded) {
        return ShowGenericPopupEnum(engine::Class::Of<T>(), [onLoaded](GenericPopupBase& popup) {
            CallIfSet(onLoaded, static_cast<T&>(popup));
        });
    }

protected:
    virtual Held<IPopup> Open(const std::type_info& kind, const void* request) = 0;
    virtual GenericPopupBase& ShowGenericPopup(const engine::Class& question) = 0;
    virtual GenericPopupBase& ShowGenericPopupShort(const engine::Class& question) = 0;
    virtual engine::Routine ShowGenericPopupEnum(const engine::Class& question,
                                                 std::function<void(GenericPopupBase&)> onLoaded) = 0;
};

}  // namespace Diza
