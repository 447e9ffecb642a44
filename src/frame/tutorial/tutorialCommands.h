#pragma once
#include "frame/tutorial/ITutorialService.h"
#include "frame/tutorial/tutorialSignals.h"

namespace Diza {

/// Events since the start of the program.
class TutorialNonPersistentDataModel final : public Object {
public:
    bool PotionScreenGotClosed = false;
    bool HasReturnedFromBattleToWorldmap = false;
};

/// Read-only access to TutorialNonPersistentDataModel.
class TutorialDataProvider final : public Object {
public:
    explicit TutorialDataProvider(TutorialNonPersistentDataModel& model) : _model(model) {}

    bool GetPotionScreenGotClosed() const { return _model.PotionScreenGotClosed; }
    bool GetHasReturnedFromBattleToWorldmap() const { return _model.HasReturnedFromBattleToWorldmap; }

private:
    const TutorialNonPersistentDataModel& _model;
};

/// Reports each change of module as an entry point.
class CheckTutorialsAfterGameModuleChangedCommand final : public Object {
public:
    CheckTutorialsAfterGameModuleChangedCommand(TutorialNonPersistentDataModel& model, ITutorialService& tutorials)
        : _model(model), _tutorials(tutorials) {}

    void SetState(const CheckTutorialsAfterGameModuleChangedSignal& signal);

private:
    TutorialNonPersistentDataModel& _model;
    ITutorialService& _tutorials;
};

/// Reports the closing of the potion screen as an entry point.
class PotionScreenClosedCommand final : public Object {
public:
    PotionScreenClosedCommand(ITutorialService& tutorials, TutorialNonPersistentDataModel& model)
        : _tutorials(tutorials), _model(model) {}

    void SetPotionScreenClosed();

private:
    ITutorialService& _tutorials;
    TutorialNonPersistentDataModel& _model;
};

/// Reports an entry point for features that only fire signals.
class TryStartingTutorialCommand final : public Object {
public:
    explicit TryStartingTutorialCommand(ITutorialService& tutorials) : _tutorials(tutorials) {}

    void Execute(TutorialEntryPoint entry, const std::string& entryArg1, Ptr<GameStateModuleContainer> entryArg2) {
        _tutorials.TryStartingTutorial(entry, entryArg1, std::move(entryArg2));
    }
    void StartFromAllianceWelcome() { Execute(TutorialEntryPoint::AllianceJoined, "", nullptr); }

private:
    ITutorialService& _tutorials;
};

}  // namespace Diza
