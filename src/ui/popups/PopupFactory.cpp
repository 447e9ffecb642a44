#include "ui/popups/PopupFactory.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "engine/ui/UIPanel.h"
#include "foundation/ParsedReward.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/DizaTime.h"
#include "frame/IGameFlow.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/routines/nextFrame.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/economy/resourceTypes.h"
#include "meta/presenters/CostPresenter.h"
#include "meta/purchases/IPurchaseService.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/economyRecords.h"
#include "model/player/VorgauntLevelModel.h"
#include "model/signals/shopSignals.h"
#include "model/state/ParsedShopProduct.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ShopModel.h"
#include "net/INetworkService.h"
#include "net/signon/socialSignals.h"
#include "ui/localization/ConfirmChangeLanguagePopupWidget.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/network/connectionPopups.h"
#include "ui/popups/generic/ConfirmPurchasePopup.h"
#include "ui/popups/generic/GenericPopupBase.h"
#include "ui/popups/payment/paymentPopups.h"
#include "ui/popups/purchase/BuySlotPopup.h"
#include "ui/popups/purchase/SellCardPopup.h"
#include "ui/popups/purchase/resourcePopups.h"
#include "ui/popups/waiting/StartProvinceExplorationPopup.h"
#include "ui/popups/waiting/instaFinishPopups.h"
#include "ui/popups/whilePriceStands.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/tooltips/TooltipPool.h"
#include "ui/views/ScreenServices.h"

