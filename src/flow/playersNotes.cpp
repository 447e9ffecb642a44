#include "flow/playersNotes.h"
#include "engine/storage/KeyValueStore.h"
#include "foundation/settings/PlayerPrefsService.h"
#include "frame/tutorial/ITutorialService.h"
#include "model/map/Shire.h"
#include "services/account/SocialIntegrationService.h"

namespace Diza {
namespace {

constexpr std::string_view PlayerKey = "notesOfPlayer";

/// How the keys of personal values begin. The others belong to the device: its language, its sound, its identity.
constexpr std::string_view PersonalValues[] = {
    "SeenItem_", "SeenUpgrade_", "season_started_", "worldmap_cam_", Shire::LastPlayedKey,
};

/// All preferences are personal, except the answers about the platform's account.
void ForgetPreferences() {
    using Account = SocialIntegrationService;
    std::map<const char*, bool> answers;
    for (const char* question : {Account::USER_AUTHENTICATIED, Account::USER_DOES_NOT_WANT_TO_AUTHENTICATE,
                                 Account::USER_SHOULD_HAVE_SEEN_SWITCH_POPUP})
        answers[question] = PlayerPrefsService::GetBool(question);
    PlayerPrefsService::DeleteAll();
    for (const auto& [question, answer] : answers) PlayerPrefsService::SetBool(question, answer);
    PlayerPrefsService::Flush();
}

}  // namespace

void ForgetFormerPlayer(const std::string& playerId, ITutorialService& tutorials) {
    const std::string former = engine::KeyValueStore::GetText(PlayerKey);
    if (former == playerId) return;
    engine::KeyValueStore::SetText(PlayerKey, playerId);
    if (former.empty()) return;

    for (const std::string_view keys : PersonalValues) engine::KeyValueStore::DeleteAll(keys);
    ForgetPreferences();

    tutorials.SetLastMissionId({});
    tutorials.SetLastShireId({});
    tutorials.SetLastMissionResult({});
    tutorials.SetRewards({});
    tutorials.SetInspectedItemStats({});
    tutorials.SetSelectedUnit({});
}

}  // namespace Diza
