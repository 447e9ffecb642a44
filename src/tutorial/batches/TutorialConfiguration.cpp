#include "tutorial/batches/TutorialConfiguration.h"
#include "model/config/featureRecords.h"
#include "tutorial/batches/ATutorialBatchConfig.h"
#include "tutorial/scripts/chapters.h"

namespace Diza {

const std::vector<TutorialScript>& TutorialConfiguration::AllScripts() {
    static const std::vector<TutorialScript> scripts = [] {
        std::vector<TutorialScript> all;
        for (const auto chapter : TutorialScripts::Chapters)
            for (TutorialScript& script : chapter()) {
                if (std::ranges::count(all, script.className, &TutorialScript::className))
                    throw GameError("two tutorials are named " + script.className);
                all.push_back(std::move(script));
            }
        return all;
    }();
    return scripts;
}

const TutorialScript* TutorialConfiguration::GetTypeWithName(std::string_view className) {
    const auto found = std::ranges::find(AllScripts(), className, &TutorialScript::className);
    return found == AllScripts().end() ? nullptr : &*found;
}

std::vector<Ptr<ATutorialBatchConfig>>
TutorialConfiguration::GetTutorials(const std::vector<Ptr<ParsedTutorialConfig>>& entries) {
    std::vector<Ptr<ATutorialBatchConfig>> configs;
    for (const auto& entry : entries)
        if (const TutorialScript* script = GetTypeWithName(entry->className))
            configs.push_back(Make<ATutorialBatchConfig>(*script, entry->priority));
    return configs;
}

}  // namespace Diza
