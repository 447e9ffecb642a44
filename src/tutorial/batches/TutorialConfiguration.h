#pragma once
#include "base/Ptr.h"
#include "tutorial/batches/TutorialScript.h"

namespace Diza {

class ATutorialBatchConfig;
struct ParsedTutorialConfig;

/// Joins the configuration's list of tutorials to the scripts of the game.
struct TutorialConfiguration {
    /// In the list's order, without the classes that this game doesn't know.
    static std::vector<Ptr<ATutorialBatchConfig>> GetTutorials(const std::vector<Ptr<ParsedTutorialConfig>>& entries);
    /// Null for an unknown name.
    static const TutorialScript* GetTypeWithName(std::string_view className);
    static const std::vector<TutorialScript>& AllScripts();
};

}  // namespace Diza
