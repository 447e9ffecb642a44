#pragma once
#include "assets/references/AssetReference.h"
#include "ui/screens/BaseUI.h"

namespace Diza {

class GatchaRewardScreenView;
class ITooltipManager;
class ResourceController;

/// The base of screens that open a chest. The counters behind it may wait until the player has seen what is in it.
class BaseRewardsAnimScreen : public BaseUI {
public:
    void OnEntry() override;
    void OnExit(bool isReentry) override;
    /// The first press of the back key skips the animation, the second one closes the screen.
    bool CloseRequest() override;

protected:
    BaseRewardsAnimScreen(Ptr<ITooltipManager> tooltipManager, IUIExecutor& executor, ResourceController& resources)
        : _tooltipManager(std::move(tooltipManager)), _executor(executor), _resources(resources) {}

    virtual AssetReference ScreenTemplate() const = 0;
    /// Whether the screen opens in place of a popup, whose shade has darkened the map. Else the last page fades out.
    virtual bool FollowsPopup() const { return false; }
    virtual void HandleOnCloseButtonClicked() { _executor.CloseState(); }

    Ptr<ITooltipManager> _tooltipManager;
    IUIExecutor& _executor;
    ResourceController& _resources;
    Ref<GatchaRewardScreenView> RewardScreenView;

private:
    bool _isReentry = false;  // whether the last exit was a re-entry
};

}  // namespace Diza
