#include "features/alliance/quests/screen/LastSeenProgressData.h"
#include "foundation/settings/PlayerPrefsService.h"

namespace Diza {

namespace {

constexpr const char* PlayerPrefsKeyPoints = "alliancequest_points";
constexpr const char* PlayerPrefsKeyResetAt = "alliancequest_resetAt";
constexpr const char* PlayerPrefsKeyTier = "alliancequest_tier";
constexpr const char* PlayerPrefsKeyAlliance = "alliancequest_alliance";

}  // namespace

LastSeenProgressData LastSeenProgressData::Load(const std::string& allianceId, int nextReset) {
    using Prefs = PlayerPrefsService;
    if (!Prefs::HasKey(PlayerPrefsKeyPoints)) return {};
    const LastSeenProgressData stored{Prefs::GetString(PlayerPrefsKeyAlliance).value_or(""),
                                      Prefs::GetInt(PlayerPrefsKeyPoints), Prefs::GetInt(PlayerPrefsKeyTier),
                                      Prefs::GetInt(PlayerPrefsKeyResetAt)};
    return stored.AllianceId == allianceId || stored.ResetAt == nextReset ? stored : LastSeenProgressData();
}

void LastSeenProgressData::Save() const {
    PlayerPrefsService::SetInt(PlayerPrefsKeyPoints, Points);
    PlayerPrefsService::SetInt(PlayerPrefsKeyResetAt, ResetAt);
    PlayerPrefsService::SetInt(PlayerPrefsKeyTier, Tier);
    PlayerPrefsService::SetString(PlayerPrefsKeyAlliance, AllianceId);
    PlayerPrefsService::Flush();
}

}  // namespace Diza
