#pragma once
#include "base/Ref.h"
#include "engine/container/Factory.h"
#include "foundation/ParsedReward.h"
#include "foundation/enumerations.h"

namespace Diza {

class DailyLoginRewardPlaceholderPresenter;
class FeaturesUnlockController;
class IConsumablePresenter;
class IItemPresenter;
class IResourcePresenter;
class IUpgradePresenter;
class IRewardPresenters;

/// Something that the player receives. The server has already granted it. The client shows and tracks it, and unlocks
/// features.
class Reward {
public:
    using Factory = engine::Factory<Reward, ParsedReward>;
    template <class T>
    using Case = std::function<void(const Ptr<T>&)>;

    /// Used by the reward factory.
    Reward(const ParsedReward& reward, FeaturesUnlockController& features);
    /// `features` may be null for a reward that is only shown.
    Reward(const ParsedReward& reward, FeaturesUnlockController* features, float dropChance);
    /// Creates a reward that doesn't come from the server.
    Reward(std::string name, std::string category, int amount, ::Diza::RewardType rewardType);
    virtual ~Reward();

    ::Diza::RewardType RewardType() const { return _rewardType; }
    void SetRewardType(::Diza::RewardType rewardType) { _rewardType = rewardType; }
    const std::string& SupplyType() const { return _supplyType; }
    void SetSupplyType(std::string supplyType) { _supplyType = std::move(supplyType); }
    int Amount() const { return _amount; }
    void SetAmount(int amount) { _amount = amount; }
    const std::string& Id() const { return _id; }
    void SetId(std::string id) { _id = std::move(id); }
    float DropChance() const { return _dropChance; }
    void SetDropChance(float dropChance) { _dropChance = dropChance; }
    const std::string& Category() const { return _category; }
    void SetCategory(std::string category) { _category = std::move(category); }

    /// Unlocks a feature. All other rewards are already part of the player's state.
    virtual void ApplyReward();

    /// Calls the callback for the reward's type with its presenter, which is created only once. Calls none if the type
    /// has no presenter. Each callback may be empty.
    void CreateRewardPresenter(IRewardPresenters& presenters, const Case<IUpgradePresenter>& upgradeCase,
                               const Case<IItemPresenter>& itemCase, const Case<IResourcePresenter>& resourceCase,
                               const Case<IConsumablePresenter>& consumableCase,
                               const Case<DailyLoginRewardPlaceholderPresenter>& dailyLoginPlaceholderCase);

private:
    ::Diza::RewardType _rewardType;
    std::string _supplyType;
    int _amount;
    std::string _id;
    float _dropChance = 0;
    std::string _category;
    Ref<FeaturesUnlockController> _features;

    Ptr<IUpgradePresenter> _upgradePresenter;
    Ptr<IItemPresenter> _itemPresenter;
    Ptr<IResourcePresenter> _resourcePresenter;
    Ptr<IConsumablePresenter> _consumablePresenter;
    Ptr<DailyLoginRewardPlaceholderPresenter> _placeholderPresenter;
};

/// A reward that is only shown.
class NonApplicableReward final : public Reward {
public:
    explicit NonApplicableReward(const ParsedReward& reward) : Reward(reward, nullptr, 0) {}
    void ApplyReward() override {}
};

}  // namespace Diza
