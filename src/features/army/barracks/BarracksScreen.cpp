#include "features/army/barracks/BarracksScreen.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/UIList.h"
#include "assets/settings/screenSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/container/SignalBus.h"
#include "engine/scene/SceneObject.h"
#include "features/army/equipment/IRegimentItemsScreen.h"
#include "features/army/figure/BarrackAnimations.h"
#include "features/army/promotion/PromotionInformation.h"
#include "features/army/stats/RegimentStatsHeaderWidget.h"
#include "features/army/stats/RegimentStatsListWidget.h"
#include "features/army/stats/RegimentStatsScreenView.h"
#include "features/army/unlocking/UnlockRegimentCommand.h"
#include "features/shop/items/ShopController.h"
#include "frame/Follow.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/features/FeatureType.h"
#include "frame/features/IFeatureController.h"
#include "frame/tracking/TrackingCallPresenter.h"
#include "frame/tracking/trackingRecords.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/contracts/IFactionService.h"
#include "meta/forge/IUltraProgressionMediator.h"
#include "meta/metaGameSignals.h"
#include "meta/presenters/ICostPresenter.h"
#include "model/config/FactionId.h"
#include "model/items/Slot.h"
#include "model/regiments/regimentSignals.h"
#include "services/tracking/ITrackLoadingTimeService.h"
#include "ui/cards/portraits/RegimentPortraitWidget.h"
#include "ui/cards/stats/RegimentStatWidget.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/expeditions/IExpeditionDataPresenter.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/shop/IShopItemPresenter.h"
#include "ui/presenters/stats/IAbilityPresenter.h"
#include "ui/presenters/stats/IStatPresenter.h"
#include "ui/presenters/upgrades/IRegimentUpgradeSetPresenter.h"
#include "ui/presenters/upgrades/IStarPromotionPresenter.h"
#include "ui/presenters/upgrades/StarPromotionPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/State.h"
#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/tooltips/PlainTextTooltipWidget.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

constexpr const char* BarracksTag = "[BarrackScreen]";

engine::Routine CallInNextFrame(Callback action) {
    co_yield engine::NextFrame{};
    action();
}

}  // namespace

// Entry and exit

BarracksScreen::BarracksScreen(IUIExecutor& executor, IViewPresenter& viewPresenter, IPopupFactory& popupFactory,
                               IRegimentItemsScreen& items, IFeatureController& featureController,
                               IFactionService& factionService, IUltraProgressionMediator& ultraProgressionMediator,
                               ITutorialService& tutorialService, ShopController& shop,
                               ITrackLoadingTimeService& loadingTimes, ICrashlyticsService& crashlytics,
                               engine::SignalBus& signals, Ptr<IAutoFitTooltipManager> tooltipManager,
                               const MasterAssetSettings& settings)
    : _executor(executor),
      _viewPresenter(viewPresenter),
      _popupFactory(popupFactory),
      _items(items),
      _featureController(featureController),
      _factionService(factionService),
      _ultraProgressionMediator(ultraProgressionMediator),
      _tutorialService(tutorialService),
      _shop(shop),
      _loadingTimes(loadingTimes),
      _crashlytics(crashlytics),
      _signals(signals),
      _tooltipManager(std::move(tooltipManager)),
      _assets(*settings.BarracksAssetSettings) {}

engine::Routine BarracksScreen::OnPreEntry() {
    const UIList& widgets = UiUtils::Templates().UI;
    co_yield UiUtils::ResourcesManager().PreloadAssetBundlesForAssetsEnum(
        {_assets.BARRACKS_PANEL, widgets.GetPath(typeid(RegimentStatsHeaderWidget)),
         widgets.GetPath(typeid(RegimentStatsListWidget)), widgets.GetPath(typeid(RegimentStatWidget)),
         widgets.GetPath(typeid(RegimentSingleStatWidget))});
}

