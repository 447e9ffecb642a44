#include "net/messages/worldRequests.h"
#include "net/accounts/IdentityPreferences.h"

namespace Diza::Network {

namespace {

Ptr<StartPVPBattlePayload> PayloadOfBattleIn(const std::string& shireId) {
    const auto payload = Make<StartPVPBattlePayload>();
    payload->shireId = shireId;
    return payload;
}

}  // namespace

StartPvpBattle::StartPvpBattle(const std::string& shireId)
    : RecordMessage("StartPvpBattle", IdentityPreferences::UserId(), PayloadOfBattleIn(shireId)) {}

}  // namespace Diza::Network
