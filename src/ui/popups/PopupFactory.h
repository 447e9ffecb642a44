#pragma once
#include "engine/container/parameters.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/popups/PopupOpeners.h"
#include "ui/popups/PopupStack.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class GameModel;
class IAssetReference;
class ICrashlyticsService;
class INetworkService;
class IPurchaseService;
class IResourcesManager;
class ITutorialService;
class ScreenServices;
struct ShopOffer;
struct VorgauntLevelModel;
enum class ParsedShopCategory;

/// Opens the standard popups itself, and those of the features through their openers.
class PopupFactory final : public base::Object, public IPopupFactory {
public:
    /// Most of the services need the popup factory themselves.
    PopupFactory(engine::Container& container, engine::SignalBus& signals, engine::Lazy<IResourcesManager> resources,
                 engine::Lazy<IViewPresenter> viewPresenter, engine::Lazy<ScreenServices> screens,
                 engine::Lazy<ITutorialService> tutorials, engine::Lazy<INetworkService> network,
                 engine::Lazy<ICrashlyticsService> crashlytics, engine::Lazy<GameModel> gameModel,
                 engine::Lazy<IPurchaseService> purchases, engine::Lazy<VorgauntLevelModel> level);

    using IPopupFactory::Open;
    using IPopupFactory::ShowGenericPopup;
    using IPopupFactory::ShowGenericPopupEnum;
    using IPopupFactory::ShowGenericPopupShort;

