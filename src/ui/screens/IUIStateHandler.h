#pragma once
#include "engine/scene/Routine.h"
#include "foundation/logging/DebugLog.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

class IBoosterActivatorComponent;
struct ForgeArguments;

/// Handles one state of the screen state machine: its entry, its exit and the back key.
class IUIStateBaseHandler {
public:
    virtual ~IUIStateBaseHandler() = default;

    /// OnPreEntry, OnPreExit and OnPostEntry run only in transitions that take several frames.
    virtual engine::Routine OnPreEntry() = 0;
    virtual engine::Routine OnPreExit() = 0;
    virtual void OnExit(bool isReentry) = 0;
    /// Called for the back key. Returning false keeps the screen open.
    virtual bool CloseRequest() = 0;
    /// Called when the screens are reset, possibly twice. A mediator can be used again afterwards.
    virtual void Dispose() = 0;
    /// Called again, without an exit, when the machine returns to this state from a state below it.
    virtual void OnEntry() = 0;
    virtual void OnPostEntry() = 0;
};

template <class T, class... Known>
concept OneOf = (std::is_same_v<T, Known> || ...);

/// The types that triggers may carry as arguments.
template <class T>
concept ScreenArgument =
    OneOf<T, std::string, bool, Callback, ItemCallback, AnimationInformation, ItemEquippedEvent, UnitUnlockedEvent,
          UnitRecoveryEvent, ForgeArguments, Ptr<IRegimentPresenter>, Ptr<ISlotPresenter>, Ptr<IItemPresenter>,
          Ptr<IAbilityPresenter>, Ptr<IUpgradePresenter>, Ptr<IMissionPresenter>, Ptr<IShopItemPresenter>,
          Ptr<IDailyLoginRewardPresenter>, Ptr<PointOfInterest>, std::vector<Ptr<Reward>>,
          Ptr<LeaderboardRewardsViewData>, Ptr<PromotionInformation>, Ptr<ParsedAnnouncement>,
          Ptr<ParsedAppRatingDecision>, Ptr<ShopMediatorArguments>, Ref<IUIExecutor>, Ref<IBoosterActivatorComponent>>;

/// For triggers that carry exactly these arguments, a handler with this interface is entered here instead of in
/// OnEntry.
template <ScreenArgument... Args>
class IUIStateHandler {
public:
    virtual ~IUIStateHandler() = default;
    virtual void OnEntryWithArguments(Args... args) = 0;
};

/// The arguments for IUIExecutor::OpenScreen.
template <class... Args>
TypedEntry With(Args... args) {
    return [... args = std::move(args)](IUIStateBaseHandler& handler) {
        auto* typed = dynamic_cast<IUIStateHandler<Args...>*>(&handler);
        if (typed)
            typed->OnEntryWithArguments(args...);
        else
            DebugLog::Error("The screen {0} doesn't take these arguments", ReadableName(typeid(handler).name()));
        return typed != nullptr;
    };
}

}  // namespace Diza
