#pragma once
#include "base/Ref.h"
#include "frame/Callback.h"
#include "ui/screens/State.h"
#include "ui/screens/screenArguments.h"

namespace Diza {

class IAbilityPresenter;
class IDailyLoginRewardPresenter;
class IMissionPresenter;
class IPopupFactory;
class IShopItemPresenter;
class ISlotPresenter;
class IUIStateBaseHandler;
class IUpgradePresenter;
struct PointOfInterest;
class Reward;
struct LeaderboardRewardsViewData;
struct ParsedAnnouncement;
struct ParsedAppRatingDecision;
struct PromotionInformation;
struct ShopMediatorArguments;
enum class DavorudadEventType;

/// Passes arguments to the handler of a screen. Returns false when the handler doesn't accept them.
using TypedEntry = std::function<bool(IUIStateBaseHandler& handler)>;

class IFsmStateChangeObserver {
public:
    virtual ~IFsmStateChangeObserver() = default;
    /// Called for every state that is entered, superstates first.
    virtual void OnStateChanged(State newState) = 0;
};

/// Opens and closes the screens of the meta game. Asking for a screen that the current one doesn't lead to opens the
/// world map instead. A delay is the time in seconds that the new screen waits before its opening animation.
class IUIExecutor {
public:
    virtual ~IUIExecutor() = default;

    /// Leaves every screen before it returns.
    virtual void ResetToInit() = 0;
    /// Whether screens close because the game reloads, and not because the player is done with them.
    virtual bool IsResetting() const = 0;
    virtual void CloseState() = 0;
    /// Closes the screen if its handler agrees.
    virtual void CloseRequest() = 0;
    virtual void OpenNavigationRoot() = 0;
    virtual void OpenWorldMap() = 0;
    /// Opens a screen that has no operation of its own here. screenTable.cpp must place it below the current one, or
    /// below one of those above that. `With(poi)` gives it arguments.
    virtual void OpenScreen(State screen, TypedEntry withArguments = {}) = 0;

    // Places of the world map
    virtual void OpenHarbour() = 0;
    virtual void OpenHarbour(std::string shopItemId, bool autoOpenChest, bool autoScroll) = 0;
    virtual void OpenHarbour(Ptr<PointOfInterest> poi) = 0;
    virtual void OpenMerchant(Ptr<PointOfInterest> poi) = 0;
    virtual void OpenBoosterMerchant(Ptr<PointOfInterest> poi) = 0;
    virtual void OpenPvpWarGate(Ptr<PointOfInterest> poi) = 0;
    virtual void OpenExpeditions(Ptr<PointOfInterest> poi) = 0;
    virtual void OpenWarHarbour(Ptr<PointOfInterest> poi) = 0;
    virtual void OpenBrigandIsland(Ptr<PointOfInterest> poi) = 0;
    virtual void OpenBrigandStronghold(Ptr<PointOfInterest> poi) = 0;
    virtual void OpenBrigandIslandState(State state) = 0;
    virtual void OpenZerudStronghold(Ptr<PointOfInterest> poi) = 0;
    virtual void OpenMissonBriefing(Ptr<IMissionPresenter> mission) = 0;
    virtual void OpenPointOfInterest(Ptr<PointOfInterest> poi) = 0;
    virtual void OpenStronghold(Ptr<IMissionPresenter> mission, Ptr<PointOfInterest> poi) = 0;
    virtual void OpenAlliance(Ptr<PointOfInterest> poi) = 0;
    virtual void OpenAllianceQuest(Ptr<PointOfInterest> poi) = 0;
    virtual void OpenAllianceRaid(Ptr<PointOfInterest> poi) = 0;
    virtual void OpenFactionTavern(Callback onClose) = 0;
    virtual void OpenFactionStory(Callback onClose) = 0;
    /// Opens the story of the active faction if its tavern was the last one opened, otherwise the tavern.
    virtual void OpenAppropriateFactionView(Callback onClose) = 0;
    virtual void OpenFactionMerchant(Ptr<PointOfInterest> poi) = 0;

    // Rewards and news
    virtual void ShowLiberationRewards(std::vector<Ptr<Reward>> rewards, Callback onExitCallback) = 0;
    virtual void ShowLeaderboardRewards(Ptr<LeaderboardRewardsViewData> rewards, Callback onExitCallback) = 0;
    virtual void ShowLeaderboardAnimRewards(std::vector<Ptr<Reward>> rewards, std::string leaderboardRank,
                                            Callback onExitCallback) = 0;
    virtual void ShowLeaderboardNewSeason(std::string season, Callback onExitCallback) = 0;
    virtual void ShowLeaderboardBracketChanged(std::string bracket, Callback onExitCallback) = 0;
    virtual void ShowNotificationPopup(std::string message) = 0;
    virtual void ShowGatchaRewards(Ptr<IShopItemPresenter> shopItem) = 0;
    virtual void DailyLoginRewardsPendingActionExecuted(Ptr<IDailyLoginRewardPresenter> reward,
                                                        Callback onExitCallback) = 0;
    virtual void AnnouncementsPendingActionExecuted(Ptr<ParsedAnnouncement> announcement, IPopupFactory& popupFactory,
                                                    Callback onExitCallback) = 0;
    virtual void AppRatingPendingActionExecuted(Ptr<ParsedAppRatingDecision> appRating, IPopupFactory& popupFactory,
                                                Callback onExitCallback) = 0;

