#pragma once
#include "base/Object.h"
#include "ui/tooltips/ITooltipManager.h"

namespace Diza {

/// Forwards everything to another manager, so that a subclass can replace single kinds of tooltip.
class TooltipManagerWrapper : public base::Object, public ITooltipManager {
public:
    explicit TooltipManagerWrapper(Ptr<ITooltipManager> wrappedTooltipManager)
        : _wrappedTooltipManager(std::move(wrappedTooltipManager)) {}

    Ptr<ITooltipPool> TooltipPool() const override;
    int Layer() const override;
    void ChangeLayer(int layer) override;
    void CreateTooltipIfNecessary(Vec3 worldPosition) override;
    void CreateTooltipIfNecessary(Ptr<IBattleBriefingRegimentPresenter> regiment, Vec3 worldPosition) override;
    void CreateTooltipIfNecessary(Ptr<IFeaturePresenter> feature, Vec3 worldPosition) override;
    void CreateTooltipIfNecessary(Ptr<IBattleBriefingFactionPresenter> faction, Vec3 worldPosition) override;
    void CreateTooltipIfNecessary(RegimentShardTooltipInfo shardInfo, Vec3 worldPosition) override;
    void CreateTooltipIfNecessary(Ptr<IAbilityPresenter> ability, Vec3 worldPosition) override;
    void CreateTooltipIfNecessary(Ptr<IRegimentPresenter> regiment, Vec3 worldPosition) override;
    void CreateTooltipIfNecessary(Ptr<IResourcePresenter> resource, Vec3 worldPosition, std::string category) override;
    void CreateTooltipIfNecessary(Ptr<IItemPresenter> item, Vec3 worldPosition, std::string category) override;
    void CreateTooltipIfNecessary(Ptr<IUpgradePresenter> upgrade, Vec3 worldPosition, std::string category) override;
    void CreateTooltipIfNecessary(Ptr<IConsumablePresenter> consumable, Vec3 worldPosition,
                                  std::string category) override;
    void CreateTooltipIfNecessary(Ptr<IBattleBriefingItemOrUpgradePreviewPresenter> reward, Vec3 worldPosition,
                                  std::string category) override;
    void CreateTooltipIfNecessary(const LevelToolTipVO& levelToolTip, Vec3 worldPosition) override;
    void CreateTooltipIfNecessary(std::string titleKey, std::string descKey, Vec3 worldPosition) override;
    void CreateTooltipIfNecessary(std::string text, Vec3 worldPosition, std::string category) override;
    void HideCurrentTooltip() override;

    void Dispose() override;

private:
    Ptr<ITooltipManager> _wrappedTooltipManager;
};

/// Shows texts in the plain tooltip that opens downwards.
class PlainTextDownTooltipManagerWrapper final : public TooltipManagerWrapper {
public:
    using TooltipManagerWrapper::TooltipManagerWrapper;

    using TooltipManagerWrapper::CreateTooltipIfNecessary;
    void CreateTooltipIfNecessary(std::string text, Vec3 worldPosition, std::string category) override;
};

}  // namespace Diza
