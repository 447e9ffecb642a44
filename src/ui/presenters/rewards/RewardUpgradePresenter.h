#pragma once
#include "ui/presenters/upgrades/UpgradePresenter.h"

namespace Diza {

/// Training cards as a reward. Their amount is that of the reward, not that in the inventory.
class RewardUpgradePresenter final : public UpgradePresenter {
public:
    RewardUpgradePresenter(IPresenterSource& source, GameModel& gameModel, const std::string& upgradeId,
                           IResourceController& resourceController, int amount)
        : UpgradePresenter(source, gameModel, upgradeId, resourceController, nullptr), _amount(amount) {}

    int Amount() const override { return _amount; }
    StatPresenters AffectedStats() const override { return {}; }

private:
    int _amount;
};

}  // namespace Diza
