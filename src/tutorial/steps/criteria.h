#pragma once
#include "tutorial/steps/ATutorialStep.h"
#include "tutorial/steps/tutorialStepData.h"

namespace Diza {

class UIButtonEventForwarder;

/// Waits for a game action. Any matches all actions, and an empty id matches all ids. If `negate` is true, it waits for
/// the same action with another id.
class GameActionCriteria : public AStepCompleteCriteria {
public:
    GameActionCriteria(TutorialGameAction action, std::string id, bool negate = false)
        : _action(action), _id(std::move(id)), _negate(negate) {}

    void Start() override;
    void EvaluateGameAction(TutorialGameAction action, const std::string& id) override;

private:
    TutorialGameAction _action;
    std::string _id;
    bool _negate;
    std::optional<double> _startedAt;  // in game time
};

/// Waits for a game action that occurs while an object exists.
class SceneObjectIsActiveCriteria final : public GameActionCriteria {
public:
    SceneObjectIsActiveCriteria(TutorialGameAction action, std::string id, std::string objectName)
        : GameActionCriteria(action, std::move(id)), _objectName(std::move(objectName)) {}

    void EvaluateGameAction(TutorialGameAction action, const std::string& id) override;

private:
    std::string _objectName;
};

/// Waits until the UI changes to a state or, if `negate` is true, to any other state.
class UIStateCriteria final : public AStepCompleteCriteria {
public:
    UIStateCriteria(State state, bool allowSubstates, bool negate)
        : _state(state), _allowSubstates(allowSubstates), _negate(negate) {}

    void EvaluateGameAction(TutorialGameAction action, const std::string& id) override;

private:
    State _state;
    bool _allowSubstates;
    bool _negate;
};

/// Waits until one of the tiles is selected or, if `negate` is true, until the player does anything else.
class SelectedEmptyTileCriteria final : public AStepCompleteCriteria {
public:
    explicit SelectedEmptyTileCriteria(TutorialTiles tiles, bool negate = false)
        : _tiles(std::move(tiles)), _negate(negate) {}

    void Start() override { _names = _tiles.Names(); }
    void EvaluateGameAction(TutorialGameAction action, const std::string& id) override;

private:
    TutorialTiles _tiles;
    std::vector<std::string> _names;
    bool _negate;
};

/// Waits for a tap on the object of this name.
class UIButtonClickedCriteria final : public AStepCompleteCriteria {
public:
    explicit UIButtonClickedCriteria(std::string buttonName) : _buttonName(std::move(buttonName)) {}

    void Start() override;
    void Stop() override;
    bool Failed() const override { return _failed; }

private:
    void ListenTo(engine::SceneObject& button);

    std::string _buttonName;
    Ref<UIButtonEventForwarder> _forwarder;
    Subscription _clicks;
    bool _failed = false;
};

/// Waits until a unit with the given ability is selected. An empty name stands for any of the abilities that the player
/// gets first.
class UnitWithAbilitySelectedCriteria final : public AStepCompleteCriteria {
public:
    UnitWithAbilitySelectedCriteria(Ref<ITutorialService> tutorials, std::string abilityType,
                                    std::optional<int> playerIndex)
        : _tutorials(tutorials), _abilityType(std::move(abilityType)), _playerIndex(playerIndex) {}

    void EvaluateGameAction(TutorialGameAction action, const std::string& id) override;

private:
    Ref<ITutorialService> _tutorials;
    std::string _abilityType;
    std::optional<int> _playerIndex;
};

/// Waits for the end of the battle. The tap that ended the previous step may already have ended it.
class BattleOverCriteria final : public GameActionCriteria {
public:
    BattleOverCriteria() : GameActionCriteria(TutorialGameAction::BattleFinished, "") {}

    void Start() override;
};

/// Waits for a time in seconds. It uses frame time, because the game clock jumps when a reply adjusts it to the
/// server's time.
class WaitTimeCriteria final : public AStepCompleteCriteria {
public:
    explicit WaitTimeCriteria(float secondsToWait) : _secondsToWait(secondsToWait) {}

    void Start() override;

private:
    float _secondsToWait;
};

/// Waits until a condition holds. It looks several times a second.
class ConditionCriteria final : public AStepCompleteCriteria {
public:
    explicit ConditionCriteria(std::function<bool()> condition) : _condition(std::move(condition)) {}

    void Start() override;

private:
    std::function<bool()> _condition;
};

}  // namespace Diza
