#pragma once
#include "foundation/enumerations.h"
#include "ui/presenters/stats/IRarityPresenter.h"

namespace Diza {

class IResourcePresenter;
class Reward;

/// A reward of any kind. Its texts are finished.
class IRewardPresenter {
public:
    virtual ~IRewardPresenter() = default;

    virtual std::string Id() const = 0;
    virtual std::string Rarity() const = 0;
    virtual int RarityIndex() const = 0;
    virtual std::string Title() const = 0;
    virtual std::string Subtitle() const = 0;
    virtual std::string Description() const = 0;
    virtual ::Diza::RewardType RewardType() const = 0;
    virtual int Amount() const = 0;
    /// Returns null unless the reward is a resource.
    virtual Ptr<IResourcePresenter> Resource() const = 0;
};

class IItemAndTrainingCardRarities {
public:
    virtual ~IItemAndTrainingCardRarities() = default;
    virtual RarityPresenters ItemRarities() const = 0;
    virtual RarityPresenters TrainingCardRarities() const = 0;
};

/// What a battle or an expedition may bring. For forge materials, its icon shows the range of their rarities.
class IRewardPreviewPresenter : public IItemAndTrainingCardRarities, public virtual IIcon {
public:
    virtual RewardPreviewType RewardType() const = 0;
    virtual std::string SupplyType() const = 0;
    virtual int Min() const = 0;
    virtual int Max() const = 0;
};

using RewardPreviewPresenters = std::vector<Ptr<IRewardPreviewPresenter>>;

}  // namespace Diza
