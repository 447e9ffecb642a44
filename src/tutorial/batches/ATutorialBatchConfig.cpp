#include "tutorial/batches/ATutorialBatchConfig.h"
#include "frame/composition/MetaGameInstaller.h"
#include "tutorial/batches/TutorialBatchBuilder.h"

namespace Diza {

bool ATutorialBatchConfig::CheckTriggers(bool wasInterrupted) const {
    const auto holdsNow = [](const auto& trigger) { return trigger.holdsAfterRestart && trigger.holdsAfterRestart(); };
    if (wasInterrupted && std::ranges::any_of(_script.triggers, holdsNow)) return true;
    return std::ranges::all_of(_script.triggers, [=](const auto& trigger) {
        return (wasInterrupted && trigger.isMoment) || trigger.ShouldFireTrigger();
    });
}

bool ATutorialBatchConfig::HasMoment() const {
    return std::ranges::any_of(_script.triggers,
                               [](const auto& trigger) { return trigger.isMoment || trigger.holdsAfterRestart; });
}

Ptr<TutorialBatch> ATutorialBatchConfig::Build(ITutorialService& tutorials) const {
    TutorialBatchBuilder builder(_script.batchId, tutorials, MetaGameInstaller::Resolve<engine::Container>());
    _script.write(builder);
    builder.ReportEndlessHints();
    return builder.Batch();
}

std::vector<TutorialReference> ATutorialBatchConfig::References() const {
    TutorialBatchBuilder builder(_script.batchId, nullptr, MetaGameInstaller::Resolve<engine::Container>());
    _script.write(builder);
    std::vector<TutorialReference> references = builder.References();
    for (const TutorialTrigger& trigger : _script.triggers)
        references.insert(references.end(), trigger.references.begin(), trigger.references.end());
    return references;
}

}  // namespace Diza
