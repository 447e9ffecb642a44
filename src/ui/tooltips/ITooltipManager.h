#pragma once
#include "base/Ptr.h"
#include "base/vectors.h"
#include "engine/container/lifecycle.h"

namespace Diza {

class IAbilityPresenter;
class IBattleBriefingFactionPresenter;
class IBattleBriefingItemOrUpgradePreviewPresenter;
class IBattleBriefingRegimentPresenter;
class IConsumablePresenter;
class IItemPresenter;
class IRegimentPresenter;
class IResourcePresenter;
class ITooltipPool;
class IUpgradePresenter;
struct LevelToolTipVO;
enum class FeatureType;

enum class RegimentShardTooltipInfo { Promotion, NoNextLevel, UnlockingFromShop, UnlockingFromReward };

class IFeaturePresenter {
public:
    virtual ~IFeaturePresenter() = default;
    virtual Diza::FeatureType FeatureType() const = 0;
};

class FeaturePresenter final : public IFeaturePresenter {
public:
    explicit FeaturePresenter(Diza::FeatureType featureType) : _featureType(featureType) {}

    Diza::FeatureType FeatureType() const override { return _featureType; }
    void SetFeatureType(Diza::FeatureType featureType) { _featureType = featureType; }

private:
    Diza::FeatureType _featureType;
};

/// Shows the tooltip of what was tapped, at a point of the world. A category says where a reward comes from. A subclass
/// that overrides only some overloads needs a `using` for the others.
class ITooltipManager : public engine::IDisposable {
public:
    virtual Ptr<ITooltipPool> TooltipPool() const = 0;
    virtual int Layer() const = 0;
    virtual void ChangeLayer(int layer) = 0;

    /// Shows the tooltip of the special reward for three stars.
    virtual void CreateTooltipIfNecessary(Vec3 worldPosition) = 0;
    virtual void CreateTooltipIfNecessary(Ptr<IBattleBriefingRegimentPresenter> regiment, Vec3 worldPosition) = 0;
    virtual void CreateTooltipIfNecessary(Ptr<IFeaturePresenter> feature, Vec3 worldPosition) = 0;
    virtual void CreateTooltipIfNecessary(Ptr<IBattleBriefingFactionPresenter> faction, Vec3 worldPosition) = 0;
    virtual void CreateTooltipIfNecessary(RegimentShardTooltipInfo shardInfo, Vec3 worldPosition) = 0;
    virtual void CreateTooltipIfNecessary(Ptr<IAbilityPresenter> ability, Vec3 worldPosition) = 0;
    virtual void CreateTooltipIfNecessary(Ptr<IRegimentPresenter> regiment, Vec3 worldPosition) = 0;
    virtual void CreateTooltipIfNecessary(Ptr<IResourcePresenter> resource, Vec3 worldPosition,
                                          std::string category) = 0;
    virtual void CreateTooltipIfNecessary(Ptr<IItemPresenter> item, Vec3 worldPosition, std::string category) = 0;
    virtual void CreateTooltipIfNecessary(Ptr<IUpgradePresenter> upgrade, Vec3 worldPosition, std::string category) = 0;
    virtual void CreateTooltipIfNecessary(Ptr<IConsumablePresenter> consumable, Vec3 worldPosition,
                                          std::string category) = 0;
    virtual void CreateTooltipIfNecessary(Ptr<IBattleBriefingItemOrUpgradePreviewPresenter> reward, Vec3 worldPosition,
                                          std::string category) = 0;
    virtual void CreateTooltipIfNecessary(const LevelToolTipVO& levelToolTip, Vec3 worldPosition) = 0;
    virtual void CreateTooltipIfNecessary(std::string titleKey, std::string descKey, Vec3 worldPosition) = 0;
    virtual void CreateTooltipIfNecessary(std::string text, Vec3 worldPosition, std::string category) = 0;

    virtual void HideCurrentTooltip() = 0;
};

}  // namespace Diza