void BarracksScreen::OnEntryWithArguments(AnimationInformation info) {
    const Ptr<IRegimentPresenter> regiment = RegimentToShow();
    if (!regiment) return _executor.CloseState();
    Init(regiment, true);
    if (!std::exchange(_wasReentry, false) && info.ShowBuildInAnimation) ShowTransitionInAnimation(info.Delay);
    _currentItem = nullptr;
    _abilities->RemoveAllAbilityHighlights();
}

void BarracksScreen::OnEntryWithArguments(Ptr<IRegimentPresenter> regiment) {
    Init(std::move(regiment), true);
    _abilities->RemoveAllAbilityHighlights();
    _currentItem = nullptr;
    _wasReentry = false;
    ShowTransitionInAnimation(0);
}

void BarracksScreen::OnEntryWithArguments(UnitUnlockedEvent event) {
    OnEntryWithArguments(event.unlockedRegiment);
    Cheer();
}

void BarracksScreen::OnEntryWithArguments(ItemEquippedEvent event) {
    OnEntryWithArguments(event.regiment);
    _items.LoadItems(event.regiment, {});
    _items.EquipItem(event.equippedItem);
    _regiment3d->LoadRegiment(event.regiment, *_view, Guard(this, [this, event] {
                                  AnimateTwice([this, event] { AnimateProperState(*event.regiment, event.slot()); });
                                  if (event.prevComparedStats)
                                      _regimentStats->ShowStatUpgradeAnimation(event.prevComparedStats);
                              }));
}

void BarracksScreen::OnExit(bool isReentry) {
    _wasReentry = isReentry;
    if (isReentry || !_view) return;
    StopListening();
    ShowTransitionOutAnimation();
}

void BarracksScreen::OnTransitionInAnimFinished() {
    TransitioningScreen::OnTransitionInAnimFinished();
    _regiment3d->RepositionModel(true);
}

void BarracksScreen::OnTransitionOutFinished() {
    TransitioningScreen::OnTransitionOutFinished();
    _view->Hide();
    _tooltipManager->HideCurrentTooltip();
    _regiment3d->Hide();
}

void BarracksScreen::Dispose() {
    _recoveries.End();
    _reloads.End();
    if (_regiment3d) _regiment3d->Dispose();
    StopListening();  // Needed even if the view is gone: the regiments would keep this screen alive.
    if (!_view) return;
    _view->Hide();
    _view->Dispose();
}

void BarracksScreen::StopListening() {
    if (const auto regiment = std::exchange(_listeningRegiment, nullptr)) regiment->UnregisterAsPurchaseObserver(*this);
    _viewPresenter.UnlistenUpgradeState(*this);
    SetCurrentRegiment(nullptr);
}

// Showing a regiment

void BarracksScreen::CreateViewIfNull() {
    if (_view) return;
    IResourcesManager& resources = UiUtils::ResourcesManager();
    _view = resources.CreateInstanceFromPath<BarracksScreenView>(_assets.BARRACKS_PANEL);
    _view->Object().SetActive(false);

    Ref<RegimentStatsScreenView>& sheet = _view->RegimentStatsView;
    if (!sheet) sheet = resources.GetInstance<RegimentStatsScreenView>(_view->RegimentStatsPosition, Vec3());
    sheet->Initialize();
    _regimentStats = Make<RegimentStatsScreen>(sheet->StatsHeader, sheet->StatsList);
    _abilities = Make<RegimentAbilitiesScreen>(_view->AbilitiesView, PrefabAssetReference());
    _items.Initialize(*_view->ItemsView);
    SetActiveOf(_view->ItemsView, true);

    _regiment3d = resources.InstantiatePrefab<Regiment3dWidget>(
        resources.Get<engine::SceneObject>(_assets.NEW_REGIMENT_SHOWOFF_CORNER));
    _regiment3d->Show();
    _view->SetRegiment3dWidget(_regiment3d);
    ConnectView();
}

