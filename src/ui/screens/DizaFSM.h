#pragma once
#include "base/Observers.h"
#include "engine/container/lifecycle.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/IViewDelegate.h"

namespace engine {
class Container;
}  // namespace engine

namespace Diza {

class AsyncTransitionStrategy;
class ICoroutineService;
class UIStateHandlerFactory;
struct ScreenRow;
enum class FactionId;

/// The state machine of the meta game's screens. Its states and rules are listed in screenTable.cpp.
class DizaFSM final : public base::Object, public IUIExecutor, public engine::IDisposable {
public:
    DizaFSM(IViewDelegate& viewDelegate, ICoroutineService& routineService, UIStateHandlerFactory& stateFactory,
            engine::Container& container);

    void ResetToInit() override;
    bool IsResetting() const override { return _isResetting; }
    void CloseState() override;
    void CloseRequest() override;
    void OpenNavigationRoot() override;
    void OpenWorldMap() override;
    void OpenScreen(State screen, TypedEntry withArguments = {}) override;
    void OpenHarbour() override;
    void OpenHarbour(std::string shopItemId, bool autoOpenChest, bool autoScroll) override;
    void OpenHarbour(Ptr<PointOfInterest> poi) override;
    void OpenMerchant(Ptr<PointOfInterest> poi) override;
    void OpenBoosterMerchant(Ptr<PointOfInterest> poi) override;
    void OpenPvpWarGate(Ptr<PointOfInterest> poi) override;
    void OpenExpeditions(Ptr<PointOfInterest> poi) override;
    void OpenWarHarbour(Ptr<PointOfInterest> poi) override;
    void OpenBrigandIsland(Ptr<PointOfInterest> poi) override;
    void OpenBrigandStronghold(Ptr<PointOfInterest> poi) override;
    void OpenBrigandIslandState(State state) override;
    void OpenZerudStronghold(Ptr<PointOfInterest> poi) override;
    void OpenMissonBriefing(Ptr<IMissionPresenter> mission) override;
    void OpenPointOfInterest(Ptr<PointOfInterest> poi) override;
    void OpenStronghold(Ptr<IMissionPresenter> mission, Ptr<PointOfInterest> poi) override;
    void OpenAlliance(Ptr<PointOfInterest> poi) override;
    void OpenAllianceQuest(Ptr<PointOfInterest> poi) override;
    void OpenAllianceRaid(Ptr<PointOfInterest> poi) override;
    void OpenFactionTavern(Callback onClose) override;
    void OpenFactionStory(Callback onClose) override;
    void OpenAppropriateFactionView(Callback onClose) override;
    void OpenFactionMerchant(Ptr<PointOfInterest> poi) override;
    void ShowLiberationRewards(std::vector<Ptr<Reward>> rewards, Callback onExitCallback) override;
    void ShowLeaderboardRewards(Ptr<LeaderboardRewardsViewData> rewards, Callback onExitCallback) override;
    void ShowLeaderboardAnimRewards(std::vector<Ptr<Reward>> rewards, std::string leaderboardRank,
                                    Callback onExitCallback) override;
    void ShowLeaderboardNewSeason(std::string season, Callback onExitCallback) override;
    void ShowLeaderboardBracketChanged(std::string bracket, Callback onExitCallback) override;
    void ShowNotificationPopup(std::string message) override;
    void ShowGatchaRewards(Ptr<IShopItemPresenter> shopItem) override;
    void DailyLoginRewardsPendingActionExecuted(Ptr<IDailyLoginRewardPresenter> reward,
                                                Callback onExitCallback) override;
    void AnnouncementsPendingActionExecuted(Ptr<ParsedAnnouncement> announcement, IPopupFactory& popupFactory,
                                            Callback onExitCallback) override;
    void AppRatingPendingActionExecuted(Ptr<ParsedAppRatingDecision> appRating, IPopupFactory& popupFactory,
                                        Callback onExitCallback) override;
    void OpenEventLog(float animationDelay = 0) override;
    void OpenChat(float animationDelay = 0) override;
    void OpenLeaderboard(float animationDelay = 0) override;
    void OpenInventory(float animationDelay = 0) override;
    void OpenShop(Ptr<ShopMediatorArguments> viewData) override;
    void OpenEventView(DavorudadEventType eventType, float animationDelay = 0) override;
    void OpenWheelOfFortuneInfo(float animationDelay = 0) override;
    void OpenZerudEventInfo(float animationDelay = 0) override;
    void NavBarBarracksButtonPressed(float animationDelay = 0) override;
    void NavBarDrillSergeantButtonPressed(float animationDelay = 0) override;
    void NavBarDailyLoginRewardsButtonPressed() override;
    void OpenBarracks(float animationDelay = 0) override;
    void OpenBarracksWithRegiment(Ptr<IRegimentPresenter> reg) override;
    void BackToBarracks(bool showBuildInAnimation) override;
    void BackToBarracksAfterEquip(Ptr<IRegimentPresenter> reg, Ptr<IItemPresenter> item,
                                  Ptr<IStatsPresenter> prevComparedStats) override;
    void BackToBarracksAfterEquip(Ptr<IRegimentPresenter> regiment, Slot slot,
                                  Ptr<IStatsPresenter> prevComparedStats) override;
    void ActivePortraitSelected(Ptr<IRegimentPresenter> regiment, ItemCallback onItemSelected) override;
    void SamePortraitSelected() override;
    void LockedPortraitSelected(Ptr<IRegimentPresenter> regiment) override;
    void RecoveringPortraitSelected(Ptr<IRegimentPresenter> regiment) override;
    void OpenUnitStatsInfo(Ptr<IRegimentPresenter> reg) override;
    void OpenUnitItems(Ptr<IRegimentPresenter> regiment, Ptr<ISlotPresenter> slot,
                       ItemCallback onItemSelected) override;
    void OpenUnitItems(Ptr<IRegimentPresenter> regiment, Ptr<IItemPresenter> item,
                       ItemCallback onItemSelected) override;
    void OpenUnitAbility(Ptr<IRegimentPresenter> regiment, Ptr<IAbilityPresenter> ability) override;
    void OpenLockedUnitAbility(Ptr<IRegimentPresenter> regiment, Ptr<IAbilityPresenter> ability) override;
    void UnlockUnit(Ptr<IRegimentPresenter> unit) override;
    void ShowPromotionRewards(Ptr<PromotionInformation> info) override;
    void OnRecoveryCompleted() override;
    void OpenDrillSergeant(float animationDelay = 0) override;
    void OpenDrillSergeantWithUnit(Ptr<IRegimentPresenter> reg) override;
    void OpenDrillSergeantWithUnitAndUpgrade(Ptr<IRegimentPresenter> reg, Ptr<IUpgradePresenter> upgrade) override;
    void OpenForge(Ptr<IRegimentPresenter> regiment, Slot slot, ItemCallback onItemSelected) override;
    void OpenForgeOverview(float animationDelay = 0) override;
    void BackToForge() override;
    State CurrentState() const override;
    State ComingState() const override;
    bool IsInState(State state) const override;
    State GetSuperstateOrReturnSameStateOf(State state) const override;
    void RegisterStateChangedObserver(IFsmStateChangeObserver& observer) override;
    void UnregisterStateChangedObserver(IFsmStateChangeObserver& observer) override;

    /// Also stops a change of screen that is under way.
    void Dispose() override;

private:
    /// Passes the arguments of one trigger to a handler. Returns false when the handler doesn't accept them.
    using Delivery = bool (*)(IUIStateBaseHandler& handler, const Rudavud::Arguments& args);

    template <class... Args>
    void DeclareArguments(std::initializer_list<Trigger> triggers);
    void DeclareTriggers();
    void Configure(const ScreenRow& row);
    template <class... Args>
    void Fire(Trigger trigger, Args... args);
    void FireWith(Trigger trigger, Rudavud::Arguments args);
    void MoveTo(State destination, Trigger trigger, Rudavud::Arguments args);
    FactionId ActiveFaction() const;

    void OnStateEntry(State state, const TypedEntry& withArguments = {});
    void OnUnhandledTriggerAction(State state, Trigger trigger);

    ScreenMachine _fsm{State::Init};
    Ptr<AsyncTransitionStrategy> _asyncStrategy;
    std::map<Trigger, Delivery> _deliveries;
    IViewDelegate& _viewDelegate;
    engine::Container& _container;
    Observers<IFsmStateChangeObserver> _stateChangeObservers;
    FactionId _lastOpenedFaction{};
    bool _isResetting = false;
};

}  // namespace Diza
