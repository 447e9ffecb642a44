#pragma once
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/DizaMessage.h"

namespace Diza {

struct DonateRaidAccessCurrencyPayload {
    int amount = 0;

    FIELDS(amount)
};

struct HealRaidRegimentPayload {
    std::string regimentId;

    FIELDS(regimentId)
};

namespace Network {

/// The reply is a ResponseWithAlliance.
class DonateRaidAccessCurrency final : public RecordMessage {
public:
    explicit DonateRaidAccessCurrency(int amount)
        : RecordMessage("DonateRaidAccessCurrency", IdentityPreferences::UserId(),
                        Make<DonateRaidAccessCurrencyPayload>(DonateRaidAccessCurrencyPayload{amount})) {}
};

/// The reply is a ParsedStateAllianceRaid without a wrapper.
class FetchAllianceRaid final : public StateDiffMessage {
public:
    FetchAllianceRaid() : StateDiffMessage("FetchAllianceRaid", IdentityPreferences::UserId()) {}
};

class HealRaidRegiment final : public RecordMessage {
public:
    explicit HealRaidRegiment(const std::string& regimentId)
        : RecordMessage("HealRaidRegiment", IdentityPreferences::UserId(),
                        Make<HealRaidRegimentPayload>(HealRaidRegimentPayload{regimentId})) {}
};

class CollectAllianceRaidReward final : public StateDiffMessage {
public:
    CollectAllianceRaidReward() : StateDiffMessage("CollectAllianceRaidReward", IdentityPreferences::UserId()) {}
};

}  // namespace Network

}  // namespace Diza
