#pragma once
#include <string>

namespace Diza {

/// The player's progress in one batch.
class TutorialProgression {
public:
    TutorialProgression(std::string tutorialBatchId, std::string lastStep, int finishedAt)
        : _tutorialBatchId(std::move(tutorialBatchId)), _lastStep(std::move(lastStep)), _finishedAt(finishedAt) {}

    const std::string& TutorialBatchId() const { return _tutorialBatchId; }
    /// Returns the last save point that the player has reached, or an empty string.
    const std::string& LastStep() const { return _lastStep; }
    int FinishedAt() const { return _finishedAt; }
    void SetFinishedAt(int time) { _finishedAt = time; }
    bool Finished() const { return _finishedAt != 0; }

private:
    std::string _tutorialBatchId;
    std::string _lastStep;
    int _finishedAt;  // in Unix seconds
};

}  // namespace Diza
