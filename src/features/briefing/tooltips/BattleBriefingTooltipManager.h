#pragma once
#include "ui/tooltips/BaseTooltipManager.h"

namespace Diza {

/// The tooltips of what is yet to be won: a resource tells its amount, features and regiments open downwards.
class BattleBriefingTooltipManager : public BaseTooltipManager {
public:
    explicit BattleBriefingTooltipManager(Ptr<ITooltipPool> pool) : BaseTooltipManager(std::move(pool)) {}

    using BaseTooltipManager::CreateTooltipIfNecessary;
    void CreateTooltipIfNecessary(Ptr<IFeaturePresenter> feature, Vec3 worldPosition) override;
    void CreateTooltipIfNecessary(Ptr<IRegimentPresenter> regiment, Vec3 worldPosition) override;
    void CreateTooltipIfNecessary(Ptr<IResourcePresenter> resource, Vec3 worldPosition, std::string category) override;
};

}  // namespace Diza
