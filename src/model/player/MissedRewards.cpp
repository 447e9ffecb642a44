#include "model/player/MissedRewards.h"
#include "engine/storage/KeyValueStore.h"
#include "foundation/json/JsonMapper.h"
#include "foundation/logging/faults.h"
#include "model/state/rewardRecords.h"
#include "net/accounts/IdentityPreferences.h"

namespace Diza {

namespace {

struct KeptTokens {
    std::vector<std::string> shown;  // since the last reply that has brought any
    MissedRewards::Tokens missed;
    FIELDS(shown, missed)
};

std::string KeyOfRewards() { return "missedRewards_" + IdentityPreferences::UserId(); }

/// Some tokens have the same id each time.
std::string IdOf(const std::string& id, const ParsedRewardToken& token) {
    return id + "@" + std::to_string(token.created);
}

KeptTokens ReadTokens() {
    const std::string text = engine::KeyValueStore::GetText(KeyOfRewards());
    if (text.empty()) return {};
    try {
        return *JsonMapper::ToObject<Ptr<KeptTokens>>(text);
    } catch (const GameError& error) {  // damaged ones must not keep the player out of the game
        RecordFault("[MissedRewards]", "The rewards on the device can't be read", &error);
        engine::KeyValueStore::Delete(KeyOfRewards());
        return {};
    }
}

void WriteTokens(const KeptTokens& tokens) {
    engine::KeyValueStore::SetText(KeyOfRewards(), JsonMapper::ToJson(tokens));
    engine::KeyValueStore::Save();  // the device may end the game without further notice
}

}  // namespace

void MissedRewards::NoteShown(const Tokens& tokens) {
    KeptTokens kept = ReadTokens();
    kept.shown.clear();
    for (const auto& [id, token] : tokens) kept.shown.push_back(IdOf(id, *token));
    WriteTokens(kept);
}

void MissedRewards::TakeFromLogin(const Tokens& tokens) {
    KeptTokens kept = ReadTokens();
    const size_t known = kept.missed.Count();
    for (const auto& [id, token] : tokens) {
        const std::string missedId = IdOf(id, *token);
        if (token->rewards.empty() || id.ends_with(ParsedRewardToken::LiberationSuffix)) continue;
        if (std::ranges::find(kept.shown, missedId) == kept.shown.end()) kept.missed[missedId] = token;
    }
    if (kept.missed.Count() > known) WriteTokens(kept);
}

std::string MissedRewards::Keep(const std::string& id, const Ptr<ParsedRewardToken>& token) {
    KeptTokens kept = ReadTokens();
    const std::string missedId = IdOf(id, *token);
    kept.missed[missedId] = token;
    WriteTokens(kept);
    return missedId;
}

MissedRewards::Tokens MissedRewards::All() { return ReadTokens().missed; }

void MissedRewards::Forget(const std::string& id) {
    KeptTokens kept = ReadTokens();
    kept.missed.Remove(id);
    kept.shown.push_back(id);
    WriteTokens(kept);
}

}  // namespace Diza
