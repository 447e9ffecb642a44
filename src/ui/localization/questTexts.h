#pragma once
#include "base/Color.h"
#include <string>

namespace Diza {

/// Returns a name such as "Rare Ship", or an empty text without a rarity.
std::string GetTranslatedRewardName(const std::string& rarity);
/// Returns the task of a quest: the text of `taskKey` with the highlighted name of the regiment.
std::string QuestTaskText(const std::string& taskKey, const std::string& regimentNameKey, const base::Color& highlight);

}  // namespace Diza
