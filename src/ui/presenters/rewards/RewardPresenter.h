#pragma once
#include "meta/presenters/ICostPresenter.h"
#include "ui/presenters/rewards/IRewardPresenter.h"

namespace Diza {

class IItemPresenter;
class IUpgradePresenter;
class IViewPresenter;

class RewardPresenter final : public base::Object, public IRewardPresenter {
public:
    /// A reward whose kind has no presenter of its own has no texts, and the amount 0.
    RewardPresenter(const Ptr<Reward>& reward, IViewPresenter& viewPresenter);

    std::string Id() const override { return _id; }
    std::string Rarity() const override { return _rarity; }
    int RarityIndex() const override { return _rarityIndex; }
    std::string Title() const override { return _title; }
    std::string Subtitle() const override { return _subtitle; }
    std::string Description() const override { return _description; }
    ::Diza::RewardType RewardType() const override { return _rewardType; }
    int Amount() const override { return _amount; }
    Ptr<IResourcePresenter> Resource() const override { return _resource; }

private:
    void FillFrom(const IItemPresenter& item);
    void FillFrom(const IUpgradePresenter& upgrade);
    void FillFrom(const IResourcePresenter& resource);

    std::string _id;
    std::string _rarity = "Common";
    int _rarityIndex = 0;
    std::string _title;
    std::string _subtitle;
    std::string _description;
    ::Diza::RewardType _rewardType;
    int _amount = 0;
    Ptr<IResourcePresenter> _resource;
};

/// A reward of a resource, with its plain icon. Its texts are keys.
class ResourceRewardPresenter final : public base::Object, public IResourcePresenter {
public:
    /// Throws for a reward of another kind.
    explicit ResourceRewardPresenter(Ptr<Reward> reward);

    std::string Type() const override;
    float Amount() const override;
    std::string IconName() const override;
    std::string TypeName() const override;
    std::string Description() const override;
    bool IsMatched(const Ptr<IMatchable>& another) const override;

private:
    Ptr<Reward> _reward;
};

}  // namespace Diza
