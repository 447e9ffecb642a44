#include "ui/localization/questTexts.h"
#include "assets/settings/AllianceQuestSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "foundation/StringUtils.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

std::string GetTranslatedRewardName(const std::string& rarity) {
    return rarity.empty() ? "" : Localized("itemrarity_" + ToLower(rarity)) + " " + Localized("alliance_quest_ship");
}

std::string QuestTaskText(const std::string& taskKey, const std::string& regimentNameKey,
                          const base::Color& highlight) {
    return Localized(taskKey, StringUtils::AddColorToString(highlight, Localized(regimentNameKey)));
}

}  // namespace Diza
