#pragma once
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/DizaMessage.h"

namespace Diza {

struct RerollAllianceQuestPayload {
    std::string questId;

    FIELDS(questId)
};

namespace Network {

class RefetchAllianceQuest final : public StateDiffMessage {
public:
    RefetchAllianceQuest()
        : StateDiffMessage("RefetchAllianceQuest", IdentityPreferences::UserId(),
                           {{"Payload", IdentityPreferences::UserId()}}) {}
};

class RerollAllianceQuest final : public RecordMessage {
public:
    explicit RerollAllianceQuest(const std::string& questId)
        : RecordMessage("RerollAllianceQuest", IdentityPreferences::UserId(),
                        Make<RerollAllianceQuestPayload>(RerollAllianceQuestPayload{questId})) {}
};

class CollectAllianceQuestReward final : public StateDiffMessage {
public:
    CollectAllianceQuestReward() : StateDiffMessage("CollectAllianceQuestReward", IdentityPreferences::UserId()) {}
};

}  // namespace Network

}  // namespace Diza
