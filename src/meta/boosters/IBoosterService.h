#pragma once
#include "base/Value.h"
#include "meta/boosters/boosterTypes.h"

namespace Diza {

struct ParsedConsumableInventory;
struct ParsedMerchantItem;

/// The player's timed bonuses. Every answer comes from the model as it stands at that moment.
class IBoosterService {
public:
    static constexpr const char* ForgeGoldCostBooster = "GlobalCraftingGold";
    static constexpr const char* RejuvenationBooster = "Rejuvenation";

    virtual ~IBoosterService() = default;

    /// Uses a scroll. Nothing changes before the server has answered.
    virtual void ActivateBooster(const std::string& name) = 0;
    /// What a panel lists: the boosters that have scrolls, then the running global ones.
    virtual std::vector<BoosterWrapper> GetBoosters(BoosterViewType viewType) const = 0;
    virtual std::vector<BoosterWrapper> GetActiveBoosters(BoosterViewType viewType) const = 0;
    virtual bool HasExpired() const = 0;
    virtual bool AreBoostersActive() const = 0;
    virtual bool AreGlobalBoostersActive() const = 0;
    virtual bool HasActiveNotExpired() const = 0;
    virtual BoosterWrapper GetBooster(const std::string& name, BoosterViewType viewType) const = 0;
    /// The number in a scroll's texts.
    virtual int GetScrollEffect(const std::string& name) const = 0;
    /// The arguments of a booster's bonus text.
    virtual Value::List GetLocaPlaceholders(const std::string& name) const = 0;
    virtual void RemoveExpired(bool playSound) = 0;

    // What these three don't find is reported, and gives the empty text or none.
    virtual std::string GetBoosterId(const std::string& name) const = 0;
    virtual Ptr<ParsedMerchantItem> GetMerchantItemById(const std::string& name) const = 0;
    virtual std::string GetBoosterIdForPurchasing(const std::string& name) const = 0;

    virtual bool HasActiveRejuvenationBooster() const = 0;
    virtual bool HasActiveForgeGoldBooster() const = 0;
    virtual bool IsBattleTypeBoosted(const std::string& battleType) const = 0;
    virtual bool IsGlobal(const std::string& name) const = 0;
    /// Of the first running booster whose name contains `namePart`.
    virtual float GetBoosterFactor(const std::string& namePart, float defaultValue) const = 0;
    virtual std::vector<Ptr<ParsedConsumableInventory>> GetAllOwnedScrollsFromInventory() const = 0;
};

}  // namespace Diza
