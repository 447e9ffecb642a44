#pragma once
#include "foundation/guids.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/DizaMessage.h"

// The calls about the player's own account and settings.

namespace Diza::Network {

/// The server answers with the whole state of the player.
class State : public SessionMessage {
public:
    explicit State(const std::string& userId) : SessionMessage("State", userId) {}
};

class AcceptAnnouncement final : public StateDiffMessage {
public:
    AcceptAnnouncement(const std::string& userId, const std::string& announcementId)
        : StateDiffMessage("AcceptAnnouncement", userId, {{"announcementId", announcementId}}) {}
};

class ActivateMarketingCampaign final : public StateDiffMessage {
public:
    explicit ActivateMarketingCampaign(const std::string& campaignId)
        : StateDiffMessage("ActivateMarketingCampaign", IdentityPreferences::UserId(),
                           {{"uuid", NewGuid()}, {"campaignId", campaignId}, {"tracking", Value::Map()}}) {}
};

class AppRatingDecision final : public StateDiffMessage {
public:
    AppRatingDecision(const std::string& userId, const std::string& decision, bool increaseCount)
        : StateDiffMessage("AppRatingDecision", userId, {{"decision", decision}, {"increaseCount", increaseCount}}) {}
};

class CollectDailyLoginRewards final : public StateDiffMessage {
public:
    CollectDailyLoginRewards(const std::string& userId, const std::string& uuid)
        : StateDiffMessage("CollectDailyLoginRewards", userId, {{"uuid", uuid}}) {}
};

class FinishTutorial final : public StateDiffMessage {
public:
    FinishTutorial(const std::string& userId, const std::string& tutorialId)
        : StateDiffMessage("FinishTutorial", userId, {{"tutorialId", tutorialId}}) {}
    bool InputBlockingEnabled() const override { return false; }
};

class FinishTutorialStep final : public StateDiffMessage {
public:
    FinishTutorialStep(const std::string& userId, const std::string& tutorialId, const std::string& stepId)
        : StateDiffMessage("FinishTutorialStep", userId, {{"tutorialId", tutorialId}, {"stepId", stepId}}) {}
    bool InputBlockingEnabled() const override { return false; }
};

class SwitchLocale final : public StateDiffMessage {
public:
    SwitchLocale(const std::string& userId, const std::string& locale)
        : StateDiffMessage("SwitchLocale", userId, {{"locale", locale}}) {}
};

class UpdatePlayerName final : public StateDiffMessage {
public:
    UpdatePlayerName(const std::string& userId, const std::string& name)
        : StateDiffMessage("UpdatePlayerName", userId, {{"name", name}}) {}
};

}  // namespace Diza::Network
