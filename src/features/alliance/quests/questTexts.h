#pragma once
#include <string>

namespace Diza {

/// "Rare Ship", or empty without a rarity.
std::string GetTranslatedRewardName(const std::string& rarity);
/// A quest's task: the text of `taskKey` around the regiment's highlighted name.
std::string QuestTaskText(const std::string& taskKey, const std::string& regimentNameKey);

}  // namespace Diza
