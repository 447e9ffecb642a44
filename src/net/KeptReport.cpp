#include "net/KeptReport.h"
#include "foundation/time/DizaTime.h"
#include "net/accounts/PlayersNote.h"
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
    std::string uuid;
    Ptr<Results> battleResults;
    FIELDS(uuid, battleResults)
};

ReportedBattle BattleOf(const Value& payload) {
    return *JsonMapper::ToObject<ReportedBattle>(JsonMapper::ToJson(payload));
}

struct KeptCalls {
    std::vector<KeptCall> calls;
    FIELDS(calls)

    void Check() const {
        for (const KeptCall& call : calls) BattleOf(call.payload);
    }
};

std::string KeyOfLoss() { return "refusedVictory_" + IdentityPreferences::UserId(); }
std::string KeyOfLapse() { return "battleLapsesAt_" + IdentityPreferences::UserId(); }

PlayersNote<KeptCalls> Note() { return PlayersNote<KeptCalls>("keptReports"); }

auto FindBattle(std::vector<KeptCall>& calls, const IDizaMessage& report) {
    return std::ranges::find(calls, BattleOf(report.Payload()).uuid,
                             [](const KeptCall& call) { return BattleOf(call.payload).uuid; });
}

void Forget(const IDizaMessage& report) {
    KeptCalls kept = Note().Read();
    const auto answered = FindBattle(kept.calls, report);
    if (answered == kept.calls.end()) return;
    kept.calls.erase(answered);
    Note().Write(kept);
}

}  // namespace

void KeptReport::Keep(const IDizaMessage& report) {
    KeptCalls kept = Note().Read();
    const auto earlier = FindBattle(kept.calls, report);
    const KeptCall call{report.Endpoint(), report.Payload()};
    if (earlier == kept.calls.end())
        kept.calls.push_back(call);
    else
        *earlier = call;
    engine::KeyValueStore::Delete(KeyOfLapse());
    Note().Write(kept);
}

void KeptReport::Answer(const IDizaMessage& report, const std::vector<std::string>& tokens) {
    std::ranges::count(tokens, BattleOf(report.Payload()).uuid + "_void") ? Refuse(report) : Forget(report);
}

void KeptReport::ForgetCounted(const std::vector<std::string>& tokens) {
    KeptCalls kept = Note().Read();
    const auto isCounted = [&](const KeptCall& call) {
        return std::ranges::count(tokens, BattleOf(call.payload).uuid);
    };
    if (std::erase_if(kept.calls, isCounted)) Note().Write(kept);
}

void KeptReport::Refuse(const IDizaMessage& report) {
    Forget(report);
    const auto results = BattleOf(report.Payload()).battleResults;
    if (results && results->result == "win") engine::KeyValueStore::SetInt(KeyOfLoss(), 1);
}

void KeptReport::NoteBattle(int enemyLeavesAt) {
    engine::KeyValueStore::SetInt(KeyOfLapse(), enemyLeavesAt);
    engine::KeyValueStore::Save();  // the device may end the game without further notice
}

KeptReport::Loss KeptReport::UntoldLoss() {
    if (engine::KeyValueStore::GetInt(KeyOfLoss()) != 0) return Loss::RefusedVictory;
    const int lapsesAt = engine::KeyValueStore::GetInt(KeyOfLapse());
    return lapsesAt > 0 && lapsesAt < DizaTime::UtcNowUnix() ? Loss::LapsedBattle : Loss::None;
}

void KeptReport::ForgetLoss() {
    engine::KeyValueStore::Delete(KeyOfLoss());
    engine::KeyValueStore::Delete(KeyOfLapse());
}

Ptr<IDizaMessage> KeptReport::Find() {
    const KeptCalls kept = Note().Read();
    return kept.calls.empty() ? nullptr : Ptr<IDizaMessage>(Make<KeptMessage>(kept.calls.front()));
}

}  // namespace Diza
