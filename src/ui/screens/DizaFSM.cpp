#include "ui/screens/DizaFSM.h"
#include "engine/container/Container.h"
#include "foundation/logging/DebugLog.h"
#include "frame/Follow.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/contracts/IFactionService.h"
#include "model/config/DavorudadEventType.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/screens/AsyncTransitionStrategy.h"
#include "ui/screens/ForgeArguments.h"
#include "ui/screens/screenTable.h"

namespace Diza {

namespace {

template <class... Args>
bool DeliverArguments(IUIStateBaseHandler& handler, const Rudavud::Arguments& args) {
    auto* typed = dynamic_cast<IUIStateHandler<Args...>*>(&handler);
    if (!typed) return false;
    [&]<size_t... Place>(std::index_sequence<Place...>) {
        typed->OnEntryWithArguments(std::any_cast<const Args&>(args.at(Place))...);
    }(std::index_sequence_for<Args...>());
    return true;
}

AnimationInformation BuildInAfter(float delay) { return {delay, true}; }

}  // namespace

Slot ItemEquippedEvent::slot() const { return equippedItem ? equippedItem->Slots()->Slot() : emptiedSlot; }

DizaFSM::DizaFSM(IViewDelegate& viewDelegate, ICoroutineService& routineService, UIStateHandlerFactory& stateFactory,
                 engine::Container& container)
    : _asyncStrategy(Make<AsyncTransitionStrategy>(_fsm, routineService, stateFactory)),
      _viewDelegate(viewDelegate),
      _container(container) {
    _fsm.SetStrategy(Rudavud::TransitionStrategyType::Async, _asyncStrategy);
    DeclareTriggers();
    _fsm.OnTransitioned(
        [this](const ScreenMachine::Transition& transition) { _viewDelegate.OnTransition(transition); });
    _fsm.OnUnhandledTrigger([this](State state, Trigger trigger) { OnUnhandledTriggerAction(state, trigger); });
    for (const ScreenRow& row : ScreenTable()) Configure(row);
}

void DizaFSM::Dispose() { _asyncStrategy->EndLife(); }

template <class... Args>
void DizaFSM::DeclareArguments(std::initializer_list<Trigger> triggers) {
    for (const Trigger trigger : triggers) {
        _fsm.SetTriggerParameters<Args...>(trigger);
        _deliveries[trigger] = &DeliverArguments<Args...>;
    }
}

void DizaFSM::DeclareTriggers() {
    using T = Trigger;
    using Regiment = Ptr<IRegimentPresenter>;
    using Place = Ptr<PointOfInterest>;
    using Rewards = std::vector<Ptr<Reward>>;

    DeclareArguments<AnimationInformation>(
        {T::BackToBarracks, T::OpenDrillSergeant, T::OpenBarracks, T::OpenLeaderboard, T::OpenEventlog,
         T::OpenWheelOfFortune, T::OpenWheelOfFortuneInfo, T::OpenZerudEvent, T::OpenZerudEventInfo, T::OpenInventory,
         T::NavBarDrillSergeantButtonPressed, T::NavBarBarracksButtonPressed, T::OpenChat});
    DeclareArguments<Place>({T::OpenPointOfInterest, T::OpenAllianceRaid, T::OpenAllianceQuest, T::OpenFactionMerchant,
                             T::OpenHarbourWithPoi, T::OpenWarHarbour, T::OpenMerchant, T::OpenBoosterMerchant,
                             T::OpenPvpWarGate, T::OpenExpeditions, T::OpenBrigandIslandWithPoi,
                             T::OpenBrigandStronghold, T::OpenZerudStronghold});
    DeclareArguments<Regiment>({T::OpenBarracksWithRegiment, T::OpenUnitStatsInfo, T::OpenDrillSergeantWithUnit,
                                T::LockedPortraitSelected, T::RecoveringPortraitSelected});
    DeclareArguments<Regiment, Ptr<ISlotPresenter>, ItemCallback>({T::OpenUnitItems});
    DeclareArguments<Regiment, Ptr<IItemPresenter>, ItemCallback>({T::OpenUnitItemsAndSelectItem});
    DeclareArguments<Regiment, Ptr<IAbilityPresenter>>({T::OpenAbilityInformation, T::OpenLockedAbility});
    DeclareArguments<Regiment, Ptr<IUpgradePresenter>>({T::OpenDrillSergeantWithUnitAndUpgrade});
    DeclareArguments<Regiment, ItemCallback>({T::ActivePortraitSelected});
    DeclareArguments<ItemEquippedEvent>({T::BackToBarracksWithRefresh});
    DeclareArguments<UnitRecoveryEvent>({T::RecoveryCompleted});
    DeclareArguments<UnitUnlockedEvent>({T::UnlockUnit});
    DeclareArguments<Ptr<PromotionInformation>>({T::ShowPromotionRewards});
    DeclareArguments<ForgeArguments>({T::OpenForge});
    DeclareArguments<Ptr<IMissionPresenter>>({T::OpenMissionBriefing});
    DeclareArguments<Ptr<IMissionPresenter>, Place>({T::OpenStronghold});
    DeclareArguments<Place, Ref<IUIExecutor>>({T::OpenAlliance});
    DeclareArguments<Ref<IUIExecutor>, Callback>({T::OpenFactionTavern, T::OpenFactionStory});
    DeclareArguments<std::string, bool, bool>({T::OpenHarbourWithAutopenAutoScroll});
    DeclareArguments<Ptr<IShopItemPresenter>>({T::ShowGatchaRewards});
    DeclareArguments<Ptr<ShopMediatorArguments>>({T::OpenShop});
    DeclareArguments<Ref<IBoosterActivatorComponent>>({T::OpenActiveBoosters});
    DeclareArguments<std::string>({T::ShowNotificationPopup});
    DeclareArguments<Rewards, Callback>({T::ShowLiberationRewardsWithExitCallback});
    DeclareArguments<Ptr<LeaderboardRewardsViewData>, Callback>({T::ShowLeaderboardRewardsWithExitCallback});
    DeclareArguments<Rewards, std::string, Callback>({T::ShowLeaderboardAnimRewardsWithExitCallback});
    DeclareArguments<std::string, Callback>(
        {T::ShowLeaderboardNewSeasonWithExitCallback, T::ShowLeaderboardBracketChangedWithExitCallback});
    DeclareArguments<Ptr<IDailyLoginRewardPresenter>, Callback>(
        {T::DailyLoginRewardsPendingActionExecutedWithExitCallback});
    DeclareArguments<Ptr<ParsedAnnouncement>, Callback>({T::AnnouncementsToBeShownWithExitCallback});
    DeclareArguments<Ptr<ParsedAppRatingDecision>, Callback>({T::AppRatingToBeShownWithExitCallback});
}

void DizaFSM::Configure(const ScreenRow& row) {
    using Transition = ScreenMachine::Transition;
    const State state = row.state;
    auto configuration = _fsm.Configure(state).SetTransitionStrategy(row.kind);
    for (const auto& [trigger, destination] : row.rules) {
        if (!destination)
            configuration.Ignore(trigger);
        else if (destination == state)
            configuration.PermitReentry(trigger);
        else
            configuration.Permit(trigger, *destination);
    }
    if (!row.superstate) return;  // The root state is neither entered nor left.

    configuration.SubstateOf(*row.superstate);
    configuration.OnExit(
        [this, state](const Transition& transition) { _viewDelegate.OnStateExit(state, transition.IsReentry()); });
    if (row.hasPlainEntry) configuration.OnFallbackEntry([this, state](const Transition&) { OnStateEntry(state); });
    configuration.OnEntryFrom(Trigger::OpenScreen, [this, row](const Transition& transition, const auto& args) {
        if (transition.Destination == row.state)
            OnStateEntry(row.state, std::any_cast<const TypedEntry&>(args.at(0)));
        else if (row.hasPlainEntry)
            OnStateEntry(row.state);
    });
    for (const ScreenRow::Entry& entry : row.entries) {
        Delivery deliver = nullptr;
        if (entry.passes == ScreenRow::Passes::All) deliver = _deliveries.at(entry.trigger);
        if (entry.passes == ScreenRow::Passes::RegimentOnly) deliver = &DeliverArguments<Ptr<IRegimentPresenter>>;
        configuration.OnEntryFrom(
            entry.trigger, [this, state, deliver](const Transition&, const Rudavud::Arguments& args) {
                OnStateEntry(state, [&](IUIStateBaseHandler& handler) { return deliver && deliver(handler, args); });
            });
    }
}

template <class... Args>
void DizaFSM::Fire(Trigger trigger, Args... args) {
    FireWith(trigger, {std::any(std::move(args))...});
}

void DizaFSM::FireWith(Trigger trigger, Rudavud::Arguments args) {
    if (const auto destination = _fsm.Route(trigger, args)) MoveTo(*destination, trigger, std::move(args));
}

void DizaFSM::MoveTo(State destination, Trigger trigger, Rudavud::Arguments args) {
    if (_asyncStrategy->IsChanging())
        _asyncStrategy->MoveAfterwards(destination, trigger, std::move(args));
    else
        _fsm.MoveTo(destination, trigger, args);
}

void DizaFSM::OpenScreen(State screen, TypedEntry withArguments) {
    if (HandlerClassOf(screen).empty())
        throw GameError("screenTable.cpp has no row for " + std::string(NameOf(screen)));
    if (_fsm.IsInState(_fsm.GetSuperstateOrReturnSameStateOf(screen)))
        MoveTo(screen, Trigger::OpenScreen, {std::move(withArguments)});
    else
        OnUnhandledTriggerAction(CurrentState(), Trigger::OpenScreen);
}

void DizaFSM::OnStateEntry(State state, const TypedEntry& withArguments) {
    _viewDelegate.OnStateEntry(state, withArguments);
    _stateChangeObservers.Notify(&IFsmStateChangeObserver::OnStateChanged, state);
    Followers::NoteChange();  // popups end with their screen
    // There is no tutorial service when screens run on their own, as in tests.
    if (auto* tutorials = _container.TryResolve<ITutorialService>()) tutorials->AfterUiStateEntry(state);
}

void DizaFSM::OnUnhandledTriggerAction(State state, Trigger trigger) {
    DebugLog::SilentWarning(
        "No valid leaving transitions are permitted from state '{1}' for trigger '{0}'. Consider ignoring the trigger.",
        trigger, state);
    OpenWorldMap();
}

FactionId DizaFSM::ActiveFaction() const { return _container.Resolve<IFactionService>().GetActiveFaction(); }

State DizaFSM::CurrentState() const { return _fsm.State(); }

State DizaFSM::ComingState() const { return _asyncStrategy->ComingState().value_or(CurrentState()); }

bool DizaFSM::IsInState(State state) const { return _fsm.IsInState(state); }

State DizaFSM::GetSuperstateOrReturnSameStateOf(State state) const {
    return _fsm.GetSuperstateOrReturnSameStateOf(state);
}

void DizaFSM::RegisterStateChangedObserver(IFsmStateChangeObserver& observer) { _stateChangeObservers.Add(observer); }

void DizaFSM::UnregisterStateChangedObserver(IFsmStateChangeObserver& observer) {
    _stateChangeObservers.Remove(observer);
}

void DizaFSM::ResetToInit() {
    _isResetting = true;
    const Scope done([this] { _isResetting = false; });
    _asyncStrategy->ResetAtOnce();
}

void DizaFSM::CloseRequest() {
    if (_viewDelegate.CloseRequest(CurrentState())) CloseState();
}

void DizaFSM::OpenBrigandIslandState(State state) {
    static constexpr std::pair<State, Trigger> entries[] = {
        {State::BrigandIslandOpen, Trigger::OpenBrigandIslandOpen},
        {State::BrigandIslandAssault, Trigger::OpenBrigandIslandAssault},
        {State::BrigandIslandClosed, Trigger::OpenBrigandIslandClosed},
    };
    for (const auto& entry : entries)
        if (entry.first == state) return Fire(entry.second);
    DebugLog::Error("OpenBrigandIslandState({0}) is not defined inside of _brigandIslandEntries", state);
}

void DizaFSM::OpenEventView(DavorudadEventType eventType, float animationDelay) {
    static const std::map<DavorudadEventType, Trigger> views = {
        {DavorudadEventType::dazerudEvent19, Trigger::OpenWheelOfFortune},
        {DavorudadEventType::zerudEvent20, Trigger::OpenZerudEvent},
    };
    Fire(views.at(eventType), BuildInAfter(animationDelay));
}

void DizaFSM::OpenFactionTavern(Callback onClose) {
    _lastOpenedFaction = ActiveFaction();
    Fire(Trigger::OpenFactionTavern, Ref<IUIExecutor>(this), onClose);
}

void DizaFSM::OpenAppropriateFactionView(Callback onClose) {
    ActiveFaction() == _lastOpenedFaction ? OpenFactionStory(onClose) : OpenFactionTavern(onClose);
}

// Each of the methods below fires one trigger.

void DizaFSM::CloseState() { Fire(Trigger::CloseState); }

void DizaFSM::OpenNavigationRoot() { Fire(Trigger::OpenNavigationRoot); }

void DizaFSM::OpenWorldMap() { Fire(Trigger::OpenWorldMap); }

void DizaFSM::OpenHarbour() { Fire(Trigger::OpenHarbour); }

void DizaFSM::OpenHarbour(std::string shopItemId, bool autoOpenChest, bool autoScroll) {
    Fire(Trigger::OpenHarbourWithAutopenAutoScroll, shopItemId, autoOpenChest, autoScroll);
}

void DizaFSM::OpenHarbour(Ptr<PointOfInterest> poi) { Fire(Trigger::OpenHarbourWithPoi, poi); }

void DizaFSM::OpenMerchant(Ptr<PointOfInterest> poi) { Fire(Trigger::OpenMerchant, poi); }

void DizaFSM::OpenBoosterMerchant(Ptr<PointOfInterest> poi) { Fire(Trigger::OpenBoosterMerchant, poi); }

void DizaFSM::OpenPvpWarGate(Ptr<PointOfInterest> poi) { Fire(Trigger::OpenPvpWarGate, poi); }

void DizaFSM::OpenExpeditions(Ptr<PointOfInterest> poi) { Fire(Trigger::OpenExpeditions, poi); }

void DizaFSM::OpenWarHarbour(Ptr<PointOfInterest> poi) { Fire(Trigger::OpenWarHarbour, poi); }

void DizaFSM::OpenBrigandIsland(Ptr<PointOfInterest> poi) { Fire(Trigger::OpenBrigandIslandWithPoi, poi); }

void DizaFSM::OpenBrigandStronghold(Ptr<PointOfInterest> poi) { Fire(Trigger::OpenBrigandStronghold, poi); }

void DizaFSM::OpenZerudStronghold(Ptr<PointOfInterest> poi) { Fire(Trigger::OpenZerudStronghold, poi); }

void DizaFSM::OpenMissonBriefing(Ptr<IMissionPresenter> mission) { Fire(Trigger::OpenMissionBriefing, mission); }

void DizaFSM::OpenPointOfInterest(Ptr<PointOfInterest> poi) { Fire(Trigger::OpenPointOfInterest, poi); }

void DizaFSM::OpenStronghold(Ptr<IMissionPresenter> mission, Ptr<PointOfInterest> poi) {
    Fire(Trigger::OpenStronghold, mission, poi);
}

void DizaFSM::OpenAlliance(Ptr<PointOfInterest> poi) { Fire(Trigger::OpenAlliance, poi, Ref<IUIExecutor>(this)); }

void DizaFSM::OpenAllianceQuest(Ptr<PointOfInterest> poi) { Fire(Trigger::OpenAllianceQuest, poi); }

void DizaFSM::OpenAllianceRaid(Ptr<PointOfInterest> poi) { Fire(Trigger::OpenAllianceRaid, poi); }

void DizaFSM::OpenFactionStory(Callback onClose) { Fire(Trigger::OpenFactionStory, Ref<IUIExecutor>(this), onClose); }

void DizaFSM::OpenFactionMerchant(Ptr<PointOfInterest> poi) { Fire(Trigger::OpenFactionMerchant, poi); }

void DizaFSM::ShowLiberationRewards(std::vector<Ptr<Reward>> rewards, Callback onExitCallback) {
    Fire(Trigger::ShowLiberationRewardsWithExitCallback, rewards, onExitCallback);
}

void DizaFSM::ShowLeaderboardRewards(Ptr<LeaderboardRewardsViewData> rewards, Callback onExitCallback) {
    Fire(Trigger::ShowLeaderboardRewardsWithExitCallback, rewards, onExitCallback);
}

void DizaFSM::ShowLeaderboardAnimRewards(std::vector<Ptr<Reward>> rewards, std::string leaderboardRank,
                                         Callback onExitCallback) {
    Fire(Trigger::ShowLeaderboardAnimRewardsWithExitCallback, rewards, leaderboardRank, onExitCallback);
}

void DizaFSM::ShowLeaderboardNewSeason(std::string season, Callback onExitCallback) {
    Fire(Trigger::ShowLeaderboardNewSeasonWithExitCallback, season, onExitCallback);
}

void DizaFSM::ShowLeaderboardBracketChanged(std::string bracket, Callback onExitCallback) {
    Fire(Trigger::ShowLeaderboardBracketChangedWithExitCallback, bracket, onExitCallback);
}

void DizaFSM::ShowNotificationPopup(std::string message) { Fire(Trigger::ShowNotificationPopup, message); }

void DizaFSM::ShowGatchaRewards(Ptr<IShopItemPresenter> shopItem) { Fire(Trigger::ShowGatchaRewards, shopItem); }

void DizaFSM::DailyLoginRewardsPendingActionExecuted(Ptr<IDailyLoginRewardPresenter> reward, Callback onExitCallback) {
    Fire(Trigger::DailyLoginRewardsPendingActionExecutedWithExitCallback, reward, onExitCallback);
}

void DizaFSM::AnnouncementsPendingActionExecuted(Ptr<ParsedAnnouncement> announcement, IPopupFactory&,
                                                 Callback onExitCallback) {
    Fire(Trigger::AnnouncementsToBeShownWithExitCallback, announcement, onExitCallback);
}

void DizaFSM::AppRatingPendingActionExecuted(Ptr<ParsedAppRatingDecision> appRating, IPopupFactory&,
                                             Callback onExitCallback) {
    Fire(Trigger::AppRatingToBeShownWithExitCallback, appRating, onExitCallback);
}

void DizaFSM::OpenEventLog(float animationDelay) { Fire(Trigger::OpenEventlog, BuildInAfter(animationDelay)); }

void DizaFSM::OpenChat(float animationDelay) { Fire(Trigger::OpenChat, BuildInAfter(animationDelay)); }

void DizaFSM::OpenLeaderboard(float animationDelay) { Fire(Trigger::OpenLeaderboard, BuildInAfter(animationDelay)); }

void DizaFSM::OpenInventory(float animationDelay) { Fire(Trigger::OpenInventory, BuildInAfter(animationDelay)); }

void DizaFSM::OpenShop(Ptr<ShopMediatorArguments> viewData) { Fire(Trigger::OpenShop, viewData); }

void DizaFSM::OpenWheelOfFortuneInfo(float animationDelay) {
    Fire(Trigger::OpenWheelOfFortuneInfo, BuildInAfter(animationDelay));
}

void DizaFSM::OpenZerudEventInfo(float animationDelay) {
    Fire(Trigger::OpenZerudEventInfo, BuildInAfter(animationDelay));
}

void DizaFSM::NavBarBarracksButtonPressed(float animationDelay) {
    Fire(Trigger::NavBarBarracksButtonPressed, BuildInAfter(animationDelay));
}

void DizaFSM::NavBarDrillSergeantButtonPressed(float animationDelay) {
    Fire(Trigger::NavBarDrillSergeantButtonPressed, BuildInAfter(animationDelay));
}

void DizaFSM::NavBarDailyLoginRewardsButtonPressed() { Fire(Trigger::DailyLoginRewardsButtonPressed); }

void DizaFSM::OpenBarracks(float animationDelay) { Fire(Trigger::OpenBarracks, BuildInAfter(animationDelay)); }

void DizaFSM::OpenBarracksWithRegiment(Ptr<IRegimentPresenter> reg) { Fire(Trigger::OpenBarracksWithRegiment, reg); }

void DizaFSM::BackToBarracks(bool showBuildInAnimation) {
    Fire(Trigger::BackToBarracks, AnimationInformation{0, showBuildInAnimation});
}

void DizaFSM::BackToBarracksAfterEquip(Ptr<IRegimentPresenter> reg, Ptr<IItemPresenter> item,
                                       Ptr<IStatsPresenter> prevComparedStats) {
    Fire(Trigger::BackToBarracksWithRefresh, ItemEquippedEvent{reg, item, prevComparedStats});
}

void DizaFSM::BackToBarracksAfterEquip(Ptr<IRegimentPresenter> regiment, Slot slot,
                                       Ptr<IStatsPresenter> prevComparedStats) {
    Fire(Trigger::BackToBarracksWithRefresh, ItemEquippedEvent{regiment, nullptr, prevComparedStats, slot});
}

void DizaFSM::ActivePortraitSelected(Ptr<IRegimentPresenter> regiment, ItemCallback onItemSelected) {
    Fire(Trigger::ActivePortraitSelected, regiment, onItemSelected);
}

void DizaFSM::SamePortraitSelected() { Fire(Trigger::SamePortraitSelected); }

void DizaFSM::LockedPortraitSelected(Ptr<IRegimentPresenter> regiment) {
    Fire(Trigger::LockedPortraitSelected, regiment);
}

void DizaFSM::RecoveringPortraitSelected(Ptr<IRegimentPresenter> regiment) {
    Fire(Trigger::RecoveringPortraitSelected, regiment);
}

void DizaFSM::OpenUnitStatsInfo(Ptr<IRegimentPresenter> reg) { Fire(Trigger::OpenUnitStatsInfo, reg); }

void DizaFSM::OpenUnitItems(Ptr<IRegimentPresenter> regiment, Ptr<ISlotPresenter> slot, ItemCallback onItemSelected) {
    Fire(Trigger::OpenUnitItems, regiment, slot, onItemSelected);
}

void DizaFSM::OpenUnitItems(Ptr<IRegimentPresenter> regiment, Ptr<IItemPresenter> item, ItemCallback onItemSelected) {
    Fire(Trigger::OpenUnitItemsAndSelectItem, regiment, item, onItemSelected);
}

void DizaFSM::OpenUnitAbility(Ptr<IRegimentPresenter> regiment, Ptr<IAbilityPresenter> ability) {
    Fire(Trigger::OpenAbilityInformation, regiment, ability);
}

void DizaFSM::OpenLockedUnitAbility(Ptr<IRegimentPresenter> regiment, Ptr<IAbilityPresenter> ability) {
    Fire(Trigger::OpenLockedAbility, regiment, ability);
}

void DizaFSM::UnlockUnit(Ptr<IRegimentPresenter> unit) { Fire(Trigger::UnlockUnit, UnitUnlockedEvent{unit}); }

void DizaFSM::ShowPromotionRewards(Ptr<PromotionInformation> info) { Fire(Trigger::ShowPromotionRewards, info); }

void DizaFSM::OnRecoveryCompleted() { Fire(Trigger::RecoveryCompleted, UnitRecoveryEvent{}); }

void DizaFSM::OpenDrillSergeant(float animationDelay) {
    Fire(Trigger::OpenDrillSergeant, BuildInAfter(animationDelay));
}

void DizaFSM::OpenDrillSergeantWithUnit(Ptr<IRegimentPresenter> reg) { Fire(Trigger::OpenDrillSergeantWithUnit, reg); }

void DizaFSM::OpenDrillSergeantWithUnitAndUpgrade(Ptr<IRegimentPresenter> reg, Ptr<IUpgradePresenter> upgrade) {
    Fire(Trigger::OpenDrillSergeantWithUnitAndUpgrade, reg, upgrade);
}

void DizaFSM::OpenForge(Ptr<IRegimentPresenter> regiment, Slot slot, ItemCallback onItemSelected) {
    Fire(Trigger::OpenForge, ForgeArguments{regiment, slot, onItemSelected});
}

void DizaFSM::OpenForgeOverview(float) { Fire(Trigger::OpenForgeOverview); }

void DizaFSM::BackToForge() { Fire(Trigger::BackToForge); }

}  // namespace Diza
