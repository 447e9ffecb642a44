#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"

namespace Diza {

class APlayableMission;
class IAutoFitTooltipManager;

/// Shows during a battle how many turns and losses remain for a crushing victory. It counts as the results do.
class CrushingVictoryWidget final : public engine::Component {
public:
    Ref<engine::UILabel> TurnLabel;  // makes room while this widget shows; may be null
    Ref<engine::UILabel> Title;
    Ref<engine::SceneObject> StateFailed;

    /// The mission may be null.
    void SetInitialConditionsFromMission(const Ptr<APlayableMission>& mission);
    /// A negative value means no limit. The turn limit counts the turns of both sides.
    void SetLimits(int turnLimit, int lossLimit);
    void SetTurnsButton(engine::UIButton& button);

    /// Shows the widget if the crushing victory was still possible at the last call, and hides it otherwise. A goal
    /// that has been missed since then is therefore shown once.
    void ShowIfFulfilled();
    void Show();
    void Hide();
    void UpdateTurnsPlayed(int playerIndex, int turnsPlayed);
    void UpdateUnitsLost(int unitsLost);

    /// Returns true if the mission has a limit and none has been exceeded.
    bool IsFulfilled() const { return HasCrushingVictory() && !IsOverLossLimit() && !IsOverTurnLimit(); }
    bool MissionHasTurnLimit() const { return _hasTurnLimit; }
    bool MissionHasLossLimit() const { return _hasLossLimit; }
    std::string GetTurnsText() const;

    void OnCreated() override { StateFailed->SetActive(false); }

    FIELDS(TurnLabel, Title, StateFailed)

private:
    bool HasCrushingVictory() const { return _hasTurnLimit || _hasLossLimit; }
    bool IsOverTurnLimit() const { return _hasTurnLimit && _turnsPlayed > _turnLimit; }
    bool IsOverLossLimit() const { return _hasLossLimit && _unitsLost > _lossLimit; }
    /// The player's remaining turns, with the current one. Every other turn is the enemy's.
    int TurnsShown() const { return (_turnLimit - _turnsPlayed) / 2 + 1; }
    std::string RemainingText() const;
    void RefreshBasedOnConditions(bool tryShowButton);
    void OnTurnsButtonClick();

    engine::Service<IAutoFitTooltipManager> _tooltipManager{this};
    Ref<engine::UIButton> _turnsButton;
    int _turnLimit = -1;
    int _lossLimit = -1;
    int _turnsPlayed = 1;  // at the player's last turn
    int _unitsLost = 0;
    bool _hasTurnLimit = false;
    bool _hasLossLimit = false;
    bool _wasFulfilled = true;
};

}  // namespace Diza
