#pragma once
#include "base/Ptr.h"
#include "frame/Callback.h"
#include <string>

namespace Diza {

class RaidMission;
struct ParsedAllianceData;
struct ParsedAllianceRaidData;
struct ParsedConfigAllianceRaidDefinition;

/// Fired when the server has accepted the player's donation.
struct AllianceRaidDonationUpdate {
    Ptr<::Diza::ParsedAllianceData> ParsedAllianceData;
};

/// The player's part in the alliance's raid. Callbacks may be empty, and are only called after success.
class IAllianceRaidService {
public:
    virtual ~IAllianceRaidService() = default;

    virtual void DonateAccessCurrency(int amount) = 0;
    virtual int AvailableAccessCurrency() const = 0;
    /// Returns null for an unknown id.
    virtual Ptr<ParsedConfigAllianceRaidDefinition> GetRaidDefinition(int id) const = 0;
    virtual bool CanParticipate(const std::string& uuid) const = 0;
    virtual Ptr<RaidMission> GetMission() const = 0;
    virtual void StartRaid() = 0;
    virtual void FetchRaidState(Callback onComplete = {}) = 0;
    /// Whether the day's limit allows one more.
    virtual bool CanHealRegiments() const = 0;
    /// Returns the price in diamonds for the whole hours until this Unix time.
    virtual int HealCost(int64_t availableInRaidAt) const = 0;
    virtual void HealRegiment(const std::string& regimentId) = 0;
    /// The reward arrives as a token.
    virtual void CollectReward(Callback onComplete) = 0;
    /// Whether the answer is still awaited.
    virtual bool IsCollectingReward() const = 0;
    /// A reward stays collectable even if another raid has started.
    virtual bool CanCollectReward(const ParsedAllianceRaidData& raidData) const = 0;
};

}  // namespace Diza
