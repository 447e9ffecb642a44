#pragma once
#include "engine/scene/Routine.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

class IBoosterActivatorComponent;
struct ForgeArguments;

/// What stands behind one state of the screen state machine.
class IUIStateBaseHandler {
public:
    virtual ~IUIStateBaseHandler() = default;

    /// OnPreEntry, OnPreExit and OnPostEntry run only in transitions that take several frames.
    virtual engine::Routine OnPreEntry() = 0;
    virtual engine::Routine OnPreExit() = 0;
    virtual void OnExit(bool isReentry) = 0;
    /// False keeps the screen open when the player presses the back key.
    virtual bool CloseRequest() = 0;
    /// At a reset of the screens. May come twice, and a mediator serves again afterwards.
    virtual void Dispose() = 0;
    /// Comes again, without an exit, when a state below this one is left for it.
    virtual void OnEntry() = 0;
    virtual void OnPostEntry() = 0;
};

template <class T, class... Known>
concept OneOf = (std::is_same_v<T, Known> || ...);

/// The types in which triggers carry their arguments.
template <class T>
concept ScreenArgument =
    OneOf<T, std::string, bool, Callback, ItemCallback, AnimationInformation, ItemEquippedEvent, UnitUnlockedEvent,
          UnitRecoveryEvent, ForgeArguments, Ptr<IRegimentPresenter>, Ptr<ISlotPresenter>, Ptr<IItemPresenter>,
          Ptr<IAbilityPresenter>, Ptr<IUpgradePresenter>, Ptr<IMissionPresenter>, Ptr<IShopItemPresenter>,
          Ptr<IDailyLoginRewardPresenter>, Ptr<PointOfInterest>, std::vector<Ptr<Reward>>,
          Ptr<LeaderboardRewardsViewData>, Ptr<PromotionInformation>, Ptr<ParsedAnnouncement>,
          Ptr<ParsedAppRatingDecision>, Ptr<ShopMediatorArguments>, Ref<IUIExecutor>, Ref<IBoosterActivatorComponent>>;

/// A handler with this interface is entered here, in place of OnEntry, by triggers that carry exactly these arguments.
template <ScreenArgument... Args>
class IUIStateHandler {
public:
    virtual ~IUIStateHandler() = default;
    virtual void OnEntryWithArguments(Args... args) = 0;
};

}  // namespace Diza
