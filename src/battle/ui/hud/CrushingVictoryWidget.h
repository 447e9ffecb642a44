#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"

namespace Diza {

class APlayableMission;
class IAutoFitTooltipManager;

/// Shows during a battle how many turns or losses are left for a crushing victory.
class CrushingVictoryWidget final : public engine::Component {
public:
    Ref<engine::UILabel> TurnLabel;  // makes room while this shows; may be absent
    Ref<engine::UILabel> Title;
    Ref<engine::SceneObject> StateFailed;

    /// The mission may be none.
    void SetInitialConditionsFromMission(const Ptr<APlayableMission>& mission);
    /// Below 0 is no limit. The turn limit counts the turns of both sides.
    void SetLimits(int turnLimit, int lossLimit);
    void SetTurnsButton(engine::UIButton& button);

    /// A goal that was lost since the last call is shown once more.
    void ShowIfFulfilled();
    void Show();
    void Hide();
    void UpdateTurnsPlayed(int playerIndex, int turnsPlayed);
    void UnitKilled(int playerIndex);

    /// Every limit that the mission has still holds.
    bool IsFulfilled() const { return HasCrushingVictory() && !IsOverLossLimit() && !IsOverTurnLimit(); }
    bool MissionHasTurnLimit() const { return _hasTurnLimit; }
    bool MissionHasLossLimit() const { return _hasLossLimit; }
    std::string GetTurnsText() const;

    void OnCreated() override { StateFailed->SetActive(false); }

    FIELDS(TurnLabel, Title, StateFailed)

private:
    bool HasCrushingVictory() const { return _hasTurnLimit || _hasLossLimit; }
    bool IsOverTurnLimit() const { return _hasTurnLimit && _turnsLeft < 0; }
    bool IsOverLossLimit() const { return _hasLossLimit && _lossesLeft < 0; }
    /// The current one counts.
    int TurnsShown() const { return _turnsLeft + 1; }
    void RefreshBasedOnConditions(bool tryShowButton);
    void OnTurnsButtonClick();

    Ref<engine::UIButton> _turnsButton;
    Ptr<IAutoFitTooltipManager> _tooltipManager;
    int _turnsLeft = 0;  // the player's own, after the current one
    int _lossesLeft = 0;
    bool _hasTurnLimit = false;
    bool _hasLossLimit = false;
    bool _wasFulfilled = true;
};

}  // namespace Diza
