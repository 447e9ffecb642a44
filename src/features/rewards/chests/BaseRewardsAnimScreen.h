#pragma once
#include "assets/references/AssetReference.h"
#include "ui/screens/BaseUI.h"

namespace Diza {

class GatchaRewardScreenView;
class ITooltipManager;

/// The base of screens that open a chest.
class BaseRewardsAnimScreen : public BaseUI {
public:
    void OnEntry() override;
    void OnExit(bool isReentry) override;
    /// The first press of the back key skips the animation, the second one closes the screen.
    bool CloseRequest() override;

protected:
    BaseRewardsAnimScreen(Ptr<ITooltipManager> tooltipManager, IUIExecutor& executor)
        : _tooltipManager(std::move(tooltipManager)), _executor(executor) {}

    virtual AssetReference ScreenTemplate() const = 0;
    /// Whether the screen opens in place of a popup, whose shade has darkened the map. Else the last page fades out.
    virtual bool FollowsPopup() const { return false; }
    virtual void HandleOnCloseButtonClicked() { _executor.CloseState(); }

    Ptr<ITooltipManager> _tooltipManager;
    IUIExecutor& _executor;
    Ref<GatchaRewardScreenView> RewardScreenView;

private:
    bool _isReentry = false;  // whether the last exit was a re-entry
};

}  // namespace Diza
