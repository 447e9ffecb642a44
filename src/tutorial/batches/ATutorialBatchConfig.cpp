#include "tutorial/batches/ATutorialBatchConfig.h"
#include "tutorial/batches/TutorialBatchBuilder.h"
#include "tutorial/lookups.h"
#include "ui/screens/UIStateHandlerFactory.h"

namespace Diza {

bool ATutorialBatchConfig::CheckTriggers() const {
    return std::ranges::all_of(_script.triggers, [](const auto& trigger) { return trigger.ShouldFireTrigger(); }) &&
           HasItsScreen();
}

bool ATutorialBatchConfig::HasItsScreen() const {
    if (!_script.screen) return true;
    const auto* screens = TutorialLookups::FindService<UIStateHandlerFactory>();
    return screens && screens->HasScreen(*_script.screen);
}

Ptr<TutorialBatch> ATutorialBatchConfig::Build() const {
    TutorialBatchBuilder builder(_script.batchId);
    _script.write(builder);
    return builder.Batch();
}

std::vector<TutorialReference> ATutorialBatchConfig::References() const {
    TutorialBatchBuilder builder(_script.batchId);
    _script.write(builder);
    std::vector<TutorialReference> references = builder.References();
    for (const TutorialTrigger& trigger : _script.triggers)
        references.insert(references.end(), trigger.references.begin(), trigger.references.end());
    return references;
}

}  // namespace Diza
