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
class IViewPresenter;

/// One thing that the player gets. The server has granted it already; the client shows it, tracks it and unlocks
/// features.
class Reward {
public:
    using Factory = engine::Factory<Reward, ParsedReward>;
    template <class T>
    using Case = std::function<void(const Ptr<T>&)>;

    /// The constructor that the reward factory uses.
    Reward(const ParsedReward& reward, FeaturesUnlockController& features);
    /// A reward that is only shown needs no `features`.
    Reward(const ParsedReward& reward, FeaturesUnlockController* features, float dropChance);
    /// One that the client puts together itself.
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

    /// Unlocks a feature; every other kind has come with the server's diff.
    virtual void ApplyReward();

    /// Calls the case that fits the reward's kind with its presenter, which is made only once. For a kind without a
    /// presenter no case is called. A case may be empty.
    void CreateRewardPresenter(IViewPresenter& viewPresenter, const Case<IUpgradePresenter>& upgradeCase,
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

/// A reward that is only ever shown.
class NonApplicableReward final : public Reward {
public:
    explicit NonApplicableReward(const ParsedReward& reward) : Reward(reward, nullptr, 0) {}
    void ApplyReward() override {}
};

}  // namespace Diza
