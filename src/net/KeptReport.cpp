#include "net/KeptReport.h"
#include "engine/storage/KeyValueStore.h"
#include "foundation/json/JsonMapper.h"
#include "foundation/logging/faults.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/DizaMessage.h"

namespace Diza {

namespace {

struct KeptCall {
    std::string endpoint;
    Value payload;
    FIELDS(endpoint, payload)
};

class KeptMessage final : public RecordMessage {
public:
    explicit KeptMessage(KeptCall call)
        : RecordMessage("", IdentityPreferences::UserId(), std::move(call.payload)), _endpoint(call.endpoint) {}

    std::string Endpoint() const override { return _endpoint; }

private:
    std::string _endpoint;
};

/// The part of a report that all kinds of battles have in common.
struct ReportedBattle {
    struct Results {
        std::string result;
        FIELDS(result)
    };
    Ptr<Results> battleResults;
    FIELDS(battleResults)
};

std::string KeyOfRefusal() { return "refusedVictory_" + IdentityPreferences::UserId(); }

std::string KeyOfPlayer() { return "keptReport_" + IdentityPreferences::UserId(); }

std::string TextOf(const IDizaMessage& report) {
    return JsonMapper::ToJson(KeptCall{report.Endpoint(), report.Payload()});
}

}  // namespace

void KeptReport::Keep(const IDizaMessage& report) {
    engine::KeyValueStore::SetText(KeyOfPlayer(), TextOf(report));
    engine::KeyValueStore::Save();  // the device may end the game without further notice
}

void KeptReport::Forget(const IDizaMessage& report) {
    if (engine::KeyValueStore::GetText(KeyOfPlayer()) == TextOf(report)) engine::KeyValueStore::Delete(KeyOfPlayer());
}

void KeptReport::Refuse(const IDizaMessage& report) {
    Forget(report);
    const auto battle = JsonMapper::ToObject<ReportedBattle>(JsonMapper::ToJson(report.Payload()));
    if (battle && battle->battleResults && battle->battleResults->result == "win")
        engine::KeyValueStore::SetInt(KeyOfRefusal(), 1);
}

bool KeptReport::HasRefusedVictory() { return engine::KeyValueStore::Has(KeyOfRefusal()); }

void KeptReport::ForgetRefusedVictory() { engine::KeyValueStore::Delete(KeyOfRefusal()); }

Ptr<IDizaMessage> KeptReport::Find() {
    const std::string text = engine::KeyValueStore::GetText(KeyOfPlayer());
    if (text.empty()) return nullptr;
    try {
        return Make<KeptMessage>(*JsonMapper::ToObject<KeptCall>(text));
    } catch (const GameError& error) {  // a damaged report must not keep the player out of the game
        RecordFault("[KeptReport]", "The last battle's report can't be read", &error);
        engine::KeyValueStore::Delete(KeyOfPlayer());
        return nullptr;
    }
}

}  // namespace Diza
