#pragma once
#include "base/Ptr.h"
#include "tutorial/batches/TutorialScript.h"

namespace Diza {

class ATutorialBatchConfig;
struct ParsedTutorialConfig;

/// Combines the list of tutorials in the configuration with the scripts of the game.
struct TutorialConfiguration {
    /// Returns the tutorials in the order of the list. Ignores classes that the game doesn't have.
    static std::vector<Ptr<ATutorialBatchConfig>> GetTutorials(const std::vector<Ptr<ParsedTutorialConfig>>& entries);
    /// Returns null for an unknown name.
    static const TutorialScript* GetTypeWithName(std::string_view className);
    static const std::vector<TutorialScript>& AllScripts();
};

}  // namespace Diza
