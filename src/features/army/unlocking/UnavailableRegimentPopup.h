#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "features/army/abilities/RegimentAbilitiesScreen.h"
#include "features/army/abilities/RegimentAbilitiesScreenView.h"
#include "features/army/promotion/PromoteButtonWidget.h"
#include "frame/Callback.h"
#include "ui/cards/RegimentIllustration.h"
#include "ui/kit/Held.h"
#include "ui/pages/PopupView.h"
#include "ui/popups/IPopup.h"
#include "ui/presenters/stats/IAbilityPresenter.h"
#include "ui/widgets/network/NetworkOperationUIButton.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class GameModel;
class IPopupFactory;
class IRegimentPresenter;
class IUIExecutor;
class IViewPresenter;
class ScreenServices;
class ShopController;
struct UnavailableRegimentPopupRequest;

enum class UnavailableRegimentState {
    Locked,
    Unlockable,
    PlaceholderAndWeHaveInfo,
    PlaceholderAndNobodyKnowsYetWhatItsGoingToBe
};

/// Shows a regiment that the player doesn't own, and unlocks it for shards. It stays open during the purchase.
class UnavailableRegimentPopup final : public PopupView {
public:
    static Held<IPopup> Open(const UnavailableRegimentPopupRequest& request);

    void Show(Ptr<IRegimentPresenter> regiment, Callback onClosed);
    bool CanCloseWithBackButton() const override { return !IsWaitingOnCommand(); }

    void OnCloseClicked();
    void OnUnlockClicked();
    void OnShardBarClicked();
    void OnFrame() override;

    FIELDS_OF(PopupView, PopupTitle, ComingSoonLabel, LockedLabel, DescriptionLabel, UnlockButton, RegimentIllustration,
              RegimentProgress, Abilities, ProgressBarTooltipPivot, ShardBar, UnlockableState, LockedState,
              ComingSoonState)
    ACTIONS(OnCloseClicked, OnUnlockClicked, OnShardBarClicked)

private:
    bool IsWaitingOnCommand() const { return static_cast<bool>(_command); }
    UnavailableRegimentState LockState() const;
    bool IsUnlockedElsewhere() const;
    void ShowIllustration(bool isPlaceholder);
    void ShowAbilities(AbilityPresenters abilities);
    void WelcomeRegiment();

    Ref<engine::UILabel> PopupTitle, ComingSoonLabel, LockedLabel, DescriptionLabel;
    Ref<NetworkOperationUIButton> UnlockButton;
    Ref<engine::UISprite> RegimentIllustration;
    Ref<PromoteButtonWidget> RegimentProgress;
    Ref<RegimentAbilitiesScreenView> Abilities;
    Ref<engine::SceneObject> ProgressBarTooltipPivot, ShardBar, UnlockableState, LockedState, ComingSoonState;

    engine::Service<GameModel> _gameModel{this};
    engine::Service<IPopupFactory> _popups{this};
    engine::Service<IViewPresenter> _presenter{this};
    engine::Service<IUIExecutor> _screens{this};
    engine::Service<ShopController> _shop{this};
    engine::Service<engine::SignalBus> _signals{this};
    engine::Service<const ScreenServices> _screenServices{this};

    Ptr<IRegimentPresenter> _regiment;
    Ptr<RegimentAbilitiesScreen> _abilities;
    bool _hasSentPurchase = false;
    Ref<base::Object> _command;  // kept alive only by its request, so it is also null after a failed purchase
};

}  // namespace Diza
