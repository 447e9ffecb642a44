#pragma once
#include "net/messages/DizaMessage.h"

// Calls of the protocol that no feature sends.

namespace Diza::Network {

class EvolveItem final : public SessionMessage {
public:
    EvolveItem(const std::string& userId, const std::string& itemId)
        : SessionMessage("EvolveItem", userId, {{"itemId", itemId}}) {}
};

class InstantFinishUpgradeRegiment final : public StateDiffMessage {
public:
    InstantFinishUpgradeRegiment(const std::string& userId, const std::string& regimentId)
        : StateDiffMessage("InstantFinishUpgradeRegiment", userId, {{"regimentId", regimentId}}) {}
};

class PublicUserInfo final : public SessionMessage {
public:
    PublicUserInfo(const std::string& userId, const std::string& otherUserId)
        : SessionMessage("PublicUserInfo", userId, {{"otherUserId", otherUserId}}) {}
};

class RedeemRewardToken final : public SessionMessage {
public:
    RedeemRewardToken(const std::string& userId, const std::string& token)
        : SessionMessage("RedeemRewardToken", userId, {{"token", token}}) {}
};

class ReportClientException final : public DictionaryDizaMessage {
public:
    ReportClientException(const std::string& userId, const std::string& exUUID, const std::string& stackTrace)
        : DictionaryDizaMessage("ReportClientException", userId, {{"exUUID", exUUID}, {"stackTrace", stackTrace}}) {}
};

class ResetState final : public SessionMessage {
public:
    explicit ResetState(const std::string& userId) : SessionMessage("ResetState", userId) {}
};

class SellConsumable final : public StateDiffMessage {
public:
    SellConsumable(const std::string& userId, const std::string& consumableId)
        : StateDiffMessage("SellConsumable", userId, {{"consumableId", consumableId}}) {}
};

class Social final : public SessionMessage {
public:
    Social(const std::string& userId, const std::optional<std::string>& provider,
           const std::optional<std::string>& socialId, const std::optional<std::string>& token)
        : SessionMessage("Social", userId) {
        if (provider) AddParameter("provider", *provider);
        if (socialId) AddParameter("socialId", *socialId);
        if (token) AddParameter("token", *token);
    }
};

class UpgradeRegiment final : public SessionMessage {
public:
    UpgradeRegiment(const std::string& userId, const std::string& regimentId, const std::string& upgradeId)
        : SessionMessage("UpgradeRegiment", userId, {{"regimentId", regimentId}, {"upgradeId", upgradeId}}) {}
};

}  // namespace Diza::Network
