#pragma once
#include "base/Ptr.h"
#include "tutorial/batches/TutorialScript.h"

namespace Diza {

class TutorialBatch;

/// A script with the priority that the configuration gives it.
class ATutorialBatchConfig {
public:
    ATutorialBatchConfig(TutorialScript script, int priority) : _script(std::move(script)), _priority(priority) {}

    const std::string& BatchId() const { return _script.batchId; }
    int Priority() const { return _priority; }

    bool CheckTriggers() const;
    /// A new batch each time, with the same step ids. Nothing is shown before it starts.
    Ptr<TutorialBatch> Build() const;
    std::vector<TutorialReference> References() const;

private:
    TutorialScript _script;
    int _priority;
};

}  // namespace Diza
