#include "model/player/MissedRewards.h"
#include "foundation/json/emptyEntries.h"
#include "model/state/rewardRecords.h"
#include "net/accounts/PlayersNote.h"

namespace Diza {

namespace {

struct KeptTokens {
    std::vector<std::string> shown;  // since the last reply that has brought any
    int newestShown = 0;             // when it was made
    MissedRewards::Tokens missed;
    FIELDS(shown, newestShown, missed)

    void Check() const {
        for (const auto& [id, token] : missed) RefuseEmptyEntries(KindOf<ParsedRewardToken>(), &*token, id);
    }
};

/// Some tokens have the same id each time.
std::string IdOf(const std::string& id, const ParsedRewardToken& token) {
    return id + "@" + std::to_string(token.created);
}

PlayersNote<KeptTokens> Note() { return PlayersNote<KeptTokens>("missedRewards"); }

}  // namespace

void MissedRewards::NoteShown(const Tokens& tokens) {
    KeptTokens kept = Note().Read();
    kept.shown.clear();
    for (const auto& [id, token] : tokens) {
        kept.shown.push_back(IdOf(id, *token));
        kept.newestShown = std::max(kept.newestShown, token->created);
    }
    Note().Write(kept);
}

void MissedRewards::TakeFromLogin(const Tokens& tokens) {
    if (!Note().Exists()) return NoteShown(tokens);  // the player's first login on this device
    KeptTokens kept = Note().Read();
    const size_t known = kept.missed.Count();
    for (const auto& [id, token] : tokens) {
        const std::string missedId = IdOf(id, *token);
        if (token->created < kept.newestShown) continue;  // a server may tell all that there ever were
        if (token->rewards.empty() || id.ends_with(ParsedRewardToken::LiberationSuffix)) continue;
        if (std::ranges::find(kept.shown, missedId) == kept.shown.end()) kept.missed[missedId] = token;
    }
    if (kept.missed.Count() > known) Note().Write(kept);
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