void BarracksScreen::ConnectView() {
    using Self = BarracksScreen;
    // The view still receives taps during its closing animation, when the screen has no regiment any more.
    const auto whileEntered = [this](auto handler) {
        return Guard(this, [this, handler](auto... args) {
            if (_currentRegiment) (this->*handler)(args...);
        });
    };
    _view->OnInfoClickedAction = whileEntered(&Self::OnInfoClicked);
    _view->OnPromoteRegiment = whileEntered(&Self::OnPromoteRegimentClicked);
    _view->OnOpenConsumablePopup = whileEntered(&Self::OnOpenPotionPopupClicked);
    _view->Consumables().OnDustSelected = whileEntered(&Self::OnOpenDustPopupClicked);
    _view->FactionView->OnFactionButtonClicked = whileEntered(&Self::OnFactionClicked);
    _abilities->OnAbilityClicked = whileEntered(&Self::OnAbilityClicked);
    _items.SetOnItemClicked(whileEntered(&Self::OnItemClicked));
    _view->ItemsView->BagClicked.Add(this, &Self::OnBagClicked);
    _view->RegimentGrid->RegisterClickObserver(this, &Self::HandleOnClicked);
    _reloads = _signals.Subscribe<ControllersReloadedSignal>(this, &Self::OnControllersReloaded);
    Follow(
        _view.Get(), [this] { return _isOutdated && CanReload(); },
        [this](bool isDue) {
            if (isDue) ReloadScreenContent();
        });
    _recoveries = _signals.Subscribe<RegimentRecoveryFinishedSignal>(this, &Self::OnRecoveryFinished);
}

/// The forge, too, leads back to the regiment that the player has come from.
Ptr<IRegimentPresenter> BarracksScreen::RegimentToShow() {
    if (_currentRegiment) return _currentRegiment;
    const Ptr<ISelectedRegimentPresenter> selection = _viewPresenter.SelectedRegiment();
    if (const auto selected = selection ? selection->RegimentPresenter() : nullptr) return selected;
    const RegimentPresenters regiments = _viewPresenter.GetUnlockedPlayerRegiments();
    return regiments.empty() ? nullptr : regiments.front();
}

void BarracksScreen::Init(Ptr<IRegimentPresenter> regiment, bool show) {
    _isOutdated = false;
    const bool isFirstTime = !_view;
    if (isFirstTime) _loadingTimes.StartTrackingFor(TrackingLoadingTarget::BarracksWindow);
    CreateViewIfNull();
    if (show) {
        CancelTransitionOutAnimation();
        _view->Show();
        _regiment3d->Show();
        _regiment3d->Camera->SetEnabled(true);
    }

    LoadRegiments(_viewPresenter.GetUnlockedPlayerRegiments());
    if (!_currentRegiment || _currentRegiment->Id() != regiment->Id()) _view->TeleportToRegiment(regiment);
    LoadRegiment(regiment);
    _regimentStats->ShowStatsOf(regiment);
    _view->Consumables().SetDataContext(_ultraProgressionMediator.GetConsumableViewData(regiment->Id()));
    _items.ClearSelection();
    if (isFirstTime) _loadingTimes.StopTrackingFor(TrackingLoadingTarget::BarracksWindow);
}

void BarracksScreen::LoadRegiments(const RegimentPresenters& regiments) {
    _view->RegimentGrid->Clear();
    _view->ShowRegimentsInGrid(regiments);
    if (_listeningRegiment) _listeningRegiment->UnregisterAsPurchaseObserver(*this);
    _listeningRegiment = regiments.empty() ? nullptr : regiments.front();
    if (_listeningRegiment) _listeningRegiment->RegisterAsPurchaseObserver(*this);
    _viewPresenter.ListenUpgradeState(*this);
}

