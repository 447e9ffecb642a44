#pragma once
#include "base/Ptr.h"
#include "ui/Callback.h"
#include <string>

namespace Diza {

class RaidMission;
struct ParsedAllianceData;
struct ParsedAllianceRaidData;
struct ParsedConfigAllianceRaidDefinition;

/// The server has taken the player's donation.
struct AllianceRaidDonationUpdate {
    Ptr<::Diza::ParsedAllianceData> ParsedAllianceData;
};

/// The player's part in the alliance's raid. Callbacks may be empty, and run only after success.
class IAllianceRaidService {
public:
    virtual ~IAllianceRaidService() = default;

    virtual void DonateAccessCurrency(int amount) = 0;
    virtual int AvailableAccessCurrency() const = 0;
    /// None for an unknown id.
    virtual Ptr<ParsedConfigAllianceRaidDefinition> GetRaidDefinition(int id) const = 0;
    virtual bool CanParticipate(const std::string& uuid) const = 0;
    virtual Ptr<RaidMission> GetMission() const = 0;
    virtual void StartRaid() = 0;
    virtual void FetchRaidState(Callback onComplete = {}) = 0;
    /// True until the day's heals have passed the limit, so there is one more than the limit says.
    virtual bool CanHealRegiments() const = 0;
    /// In diamonds, for the whole hours of rest until this Unix time.
    virtual int HealCost(int64_t availableInRaidAt) const = 0;
    virtual void HealRegiment(const std::string& regimentId, Callback onComplete) = 0;
    /// The reward arrives as a token.
    virtual void CollectReward(Callback onComplete) = 0;
    /// A reward waits until it is collected, whatever raid is on by then.
    virtual bool CanCollectReward(const ParsedAllianceRaidData& raidData) const = 0;
};

}  // namespace Diza