    bool IsPopupActive() const override;
    void CloseCurrentPopup() override;
    void CloseAllPopups() override;
    void SetCurrentPopup(Held<IPopup> popup) override;
    void SetOnConsumablePopupClosed(ConsumablePopupClosed callback) override;
    void ShowNotEnoughResourcesPopup(Ptr<ICostPresenter> presenter, std::string popupSource,
                                     PopupCallback onLoad = {}) override;
    void ShowNotEnoughDiamondsPopup(Ptr<ICostPresenter> diamonds, std::string currencySource,
                                    PopupCallback onLoad = {}) override;
    void ShowSubstituteResourcePopup(Ptr<ICostPresenter> cost, Callback onConfirm, Callback onCancel) override;
    Held<IPopup> ShowConfirmPurchasePopup(int diamonds, FlagCallback onPurchaseConfirmed,
                                          Callback onPurchaseDenied) override;
    void ShowMerchantConfirmationPopup(Ptr<IMerchantElementPresenter> merchantElement,
                                       IMerchantActions& merchantActions, Callback onConfirm,
                                       Callback onCancel) override;
    Held<IPopup> ShowBuySlotPopup(Ptr<IExpeditionSlotPresenter> slot, Callback onConfirm, Callback onCancel) override;
    Held<IPopup> ShowSellCardPopup(Ptr<IUpgradePresenter> upgrade, UpgradeCallback onConfirm,
                                   Callback onCancel) override;
    Held<IPopup> ShowConvertPopup(Ptr<IMatchable> item, ConvertCallback onConfirm, Callback onCancel) override;
    InstaFinishPopupWidget& ShowInstaFinishPopup() override;
    void ShowRecoverAllUnitsInstaFinishPopup(Callback onConfirm, Callback onCancel) override;
    void ShowRecoverUnitInstaFinishPopup(Ptr<IRegimentPresenter> regiment, Callback onConfirm,
                                         Callback onCancel) override;
    void ShowStartProvinceExplorationPopup(Ptr<IProvincePresenter> province, Callback onConfirm,
                                           Callback onCancel) override;
    void ShowInstaFinishProvinceExplorationPopup(Ptr<IProvincePresenter> province, Callback onConfirm,
                                                 Callback onCancel) override;
    engine::Routine GetPaymentProccessingPopup(PopupCallback onLoaded) override;
    Held<IPopup> ShowPaymentWaitingForResponsePopup() override;
    void ShowPaymentFailedPopup(std::string localizedTitle, std::string localizedText, bool reloadWorldMapOnClose,
                                PopupCallback onLoad = {}, Callback onClose = {}) override;
    Held<IPopup> ShowPaymentSuccessfulPopup(Ptr<IResourcePresenter> paymentReward) override;
    Held<IPopup> ShowPaymentSuccessfulPopup(std::string title, std::string message) override;
    Held<IPopup> ShowPaymentSuccessfulPopup(std::vector<Ptr<IResourcePresenter>> rewards) override;
    Held<IPopup> ShowSubscriptionOngoingPopup(std::string source, Callback onClose) override;
    Held<IPopup> ShowSubscriptionEndedPopup(Ptr<ISubscriptionPresenter> subscription, Callback onClose) override;
    void ShowDailyOfferPopup(Callback onClose) override;
    Held<IPopup> ShowNotEnoughRegimentsPopup(Ptr<ICostPresenter> cost, int minToBring, Callback onConfirm,
                                             Callback onCancel) override;
    void ShowConsumablePopup(Ptr<IRegimentPresenter> regiment, FlagCallback onClose) override;
    Held<IPopup> ShowConsumableConfirmationPopup(int lostXpAmount, FlagCallback onClose) override;
    void ShowDustApplicationPopup(std::string regimentId, FlagCallback onClose) override;
    void ShowUnlockUnitPopup(Ptr<IRegimentPresenter> regiment, Callback onClose, bool playCinematic) override;
    void ShowTrainingCard(Ptr<IUpgradePresenter> upgradeOfType, Ptr<IRegimentUpgradeSetPresenter> upgradeSet,
                          Ptr<IRegimentPresenter> regiment, Ptr<IRegimentUpgradeSetItemPresenter> upgradeSetItem,
                          Callback handleOnUpgrade, Callback handleOnUpgradeClose) override;
    Held<IPopup> ShowSetRewards(Ptr<IRegimentUpgradeSetPresenter> upgradeSet, Ptr<IRegimentPresenter> regiment,
                                StatWidgets statWidgets, Callback finishUpgradeSet) override;
    void ShowUnavailableRegimentPopup(Ptr<IRegimentPresenter> regiment, Callback onClosed) override;
    Held<IPopup> ShowPickRegimentsPopup(Ptr<BattleResultsInfo> result, RegimentCallback onSeletedRegiment,
                                        const RegimentDisplayOptions& options) override;
    Held<IPopup> ShowPickRegimentsPopup(std::vector<std::string> regimentIds, RegimentCallback onSeletedRegiment,
                                        const RegimentDisplayOptions& options) override;
    Held<IPopup> ShowExpeditionRewardsPopup(std::vector<std::string> regiments, AmountByRegiment unitXPs,
                                            AmountByRegiment xpGained, AmountByRegiment currentStackSizes,
                                            Callback onClosed) override;
    Held<IPopup> ShowVorgauntLevelUp() override;
    void ShowItemSystemAnnouncementPopup(ProjectType dataProjectType) override;
    Held<IPopup> ShowNameInputPopup(Callback onConfirm, Callback onCancel, std::string confirmButtonText) override;
    void ShowPlayerProfile(Ptr<PlayerRanking> ranking) override;
    void ShowPlayerProfile(Ptr<MonthlyRanking> ranking) override;
    Held<IPopup> ShowPlayerProfile(std::string requestedUserId, std::string playerName, int points) override;
    void ShowBracketInfoPopup(std::vector<Ptr<IRewardPreviewPresenter>> rewards, int bracket,
                              Callback onClosed) override;
    void ShowConflict_LoginToExistingUser(Ptr<PublicPlayerProfile> publicPlayerProfile, std::string socialId) override;
    void ShowSettingsScreen() override;
    void ShowCredits() override;
    void ShowConfirmLanguagePopup(std::string languageCode, Callback onSuccess) override;
    void ShowAppExitPopup(Callback callback) override;
    void ShowNetworkOperationFailedPopup(std::string title, std::string msg, Callback onClose) override;

protected:
    Held<IPopup> Open(const std::type_info& kind, const void* request) override;
    GenericPopupBase& ShowGenericPopup(const engine::Class& question) override;
    GenericPopupBase& ShowGenericPopupShort(const engine::Class& question) override;
    engine::Routine ShowGenericPopupEnum(const engine::Class& question,
                                         std::function<void(GenericPopupBase&)> onLoaded) override;

private:
    void HideTooltip();
    /// For a popup that says what the player lacks: it closes once that is no longer so.
    PopupCallback WhileMissing(Ptr<ICostPresenter> cost, PopupCallback onLoad);
    void ShowWayToShop(Ptr<ICostPresenter> cost, std::string title, std::function<ShopOffer()> offer,
                       ParsedShopCategory category, PopupCallback onLoad);
    void OnConsumablePopupClosed(const Ptr<IRegimentPresenter>& regiment, bool didRegimentChangeXp);
    engine::Routine LoadGenericPopup(const engine::Class* question, std::function<void(GenericPopupBase&)> onLoaded);

    engine::SignalBus& _signals;
    engine::Lazy<IResourcesManager> _resources;
    engine::Lazy<IViewPresenter> _viewPresenter;
    engine::Lazy<ScreenServices> _screens;
    engine::Lazy<ITutorialService> _tutorials;
    engine::Lazy<INetworkService> _network;
    engine::Lazy<ICrashlyticsService> _crashlytics;
    engine::Lazy<GameModel> _gameModel;
    engine::Lazy<IPurchaseService> _purchases;
    engine::Lazy<VorgauntLevelModel> _level;
    PopupOpeners _openers;
    ConsumablePopupClosed _onConsumablePopupClosed;
    PopupStack _popups;

    // Created at their first use and reused after that
    Held<IPopup> _dailyOfferPopup;
    Held<IPopup> _settingsScreen;
    Held<IPopup> _itemSystemAnnouncementPopup;
    Held<IPopup> _upgradePopup;
};

}  // namespace Diza
