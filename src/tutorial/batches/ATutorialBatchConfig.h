#pragma once
#include "base/Ptr.h"
#include "tutorial/batches/TutorialScript.h"

namespace Diza {

class ITutorialService;
class TutorialBatch;

/// A tutorial script, with its priority from the configuration.
class ATutorialBatchConfig {
public:
    ATutorialBatchConfig(TutorialScript script, int priority) : _script(std::move(script)), _priority(priority) {}

    const std::string& BatchId() const { return _script.batchId; }
    int Priority() const { return _priority; }

    /// A batch that a restart has interrupted goes on, although its moment has passed.
    bool CheckTriggers(bool wasInterrupted = false) const;
    /// Whether only something that happens can start it, and not the place where the player is.
    bool HasMoment() const;
    /// Returns a new batch on each call, always with the same step ids. It shows nothing before it is started.
    Ptr<TutorialBatch> Build(ITutorialService& tutorials) const;
    std::vector<TutorialReference> References() const;

private:
    TutorialScript _script;
    int _priority;
};

}  // namespace Diza
