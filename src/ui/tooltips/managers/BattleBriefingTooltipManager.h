#pragma once
#include "ui/tooltips/managers/BaseTooltipManager.h"

namespace Diza {

/// The tooltips of rewards that can still be won. A resource shows its amount; features and regiments open downwards.
class BattleBriefingTooltipManager : public BaseTooltipManager {
public:
    explicit BattleBriefingTooltipManager(Ptr<ITooltipPool> pool) : BaseTooltipManager(std::move(pool)) {}

    using BaseTooltipManager::CreateTooltipIfNecessary;
    void CreateTooltipIfNecessary(Ptr<IFeaturePresenter> feature, Vec3 worldPosition) override;
    void CreateTooltipIfNecessary(Ptr<IRegimentPresenter> regiment, Vec3 worldPosition) override;
    void CreateTooltipIfNecessary(Ptr<IResourcePresenter> resource, Vec3 worldPosition, std::string category) override;
};

}  // namespace Diza
