#pragma once
#include "assets/references/AssetReference.h"
#include "ui/screens/BaseUI.h"

namespace Diza {

class GatchaRewardScreenView;
class ITooltipManager;

/// A screen state that opens a chest.
class BaseRewardsAnimScreen : public BaseUI {
public:
    void OnEntry() override;
    void OnExit(bool isReentry) override;
    /// The first press skips the animation, the next one closes.
    bool CloseRequest() override;

protected:
    BaseRewardsAnimScreen(Ptr<ITooltipManager> tooltipManager, IUIExecutor& executor)
        : _tooltipManager(std::move(tooltipManager)), _executor(executor) {}

    virtual AssetReference ScreenTemplate() const = 0;
    virtual void HandleOnCloseButtonClicked() { _executor.CloseState(); }

    Ptr<ITooltipManager> _tooltipManager;
    IUIExecutor& _executor;
    Ref<GatchaRewardScreenView> RewardScreenView;

private:
    bool _isReentry = false;  // of the last exit
};

}  // namespace Diza