    // Screens of their own
    virtual void OpenEventLog(float animationDelay = 0) = 0;
    virtual void OpenChat(float animationDelay = 0) = 0;
    virtual void OpenLeaderboard(float animationDelay = 0) = 0;
    virtual void OpenInventory(float animationDelay = 0) = 0;
    virtual void OpenShop(Ptr<ShopMediatorArguments> viewData) = 0;
    virtual void OpenEventView(DavorudadEventType eventType, float animationDelay = 0) = 0;
    virtual void OpenWheelOfFortuneInfo(float animationDelay = 0) = 0;
    virtual void OpenZerudEventInfo(float animationDelay = 0) = 0;
    virtual void NavBarBarracksButtonPressed(float animationDelay = 0) = 0;
    virtual void NavBarDrillSergeantButtonPressed(float animationDelay = 0) = 0;
    virtual void NavBarDailyLoginRewardsButtonPressed() = 0;

    // The army
    virtual void OpenBarracks(float animationDelay = 0) = 0;
    virtual void OpenBarracksWithRegiment(Ptr<IRegimentPresenter> reg) = 0;
    virtual void BackToBarracks(bool showBuildInAnimation) = 0;
    virtual void BackToBarracksAfterEquip(Ptr<IRegimentPresenter> reg, Ptr<IItemPresenter> item,
                                          Ptr<IStatsPresenter> prevComparedStats) = 0;
    virtual void BackToBarracksAfterEquip(Ptr<IRegimentPresenter> regiment, Slot slot,
                                          Ptr<IStatsPresenter> prevComparedStats) = 0;
    virtual void ActivePortraitSelected(Ptr<IRegimentPresenter> regiment, ItemCallback onItemSelected) = 0;
    virtual void SamePortraitSelected() = 0;
    virtual void LockedPortraitSelected(Ptr<IRegimentPresenter> regiment) = 0;
    virtual void RecoveringPortraitSelected(Ptr<IRegimentPresenter> regiment) = 0;
    virtual void OpenUnitStatsInfo(Ptr<IRegimentPresenter> reg) = 0;
    virtual void OpenUnitItems(Ptr<IRegimentPresenter> regiment, Ptr<ISlotPresenter> slot,
                               ItemCallback onItemSelected) = 0;
    virtual void OpenUnitItems(Ptr<IRegimentPresenter> regiment, Ptr<IItemPresenter> item,
                               ItemCallback onItemSelected) = 0;
    virtual void OpenUnitAbility(Ptr<IRegimentPresenter> regiment, Ptr<IAbilityPresenter> ability) = 0;
    virtual void OpenLockedUnitAbility(Ptr<IRegimentPresenter> regiment, Ptr<IAbilityPresenter> ability) = 0;
    virtual void UnlockUnit(Ptr<IRegimentPresenter> unit) = 0;
    virtual void ShowPromotionRewards(Ptr<PromotionInformation> info) = 0;
    virtual void OnRecoveryCompleted() = 0;
    virtual void OpenDrillSergeant(float animationDelay = 0) = 0;
    virtual void OpenDrillSergeantWithUnit(Ptr<IRegimentPresenter> reg) = 0;
    virtual void OpenDrillSergeantWithUnitAndUpgrade(Ptr<IRegimentPresenter> reg, Ptr<IUpgradePresenter> upgrade) = 0;
    virtual void OpenForge(Ptr<IRegimentPresenter> regiment, Slot slot, ItemCallback onItemSelected) = 0;
    virtual void OpenForgeOverview(float animationDelay = 0) = 0;
    virtual void BackToForge() = 0;

    virtual State CurrentState() const = 0;
    /// The screen that is opening, or else the current one.
    virtual State ComingState() const = 0;
    /// Also true for the superstates of the current state.
    virtual bool IsInState(State state) const = 0;
    virtual State GetSuperstateOrReturnSameStateOf(State state) const = 0;
    virtual void RegisterStateChangedObserver(IFsmStateChangeObserver& observer) = 0;
    virtual void UnregisterStateChangedObserver(IFsmStateChangeObserver& observer) = 0;
};

}  // namespace Diza
