#pragma once
#include "ui/presenters/upgrades/UpgradePresenter.h"

namespace Diza {

/// Training cards that the player is given: their amount is the reward's, not the inventory's.
class RewardUpgradePresenter final : public UpgradePresenter {
public:
    RewardUpgradePresenter(GameModel& gameModel, const std::string& upgradeId, IResourceController& resourceController,
                           int amount)
        : UpgradePresenter(nullptr, gameModel, upgradeId, resourceController, nullptr), _amount(amount) {}

    int Amount() const override { return _amount; }

private:
    int _amount;
};

}  // namespace Diza
