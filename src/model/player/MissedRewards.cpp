#include "model/player/MissedRewards.h"
#include "foundation/json/emptyEntries.h"
#include "model/state/rewardRecords.h"
#include "net/accounts/PlayersNote.h"

namespace Diza {

namespace {

struct KeptTokens {
    std::vector<std::string> shown;  // since the last login, and what that one has told
    MissedRewards::Tokens missed;
    FIELDS(shown, missed)

    void Check() const {
        for (const auto& [id, token] : missed) RefuseEmptyEntries(KindOf<ParsedRewardToken>(), &*token, id);
    }
};

/// Some tokens have the same id each time.
std::string IdOf(const std::string& id, const ParsedRewardToken& token) {
    return id + "@" + std::to_string(token.created);
}

PlayersNote<KeptTokens> Note() { return PlayersNote<KeptTokens>("missedRewards"); }

/// Earlier versions made no note until the first rewards came.
bool HasPlayedHere() {
    return Note().Exists() || engine::KeyValueStore::GetText(LastPlayerKey) == IdentityPreferences::UserId();
}

}  // namespace

void MissedRewards::NoteShown(const Tokens& tokens) {
    KeptTokens kept = Note().Read();
    for (const auto& [id, token] : tokens) kept.shown.push_back(IdOf(id, *token));
    Note().Write(kept);
}

void MissedRewards::TakeFromLogin(const Tokens& tokens) {
    if (!HasPlayedHere()) return NoteShown(tokens);
    KeptTokens kept = Note().Read();
    const std::vector<std::string> known = std::exchange(kept.shown, {});
    for (const auto& [id, token] : tokens) {
        const std::string missedId = IdOf(id, *token);
        kept.shown.push_back(missedId);  // a server may tell it at each login
        if (token->rewards.empty() || id.ends_with(ParsedRewardToken::LiberationSuffix)) continue;
        if (std::ranges::find(known, missedId) == known.end()) kept.missed[missedId] = token;
    }
    Note().Write(kept);
}

std::string MissedRewards::Keep(const std::string& id, const Ptr<ParsedRewardToken>& token) {
    KeptTokens kept = Note().Read();
    const std::string missedId = IdOf(id, *token);
    kept.missed[missedId] = token;
    Note().Write(kept);
    return missedId;
}

MissedRewards::Tokens MissedRewards::All() { return Note().Read().missed; }

void MissedRewards::Forget(const std::string& id) {
    KeptTokens kept = Note().Read();
    kept.missed.Remove(id);
    kept.shown.push_back(id);
    Note().Write(kept);
}

}  // namespace Diza
