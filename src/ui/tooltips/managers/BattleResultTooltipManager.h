#pragma once
#include "ui/tooltips/managers/BaseTooltipManager.h"

namespace Diza {

/// The tooltips of a result screen. A regiment shows how near its next rank is.
class BattleResultTooltipManager final : public BaseTooltipManager {
public:
    explicit BattleResultTooltipManager(Ptr<ITooltipPool> pool) : BaseTooltipManager(std::move(pool)) {}

    void RegisterRankUp(std::string regimentId) { _rankUpsById.push_back(std::move(regimentId)); }

    using BaseTooltipManager::CreateTooltipIfNecessary;
    void CreateTooltipIfNecessary(Ptr<IRegimentPresenter> regiment, Vec3 worldPosition) override;

private:
    std::vector<std::string> _rankUpsById;
};

}  // namespace Diza