void BarracksScreen::LoadRegiment(Ptr<IRegimentPresenter> regiment) {
    const RegimentState state = regiment->State();
    LoadAbilities(*regiment);
    _view->RegimentGrid->SelectWidgetOf(regiment);
    if (regiment != _currentRegiment) {
        _view->PromoteButtonWidget->LoadRegiment(regiment);
        _view->PromoteButtonWidget->Enable();  // A purchase may have disabled it.
        _regimentStats->LoadRegiment(regiment);
        _items.LoadItems(regiment, {});
        SetCurrentRegiment(regiment);
        FollowWhereabouts();
        _view->FactionView->SetFaction(_factionService.GetFactionFromRegimentId(regiment->Id()));
        _regiment3d->LoadRegiment(regiment, *_view, Guard(this, [this] { AnimateTwice([this] { SetAnimation(); }); }));
        _viewPresenter.SetSelectedRegiment(state == RegimentState::Locked ? nullptr : regiment);
    }
    ShowBags();
    if (state == RegimentState::Recovering) _executor.RecoveringPortraitSelected(regiment);
}

/// A regiment that is home again still belongs to its expedition until the player has welcomed it.
void BarracksScreen::FollowWhereabouts() {
    const auto read = [this]() -> std::string {
        if (!_currentRegiment || !_currentRegiment->OnExpedition()) return {};
        const bool isBack = _viewPresenter.GetExpeditions()->State() == ExpeditionState::Claimable;
        return isBack ? "Barracks_Regiment_Back" : "Barracks_Regiment_Away";
    };
    const auto show = [this](const std::string& text) {
        _view->Whereabouts->SetActive(!text.empty());
        if (!text.empty()) _view->WhereaboutsLabel->SetText(Localized(text));
    };
    _whereabouts = Follow(_view.Get(), read, show);
}

void BarracksScreen::LoadAbilities(const IRegimentPresenter& regiment) {
    AbilityPresenters abilities = regiment.Abilities();
    if (const auto first = regiment.DefaultAbility()) abilities.insert(abilities.begin(), first);
    _abilities->LoadAbilities(std::move(abilities));
}

void BarracksScreen::SetCurrentRegiment(Ptr<IRegimentPresenter> regiment) {
    if (_currentRegiment) _currentRegiment->UnlistenPromotion(*this);
    _currentRegiment = std::move(regiment);
    if (_currentRegiment) _currentRegiment->ListenPromotion(*this);
}

void BarracksScreen::RefreshRegimentStats() {
    if (!_currentRegiment) return;
    SetCurrentRegiment(_viewPresenter.GetRegiment(_currentRegiment->Id()));
    if (_currentItem) return OnItemSelected(_currentItem);
    _regimentStats->LoadRegiment(_currentRegiment);
    LoadAbilities(*_currentRegiment);
}

void BarracksScreen::ReloadScreenContent() {
    Init(_viewPresenter.GetRegiment(_currentRegiment->Id()), false);
    _regimentStats->LoadRegiment(_currentRegiment);  // The presenter may be the same, but the rank is new.
}

bool BarracksScreen::CanReload() const {
    const State state = _executor.CurrentState();
    const bool isOnTop = state == State::Barracks || state == State::UnitRecovery;
    return _currentRegiment && isOnTop && !_popupFactory.IsPopupActive();
}

// The answer about potions may arrive after their popup has closed. While one is open, it shows its own changes.
void BarracksScreen::OnControllersReloaded(const ControllersReloadedSignal&) {
    if (CanReload()) return ReloadScreenContent();
    _isOutdated = true;
    if (!_currentRegiment || _popupFactory.IsPopupActive()) return;
    // The regiments stay in sight below their abilities and bags.
    LoadRegiments(_viewPresenter.GetUnlockedPlayerRegiments());
    _view->RegimentGrid->SelectWidgetOf(_currentRegiment);
}

void BarracksScreen::OnRegimentPurchase(const std::string& regimentId) {
    LoadRegiments(_viewPresenter.GetUnlockedPlayerRegiments());
    LoadRegiment(_viewPresenter.GetRegiment(regimentId));
    _view->TeleportToRegiment(_currentRegiment);
}