namespace Diza {

namespace {

enum class Shortage { Diamonds, Gold, WarCoins, FactionTokens };

constexpr std::pair<std::string_view, Shortage> Shortages[] = {
    {"hardCurrency", Shortage::Diamonds},
    {"war_coins", Shortage::WarCoins},
    {"faction1_coins", Shortage::FactionTokens},
    {"faction2_coins", Shortage::FactionTokens},
    {"faction3_coins", Shortage::FactionTokens},
    {"faction4_coins", Shortage::FactionTokens},
    {"faction5_coins", Shortage::FactionTokens},
    {"faction_energy", Shortage::Diamonds},
    {"gold", Shortage::Gold},
};

/// Returns false once the player has taken all that the shop has on its shelf of diamonds today.
bool SellsDiamonds(const Ptr<ParsedUserState>& player) {
    return !player || !player->shop || std::ranges::any_of(player->shop->products, [](const auto& product) {
        return product->uiCategory == ParsedShopCategory::Diamonds && product->IsOnSale(DizaTime::UtcNowUnix());
    });
}

GenericPopupBase& AskQuestion(const engine::SceneObject& frame, const engine::Class& question) {
    auto& popup = dynamic_cast<GenericPopupBase&>(UiUtils::DuplicateIntoUIRoot(frame).AddComponent(question));
    popup.Show();
    return popup;
}

}  // namespace

PopupFactory::PopupFactory(engine::Container& container, engine::SignalBus& signals,
                           engine::Lazy<IResourcesManager> resources, engine::Lazy<IViewPresenter> viewPresenter,
                           engine::Lazy<ScreenServices> screens, engine::Lazy<ITutorialService> tutorials,
                           engine::Lazy<INetworkService> network, engine::Lazy<ICrashlyticsService> crashlytics,
                           engine::Lazy<GameModel> gameModel, engine::Lazy<IPurchaseService> purchases,
                           engine::Lazy<VorgauntLevelModel> level)
    : _signals(signals),
      _resources(resources),
      _viewPresenter(viewPresenter),
      _screens(screens),
      _tutorials(tutorials),
      _network(network),
      _crashlytics(crashlytics),
      _gameModel(gameModel),
      _purchases(purchases),
      _level(level),
      _openers(container) {
    if (PopupOpeners::listed) PopupOpeners::listed(_openers);
}

// The current popup

bool PopupFactory::IsPopupActive() const { return PopupStack::IsShown(_settingsScreen) || _popups.IsAnyShown(); }

void PopupFactory::CloseCurrentPopup() {
    // The settings lie under the popups that they open.
    if (!_popups.CloseCurrent() && PopupStack::IsShown(_settingsScreen)) _settingsScreen->Close();
    HideTooltip();
}

void PopupFactory::CloseAllPopups() {
    _popups.CloseAllButNews();                                              // those outlast their screen, too
    while (PopupStack::IsShown(_settingsScreen)) _settingsScreen->Close();  // the list of languages closes first
    HideTooltip();
}

void PopupFactory::HideTooltip() {
    if (const auto tooltips = _screens->TooltipPool()) tooltips->HideCurrentTooltip();
}

void PopupFactory::SetCurrentPopup(Held<IPopup> popup) { _popups.Track(std::move(popup)); }

Held<IPopup> PopupFactory::Open(const std::type_info& kind, const void* request) {
    return _popups.Track(_openers.Open(kind, request));
}

// Prices

void PopupFactory::ShowNotEnoughResourcesPopup(Ptr<ICostPresenter> presenter, std::string popupSource,
                                               PopupCallback onLoad) {
    const std::string name = Localized(presenter->TypeName());
    const auto title = [&] { return Localized("resources_notenoughresource", name); };
    const auto row =
        std::ranges::find(Shortages, presenter->Type(), [](const auto& shortage) { return shortage.first; });
    const auto tell = [&](std::string headline, std::string text) {
        ShowPaymentFailedPopup(std::move(headline), std::move(text), false, WhileMissing(presenter, onLoad));
    };
    if (row == std::end(Shortages)) return tell(title(), Localized("not_enough_resource_popup_description", name));

    switch (row->second) {
    case Shortage::Diamonds:
        return ShowNotEnoughDiamondsPopup(presenter, popupSource, onLoad);
    case Shortage::Gold:
        return ShowWayToShop(
            presenter, title(), [] { return ShopOffer{"not_enough_gold_popup_description"}; }, ParsedShopCategory::Gold,
            onLoad);
    case Shortage::WarCoins:
        return tell(title(), Localized("not_enough_war_coins_popup_description"));
    case Shortage::FactionTokens:
        return tell(Localized("faction_merchant_notenoughresources_title", name),
                    Localized("faction_merchant_notenoughresources_description", name));
    }
}

PopupCallback PopupFactory::WhileMissing(Ptr<ICostPresenter> cost, PopupCallback onLoad) {
    return [this, cost, onLoad](IPopup& popup) {
        popup.KeepWhile(WhilePriceStands(cost, *_viewPresenter));
        CallIfSet(onLoad, popup);
    };
}

void PopupFactory::ShowNotEnoughDiamondsPopup(Ptr<ICostPresenter> diamonds, std::string, PopupCallback onLoad) {
    const auto offer = [this] {
        return SellsDiamonds(_gameModel->User().State())
                   ? ShopOffer{"Not_Enough_Diamonds_ShopAvailable_Popup_Description"}
                   : ShopOffer{"Not_Enough_Diamonds_ShopSoldOut_Popup_Description", true};
    };
    ShowWayToShop(diamonds, Localized("Not_Enough_Diamonds_ShopAvailable_Popup_Title"), offer,
                  ParsedShopCategory::Diamonds, onLoad);
}

void PopupFactory::ShowWayToShop(Ptr<ICostPresenter> cost, std::string title, std::function<ShopOffer()> offer,
                                 ParsedShopCategory category, PopupCallback onLoad) {
    const Callback openShop = [this, category] { _signals.Fire(OpenShopSignal{"", category}); };
    const PopupCallback told = WhileMissing(cost, std::move(onLoad));
    const auto show = [=, this](Ref<engine::Object>) {
        const auto popup = _popups.Track(Make<NotEnoughDiamondsPopup>(
            cost, openShop, nullptr, title, offer, Localized("Not_Enough_Diamonds_ShopAvailable_Popup_Button")));
        told(*popup);
    };
    _resources->LoadAsync(UiUtils::Templates().UI.GetPath<NotEnoughDiamondsPopupWidget>(), Guard(this, show));
}

void PopupFactory::ShowSubstituteResourcePopup(Ptr<ICostPresenter> cost, Callback onConfirm, Callback onCancel) {
    _viewPresenter->CanAfford(cost, false);  // writes what is missing into the cost
    const Ptr<ICostPresenter> diamonds = _viewPresenter->GetHCNecessaryForSubstitution(cost);
    cost->SetHCAmount(RoundHalfEven(diamonds->Amount()));
    _popups.Track(Make<BuyResourcePopup>(*_viewPresenter, cost, diamonds, onConfirm, onCancel, *this));
}

Held<IPopup> PopupFactory::ShowConfirmPurchasePopup(int diamonds, FlagCallback onPurchaseConfirmed,
                                                    Callback onPurchaseDenied) {
    CloseCurrentPopup();
    const auto popup = _resources->GetInstance<ConfirmPurchasePopup>();
    popup->SetPrice(Make<CostPresenter>(ResourceTypes::HardCurrency, diamonds));
    popup->OnPurchaseConfirmed = std::move(onPurchaseConfirmed);
    popup->OnPurchaseDenied = std::move(onPurchaseDenied);
    return _popups.Track(popup);
}

void PopupFactory::ShowMerchantConfirmationPopup(Ptr<IMerchantElementPresenter> merchantElement,
                                                 IMerchantActions& merchantActions, Callback onConfirm,
                                                 Callback onCancel) {
    Open(MerchantConfirmationPopupRequest{merchantElement, merchantActions, onConfirm, onCancel});
}

Held<IPopup> PopupFactory::ShowBuySlotPopup(Ptr<IExpeditionSlotPresenter> slot, Callback onConfirm, Callback onCancel) {
    const auto popup = _resources->CreateInstanceFromPath<BuySlotPopup>(UiUtils::Templates().EXPEDITION_BUY_SLOT_POPUP);
    popup->OnHidden = Guard(this, [this, popup] { _popups.Forget(popup.Get()); });
    popup->OnConfirm = std::move(onConfirm);
    popup->OnCancel = std::move(onCancel);
    popup->Setup(slot);
    return _popups.Track(popup);
}

Held<IPopup> PopupFactory::ShowSellCardPopup(Ptr<IUpgradePresenter> upgrade, UpgradeCallback onConfirm,
                                             Callback onCancel) {
    return _popups.Track(Make<SellCardPopup>("Popup_SellUpgrade_Title", "Popup_SellUpgrade_Description",
                                             "Barracks_Button_Sell_Confirm", upgrade, onConfirm, onCancel));
}

Held<IPopup> PopupFactory::ShowConvertPopup(Ptr<IMatchable> item, ConvertCallback onConfirm, Callback onCancel) {
    return Open(ConvertPopupRequest{item, onConfirm, onCancel});
}

// Waiting times

InstaFinishPopupWidget& PopupFactory::ShowInstaFinishPopup() {
    return *_resources->GetInstance<InstaFinishPopupWidget>();
}

void PopupFactory::ShowRecoverAllUnitsInstaFinishPopup(Callback onConfirm, Callback onCancel) {
    _popups.Track(Make<RecoverAllUnitsInstaFinishPopup>(*_viewPresenter, onConfirm, onCancel));
}

void PopupFactory::ShowRecoverUnitInstaFinishPopup(Ptr<IRegimentPresenter> regiment, Callback onConfirm,
                                                   Callback onCancel) {
    _popups.Track(Make<RecoverUnitInstaFinishPopup>(regiment, onConfirm, onCancel));
}

void PopupFactory::ShowStartProvinceExplorationPopup(Ptr<IProvincePresenter> province, Callback onConfirm,
                                                     Callback onCancel) {
    _popups.Track(Make<StartProvinceExplorationPopup>(province, onConfirm, onCancel, *_purchases));
}

void PopupFactory::ShowInstaFinishProvinceExplorationPopup(Ptr<IProvincePresenter> province, Callback onConfirm,
                                                           Callback onCancel) {
    _popups.Track(Make<ExploreProvinceInstaFinishPopup>(ShowInstaFinishPopup(), province, onConfirm, onCancel));
}

// Payments

engine::Routine PopupFactory::GetPaymentProccessingPopup(PopupCallback onLoaded) {
    const auto source = std::make_shared<Ref<engine::SceneObject>>();
    co_yield _resources->LoadAsyncEnum<engine::SceneObject>(
        UiUtils::Templates().PAYMENT_PROCCESSING_POPUP,
        [source](Ref<engine::SceneObject> loaded) { *source = loaded; });
    if (*source)
        CallIfSet(onLoaded, *_popups.Track(UiUtils::DuplicateIntoUIRoot(**source).Get<IPopup>()));
    else
        _crashlytics->RecordException("[PopupFactory]", "Cant LoadAsyncEnum GetPaymentProccessingPopup");
}

Held<IPopup> PopupFactory::ShowPaymentWaitingForResponsePopup() { return Make<PaymentConnectingToServerPopup>(); }

void PopupFactory::ShowPaymentFailedPopup(std::string localizedTitle, std::string localizedText,
                                          bool reloadWorldMapOnClose, PopupCallback onLoad, Callback onClose) {
    const Callback close = [onClose, reloadWorldMapOnClose] {
        CallIfSet(onClose);
        if (!reloadWorldMapOnClose) return;
        DebugLog::AddBreadcrumb("Payment failed: Reloading Worldmap");
        IGameFlow::Instance()->ReloadMetaGame();
    };
    const std::string button =
        Localized(reloadWorldMapOnClose ? "Shop_InAppPurchaseValidationFailed_popup_reloadGameButtonText"
                                        : "Shop_InAppPurchaseValidationFailed_popup_closeButtonText");
    const auto show = [=, this](Ref<engine::Object>) {
        const auto widget = _resources->GetInstance<PaymentFailedPopupWidget>();
        widget->Show(localizedTitle, localizedText, button, close);
        CallIfSet(onLoad, *_popups.Track(Make<PaymentFailedPopup>(*widget, close)));
    };
    _resources->LoadAsync(UiUtils::Templates().UI.GetPath<PaymentFailedPopupWidget>(), Guard(this, show));
}

Held<IPopup> PopupFactory::ShowPaymentSuccessfulPopup(Ptr<IResourcePresenter> paymentReward) {
    return _popups.Track(Make<PaymentSuccessfulPopup>(paymentReward, _signals));
}

Held<IPopup> PopupFactory::ShowPaymentSuccessfulPopup(std::string title, std::string message) {
    return _popups.Track(Make<PaymentSuccessfulPopup>(std::move(title), std::move(message), _signals));
}

Held<IPopup> PopupFactory::ShowPaymentSuccessfulPopup(std::vector<Ptr<IResourcePresenter>> rewards) {
    return _popups.Track(Make<PaymentSuccessfulMultipleRewardPopup>(std::move(rewards), _signals));
}

Held<IPopup> PopupFactory::ShowSubscriptionOngoingPopup(std::string source, Callback onClose) {
    if (const auto subscription = _viewPresenter->GetSubscription())
        return Open(SubscriptionPopupRequest{subscription, false, source, onClose});
    CoreLogger::Error(LoggerDavorudad::Davorudad_Debug, "Subscription presenter is null but you are trying to show it");
    return {};
}

Held<IPopup> PopupFactory::ShowSubscriptionEndedPopup(Ptr<ISubscriptionPresenter> subscription, Callback onClose) {
    return Open(SubscriptionPopupRequest{subscription, true, {}, onClose});
}

void PopupFactory::ShowDailyOfferPopup(Callback onClose) {
    _dailyOfferPopup = Open(DailyOfferPopupRequest{_dailyOfferPopup, onClose});
}

// The army

Held<IPopup> PopupFactory::ShowNotEnoughRegimentsPopup(Ptr<ICostPresenter>, int minToBring, Callback onConfirm,
                                                       Callback onCancel) {
    return Make<NotEnoughRegimentsPopup>(*_viewPresenter, minToBring, onConfirm, onCancel);
}

void PopupFactory::SetOnConsumablePopupClosed(ConsumablePopupClosed callback) {
    _onConsumablePopupClosed = std::move(callback);
}

void PopupFactory::ShowConsumablePopup(Ptr<IRegimentPresenter> regiment, FlagCallback onClose) {
    const auto close = [this, regiment, onClose](bool didRegimentChangeXp) {
        OnConsumablePopupClosed(regiment, didRegimentChangeXp);
        CallIfSet(onClose, didRegimentChangeXp);
    };
    Open(ConsumablePopupRequest{regiment, Guard(this, close)});
}

void PopupFactory::OnConsumablePopupClosed(const Ptr<IRegimentPresenter>& regiment, bool didRegimentChangeXp) {
    _popups.ForgetCurrent();
    CallIfSet(_onConsumablePopupClosed, regiment, didRegimentChangeXp);
    if (!didRegimentChangeXp) return;
    const std::string batch = "UltraProgression_ApplyDust";
    if (_tutorials->GetProgressForBatch(batch) && !_tutorials->IsTutorialFinished(batch))
        _tutorials->TryStartingTutorial(TutorialEntryPoint::Any);
}

Held<IPopup> PopupFactory::ShowConsumableConfirmationPopup(int lostXpAmount, FlagCallback onClose) {
    return Open(ConsumableConfirmationPopupRequest{lostXpAmount, onClose});
}

void PopupFactory::ShowDustApplicationPopup(std::string regimentId, FlagCallback onClose) {
    Open(DustApplicationPopupRequest{regimentId, onClose});
}

void PopupFactory::ShowUnlockUnitPopup(Ptr<IRegimentPresenter> regiment, Callback onClose, bool playCinematic) {
    Open(UnlockUnitPopupRequest{regiment, _popups.ThenForget(onClose), playCinematic});
}

void PopupFactory::ShowTrainingCard(Ptr<IUpgradePresenter> upgradeOfType, Ptr<IRegimentUpgradeSetPresenter> upgradeSet,
                                    Ptr<IRegimentPresenter> regiment,
                                    Ptr<IRegimentUpgradeSetItemPresenter> upgradeSetItem, Callback handleOnUpgrade,
                                    Callback handleOnUpgradeClose) {
    const auto closed = [this, handleOnUpgradeClose] {
        _popups.Forget(_upgradePopup.Get());
        CallIfSet(handleOnUpgradeClose);
    };
    _upgradePopup = Open(TrainingCardPopupRequest{_upgradePopup, upgradeOfType, upgradeSet, regiment, upgradeSetItem,
                                                  handleOnUpgrade, Guard(this, closed)});
}

Held<IPopup> PopupFactory::ShowSetRewards(Ptr<IRegimentUpgradeSetPresenter> upgradeSet,
                                          Ptr<IRegimentPresenter> regiment, StatWidgets statWidgets,
                                          Callback finishUpgradeSet) {
    return Open(
        SetRewardsPopupRequest{upgradeSet, regiment, std::move(statWidgets), _popups.ThenForget(finishUpgradeSet)});
}

void PopupFactory::ShowUnavailableRegimentPopup(Ptr<IRegimentPresenter> regiment, Callback onClosed) {
    Open(UnavailableRegimentPopupRequest{regiment, _popups.ForgetThen(onClosed)});
}

Held<IPopup> PopupFactory::ShowPickRegimentsPopup(Ptr<BattleResultsInfo> result, RegimentCallback onSeletedRegiment,
                                                  const RegimentDisplayOptions& options) {
    return Open(PickRegimentsPopupRequest{result, {}, onSeletedRegiment, options, _popups.ForgetThen({})});
}

Held<IPopup> PopupFactory::ShowPickRegimentsPopup(std::vector<std::string> regimentIds,
                                                  RegimentCallback onSeletedRegiment,
                                                  const RegimentDisplayOptions& options) {
    return Open(
        PickRegimentsPopupRequest{{}, std::move(regimentIds), onSeletedRegiment, options, _popups.ForgetThen({})});
}

Held<IPopup> PopupFactory::ShowExpeditionRewardsPopup(std::vector<std::string> regiments, AmountByRegiment unitXPs,
                                                      AmountByRegiment xpGained, AmountByRegiment currentStackSizes,
                                                      Callback onClosed) {
    return Open(
        ExpeditionRewardsPopupRequest{regiments, unitXPs, xpGained, currentStackSizes, _popups.ForgetThen(onClosed)});
}

Held<IPopup> PopupFactory::ShowVorgauntLevelUp() {
    const Ptr<ParsedConfigFile> config = _gameModel->Config().ConfigFile();
    if (!config) return {};
    int reward = 0;  // of all levels that the player has risen by since the last popup
    for (int level = _level->PreviousVorgauntLevel; level < _level->CurrentVorgauntLevel; ++level)
        reward += config->vorgauntLevels.at(level)->rewards.at(0)->amount;
    return Open(VorgauntLevelUpPopupRequest{reward});
}

void PopupFactory::ShowItemSystemAnnouncementPopup(ProjectType dataProjectType) {
    _itemSystemAnnouncementPopup =
        Open(ItemSystemAnnouncementPopupRequest{_itemSystemAnnouncementPopup, dataProjectType});
}

// Players

Held<IPopup> PopupFactory::ShowNameInputPopup(Callback onConfirm, Callback onCancel, std::string confirmButtonText) {
    CloseCurrentPopup();
    return Open(NameInputPopupRequest{_popups.ThenForget(onConfirm), _popups.ThenForget(onCancel), confirmButtonText});
}

void PopupFactory::ShowPlayerProfile(Ptr<PlayerRanking> ranking) {
    Open(PlayerProfilePopupRequest{.ranking = ranking});
}

void PopupFactory::ShowPlayerProfile(Ptr<MonthlyRanking> ranking) {
    Open(PlayerProfilePopupRequest{.monthlyRanking = ranking});
}

Held<IPopup> PopupFactory::ShowPlayerProfile(std::string requestedUserId, std::string playerName, int points) {
    return Open(PlayerProfilePopupRequest{{}, {}, requestedUserId, playerName, points});
}

void PopupFactory::ShowBracketInfoPopup(std::vector<Ptr<IRewardPreviewPresenter>> rewards, int bracket,
                                        Callback onClosed) {
    if (_popups.IsCurrentShown()) return;
    Open(BracketInfoPopupRequest{std::move(rewards), bracket, _popups.ThenForget(onClosed)});
}

void PopupFactory::ShowConflict_LoginToExistingUser(Ptr<PublicPlayerProfile> publicPlayerProfile,
                                                    std::string socialId) {
    const Callback accept = [this] { _signals.Fire(ClientAcceptedSwitchingUserSignal{}); };
    const Callback decline = [this] { _signals.Fire(ClientDeclinedSwitchingUserSignal{}); };
    RunInNextFrame(Guard(this, [=, this] {
        Open(SwitchToExistingUserPopupRequest{accept, decline, publicPlayerProfile, socialId});
    }));
}

// The app

void PopupFactory::ShowSettingsScreen() { _settingsScreen = _openers.Open(SettingsScreenRequest{_settingsScreen}); }

void PopupFactory::ShowCredits() {
    Open(CreditsPopupRequest{Guard(this, [this] { CloseCurrentPopup(); })});
}

void PopupFactory::ShowConfirmLanguagePopup(std::string languageCode, Callback onSuccess) {
    const auto popup = _resources->CreateInstanceFromPath<ConfirmChangeLanguagePopupWidget>(
        UiUtils::Templates().CONFIRM_LANGUAGE_POPUP);
    popup->Show(std::move(languageCode), std::move(onSuccess));
    _popups.Track(popup);
}

void PopupFactory::ShowAppExitPopup(Callback callback) { Open(AppExitPopupRequest{callback}); }

void PopupFactory::ShowNetworkOperationFailedPopup(std::string title, std::string msg, Callback onClose) {
    if (_network->UseNewNetworkStack()) return;
    const auto popup = Make<RetryConnectionPopup>();
    popup->Show(Localized(title), Localized(msg), {}, {},
                LocalizationManager::GetLocalizedString("NetOp_Failed_Ok", "Ok"), [onClose] { CallIfSet(onClose); });
    _popups.Track(popup);
}

// Generic popups

GenericPopupBase& PopupFactory::ShowGenericPopup(const engine::Class& question) {
    GenericPopupBase& popup =
        AskQuestion(*_resources->Load<engine::SceneObject>(UiUtils::Templates().GENERIC_POPUP), question);
    _popups.ForgetCurrent();
    return popup;
}

GenericPopupBase& PopupFactory::ShowGenericPopupShort(const engine::Class& question) {
    return AskQuestion(*_resources->Load<engine::SceneObject>(UiUtils::Templates().GENERIC_POPUP_SHORT), question);
}

engine::Routine PopupFactory::ShowGenericPopupEnum(const engine::Class& question,
                                                   std::function<void(GenericPopupBase&)> onLoaded) {
    return LoadGenericPopup(&question, std::move(onLoaded));
}

engine::Routine PopupFactory::LoadGenericPopup(const engine::Class* question,
                                               std::function<void(GenericPopupBase&)> onLoaded) {
    co_yield _resources->LoadAsyncEnum<engine::SceneObject>(UiUtils::Templates().GENERIC_POPUP);
    CallIfSet(onLoaded, ShowGenericPopup(*question));
}

}  // namespace Diza
