#pragma once
#include "base/Value.h"
#include "model/config/boosterTypes.h"

namespace Diza {

struct ParsedConsumableInventory;
struct ParsedMerchantItem;

/// Manages the player's timed bonuses. Every function reads the current state of the model.
class IBoosterService {
public:
    static constexpr const char* ForgeGoldCostBooster = "GlobalCraftingGold";
    static constexpr const char* RejuvenationBooster = "Rejuvenation";

    virtual ~IBoosterService() = default;

    /// Activates a scroll. The state doesn't change before the server has answered.
    virtual void ActivateBooster(const std::string& name) = 0;
    /// Returns the boosters for a panel: first those with scrolls, then the running global ones.
    virtual std::vector<BoosterWrapper> GetBoosters(BoosterViewType viewType) const = 0;
    virtual std::vector<BoosterWrapper> GetActiveBoosters(BoosterViewType viewType) const = 0;
    virtual bool HasExpired() const = 0;
    virtual bool AreBoostersActive() const = 0;
    virtual bool AreGlobalBoostersActive() const = 0;
    virtual bool HasActiveNotExpired() const = 0;
    virtual BoosterWrapper GetBooster(const std::string& name, BoosterViewType viewType) const = 0;
    /// Returns the number that the texts of a scroll mention.
    virtual int GetScrollEffect(const std::string& name) const = 0;
    /// Returns the arguments for the text that describes a booster's bonus.
    virtual Value::List GetLocaPlaceholders(const std::string& name) const = 0;
    virtual void RemoveExpired(bool playSound) = 0;

    // If there is no result, these functions report an error and return an empty string or null.
    virtual std::string GetBoosterId(const std::string& name) const = 0;
    virtual Ptr<ParsedMerchantItem> GetMerchantItemById(const std::string& name) const = 0;
    virtual std::string GetBoosterIdForPurchasing(const std::string& name) const = 0;

    virtual bool HasActiveRejuvenationBooster() const = 0;
    virtual bool HasActiveForgeGoldBooster() const = 0;
    virtual bool IsBattleTypeBoosted(const std::string& battleType) const = 0;
    virtual bool IsGlobal(const std::string& name) const = 0;
    /// Returns the factor of the first running booster whose name contains `namePart`.
    virtual float GetBoosterFactor(const std::string& namePart, float defaultValue) const = 0;
    virtual std::vector<Ptr<ParsedConsumableInventory>> GetAllOwnedScrollsFromInventory() const = 0;
};

}  // namespace Diza