void BarracksScreen::PromotionFinished(const Ptr<IRegimentPresenter>& regiment) {
    if (!_currentRegiment || regiment->Id() != _currentRegiment->Id()) return;
    _items.LoadItems(_currentRegiment, {});
    _regiment3d->UpdateRegimentBasePlate(*regiment);
    // The answer may arrive after the player has closed the promotion's screen.
    if (!_executor.IsInState(State::PromotionRewards)) RefreshRegimentStats();
}

// Taps

void BarracksScreen::HandleOnClicked(RegimentPortraitWidget& portrait) {
    if (!_currentRegiment || !portrait.Regiment) return;
    if (portrait.Regiment->Id() == _currentRegiment->Id()) return _executor.SamePortraitSelected();
    SelectRegiment(portrait.Regiment);
}

void BarracksScreen::SelectRegiment(Ptr<IRegimentPresenter> regiment) {
    const RegimentState state = regiment->State();
    _abilities->RemoveAllAbilityHighlights();
    _view->RegimentGrid->TeleportScrollViewTo(regiment, false);
    LoadRegiment(regiment);  // also opens the recovery screen for a recovering regiment
    _view->Consumables().SetDataContext(_ultraProgressionMediator.GetConsumableViewData(regiment->Id()));
    if (state == RegimentState::Locked) _executor.LockedPortraitSelected(regiment);
    if (state == RegimentState::Active)
        _executor.ActivePortraitSelected(regiment,
                                         Guard(this, [this](Ptr<IItemPresenter> item) { OnItemSelected(item); }));
}

void BarracksScreen::OnItemSelected(Ptr<IItemPresenter> item) {
    if (!_currentRegiment) return;
    _currentItem = item;
    const Ptr<IStatsPresenter> compared = _currentRegiment->CompareStatsWithItem(item);
    _regimentStats->SetStats(compared);
    _tutorialService.SetInspectedItemStats(compared);
    _tutorialService.TryStartingTutorial(TutorialEntryPoint::InspectEquipItem,
                                         item->GetEquippedBy() ? "equipped" : "unequipped");
}

void BarracksScreen::OnItemClicked(Ptr<ISlotPresenter> slot, Ptr<IItemPresenter>) {
    if (_featureController.IsFeatureUnlocked(FeatureType::Forge))
        _executor.OpenForge(_currentRegiment, slot->Slot(), [](Ptr<IItemPresenter>) {});
}

void BarracksScreen::OnBagClicked(Slot slot) {
    if (!_currentRegiment) return;
    _executor.OpenUnitItems(_currentRegiment, Ptr<ISlotPresenter>(Make<SlotPresenter>(slot)),
                            Guard(this, [this](Ptr<IItemPresenter> item) { OnItemSelected(item); }));
}

/// Most players find their first items long after the barracks.
void BarracksScreen::ShowBags() {
    const ItemPresenters worn = _currentRegiment->Items();
    for (const Slot slot : {Slot::Weapon, Slot::Armor, Slot::Banner})
        _view->ItemsView->ShowBag(
            slot, std::ranges::any_of(worn, [slot](const auto& item) { return item->Slots()->Slot() == slot; }) ||
                      !_viewPresenter.GetItemsForRegimentOnSlot(_currentRegiment, slot).empty());
}

void BarracksScreen::OnAbilityClicked(Ptr<IAbilityPresenter> ability, Vec3) {
    _executor.OpenUnitAbility(_currentRegiment, ability);
    _abilities->RemoveAllAbilityHighlights();
    _abilities->HighlightAbility(ability);
    _items.ClearSelection();
}

void BarracksScreen::OnFactionClicked() {
    const FactionId faction = _factionService.GetFactionFromRegimentId(_currentRegiment->Id());
    _tooltipManager->CreateTooltip<std::string, PlainTextTooltipWidget>(
        Localized(Format("faction_name_{0}", {faction})), _view->FactionView->Transform());
}

void BarracksScreen::OnInfoClicked() {
    _view->HideUnitStats();
    _executor.OpenUnitStatsInfo(_currentRegiment);
}

