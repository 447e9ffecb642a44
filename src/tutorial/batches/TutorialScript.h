#pragma once
#include <functional>
#include <string>
#include <vector>

namespace Diza {

class TutorialBatchBuilder;

/// Something of the content that a script names. A test looks each one up.
struct TutorialReference {
    enum class Kind { Text, Picture, Movie, Object, Place, Shire, Province, Mission, Regiment, Batch };

    Kind kind;
    std::string name;
};

/// One condition under which a batch may start. It only reads.
struct TutorialTrigger {
    std::function<bool()> ShouldFireTrigger;
    std::vector<TutorialReference> references = {};
};

/// One tutorial, as it is written in scripts/.
struct TutorialScript {
    std::string className;  // by which the configuration lists it
    std::string batchId;    // under which the server keeps its progress
    std::vector<TutorialTrigger> triggers;
    /// Runs at each start of the batch.
    std::function<void(TutorialBatchBuilder&)> write;
};

}  // namespace Diza
