#pragma once
#include "ui/tooltips/ITooltipManager.h"
#include "ui/tooltips/ITooltipPool.h"

namespace Diza {

class RewardPreviewTooltipWidget;
class RewardTooltipWidget;

/// Shows tooltips above what was tapped. Disposing it destroys its pool.
class BaseTooltipManager : public base::Object, public ITooltipManager {
public:
    explicit BaseTooltipManager(Ptr<ITooltipPool> tooltipPool);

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

protected:
    virtual bool OpensDown() const { return false; }

    /// Returns a tooltip on the manager's layer, to be filled, or null when the tap has only closed one.
    template <class T>
    T* Open(const Vec3& worldPosition) {
        return OnLayer(tooltipPool->CreateTooltipIfNecessary<T>(worldPosition));
    }
    template <class T>
    T* Open(const IAssetReference& path, const Vec3& worldPosition) {
        return OnLayer(tooltipPool->CreateTooltipIfNecessary<T>(path, worldPosition));
    }

    Ptr<ITooltipPool> tooltipPool;

private:
    RewardTooltipWidget* OpenRewardTooltip(const Vec3& worldPosition);
    RewardPreviewTooltipWidget* OpenPreviewTooltip(const Vec3& worldPosition);

    template <class T>
    T* OnLayer(T* tooltip) const {
        if (const engine::Component* component = tooltip) component->Object().SetLayer(_layer, true);
        return tooltip;
    }

    int _layer;
};

/// Shows tooltips below what was tapped. Disposing it keeps the pool, because other managers share it.
class DownTooltipManager : public BaseTooltipManager {
public:
    explicit DownTooltipManager(Ptr<ITooltipPool> pool) : BaseTooltipManager(std::move(pool)) {}

    using BaseTooltipManager::CreateTooltipIfNecessary;
    void CreateTooltipIfNecessary(const LevelToolTipVO&, Vec3) override {}
    void Dispose() override;

protected:
    bool OpensDown() const override { return true; }
};

}  // namespace Diza
