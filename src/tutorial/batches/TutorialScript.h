#pragma once
#include <functional>
#include <string>
#include <vector>

namespace Diza {

class TutorialBatchBuilder;

/// Content that a script refers to by name. A test checks that it exists.
struct TutorialReference {
    enum class Kind { Text, Picture, Movie, Object, Place, Shire, Province, Mission, Regiment, Batch };

    Kind kind;
    std::string name;
};

/// A condition for starting a batch. It must not change anything.
struct TutorialTrigger {
    std::function<bool()> ShouldFireTrigger;
    std::vector<TutorialReference> references = {};
    bool isMoment = false;  // holds only right after something has happened, and not after a restart
    /// If the game ends before the end of a battle has been seen, this replaces all triggers of the batch.
    std::function<bool()> holdsAfterRestart = {};
};

/// The definition of one tutorial. All of them are in the folder scripts.
struct TutorialScript {
    std::string className;  // its name in the configuration
    std::string batchId;    // identifies its progress on the server
    std::vector<TutorialTrigger> triggers;
    /// Called at each start of the batch.
    std::function<void(TutorialBatchBuilder&)> write;
};

}  // namespace Diza