void BarracksScreen::OnPromoteRegimentClicked() {
    if (_currentRegiment->State() == RegimentState::Locked) return BuyCurrentRegiment();
    PromoteCurrentRegiment();
}

void BarracksScreen::BuyCurrentRegiment() {
    if (!_currentRegiment->ShopItem())
        return _crashlytics.RecordException(
            BarracksTag, "Tried to unlock regiment, but ShopItem was null. Regiment is: " + _currentRegiment->Id());
    _view->PromoteButtonWidget->Hide();
    Make<UnlockRegimentCommand>(_currentRegiment, _viewPresenter, _shop)->Execute();
}

void BarracksScreen::PromoteCurrentRegiment() {
    const Ptr<IStarPromotionPresenter> star = _currentRegiment->NextStarConfig();
    if (!star || !star->Affordable())
        return _crashlytics.RecordException(BarracksTag,
                                            star ? "Tried to promote regiment but not enough resources to pay for it"
                                                 : "Tried to promote regiment but next star level not available");

    const Ptr<TrackPromoteData> tracking = _viewPresenter.Tracking().createPromoteCall();
    tracking->Regiment = _currentRegiment->Id();
    tracking->XP = _currentRegiment->CurrentXP();
    tracking->Rank = _currentRegiment->Level();
    tracking->StarRank = star->StarLevel();
    tracking->ShardsUsed = Truncate(star->PromotionCost()->Amount());

    const auto info = Make<PromotionInformation>();
    info->Regiment = _currentRegiment;
    info->RegimentStatsBeforePromotion = _currentRegiment->Stats();
    info->StarPromotionPresenter = star;
    info->UnitInfoStatWidgets = _regimentStats->StatWidgets();
    info->OnFinished = Guard(this, [this] { Cheer(); });
    _executor.ShowPromotionRewards(info);
    tracking->send();
}

void BarracksScreen::OnOpenPotionPopupClicked() {
    _popupFactory.ShowConsumablePopup(_currentRegiment,
                                      Guard(this, [this](bool didChange) { OnConsumablePopupClosed(didChange); }));
}

void BarracksScreen::OnOpenDustPopupClicked() {
    _popupFactory.ShowDustApplicationPopup(_currentRegiment->Id(),
                                           Guard(this, [this](bool didChange) { OnConsumablePopupClosed(didChange); }));
}

void BarracksScreen::OnConsumablePopupClosed(bool didRegimentChange) {
    if (!didRegimentChange || !_currentRegiment) return;
    ReloadScreenContent();
    _tutorialService.TryStartingTutorial(TutorialEntryPoint::DustIsApplicable, "");
}

// The 3D model

void BarracksScreen::Cheer() {
    if (_regiment3d) _regiment3d->AnimateTrigger(BarrackAnimations::Barracks_Cheer);
}

void BarracksScreen::PlayIdleAnimation() { _regiment3d->RandomVariation(3); }

void BarracksScreen::PlaySickAnimation() {
    _regiment3d->SetIdleVariation(-1);
    _regiment3d->AnimateSetState("Sick");
}

void BarracksScreen::SetAnimation() {
    if (!_currentRegiment) return;
    if (_currentRegiment->State() == RegimentState::Recovering) return PlaySickAnimation();
    PlayIdleAnimation();
}

void BarracksScreen::AnimateProperState(const IRegimentPresenter& regiment, Slot slot) {
    if (regiment.IsRecovering()) return PlaySickAnimation();
    if (slot != Slot::Undefined) _regiment3d->AnimateTrigger(BarrackAnimationsExtensions::ToBarrackAnimations(slot));
}

void BarracksScreen::AnimateTwice(Callback animate) {
    animate();
    _view->StartRoutine(CallInNextFrame(Guard(this, animate)));
}

void BarracksScreen::OnRecoveryFinished(const RegimentRecoveryFinishedSignal& signal) {
    if (_currentRegiment && signal.Id == _currentRegiment->Id()) PlayIdleAnimation();
}

}  // namespace Diza
