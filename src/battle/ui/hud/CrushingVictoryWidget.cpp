#include "battle/ui/hud/CrushingVictoryWidget.h"
#include "model/missions/APlayableMission.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/tooltips/PlainTextTooltipWidget.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void CrushingVictoryWidget::SetInitialConditionsFromMission(const Ptr<APlayableMission>& mission) {
    SetLimits(mission ? mission->TurnLimit() : -1, mission ? mission->LossLimit() : -1);
}

void CrushingVictoryWidget::SetLimits(int turnLimit, int lossLimit) {
    _hasTurnLimit = turnLimit >= 0;
    _hasLossLimit = lossLimit >= 0;
    _turnLimit = turnLimit;
    _lossLimit = lossLimit;
    if (HasCrushingVictory())
        Show();
    else
        Hide();
}

void CrushingVictoryWidget::SetTurnsButton(engine::UIButton& button) {
    _turnsButton = button;
    SetActiveOf(_turnsButton, false);
    button.clicks.Replace(this, &CrushingVictoryWidget::OnTurnsButtonClick);
}

void CrushingVictoryWidget::ShowIfFulfilled() {
    if (_wasFulfilled && HasCrushingVictory())
        Show();
    else
        Hide();
    _wasFulfilled = IsFulfilled();
}

void CrushingVictoryWidget::Show() {
    if (TurnLabel) TurnLabel->Transform().SetLocalPosition({0, 20, 0});
    if (!HasCrushingVictory()) return;
    Object().SetActive(true);
    RefreshBasedOnConditions(false);
}

void CrushingVictoryWidget::Hide() {
    if (TurnLabel) TurnLabel->Transform().SetLocalPosition({0, 7, 0});
    Title->SetText("");
    Object().SetActive(false);
}

void CrushingVictoryWidget::UpdateTurnsPlayed(int playerIndex, int turnsPlayed) {
    if (!HasCrushingVictory()) return;
    if (playerIndex != 0) return SetActiveOf(_turnsButton, false);
    _turnsPlayed = turnsPlayed;
    RefreshBasedOnConditions(true);
}

void CrushingVictoryWidget::UpdateUnitsLost(int unitsLost) {
    _unitsLost = unitsLost;
    RefreshBasedOnConditions(false);
}

void CrushingVictoryWidget::RefreshBasedOnConditions(bool tryShowButton) {
    if (!HasCrushingVictory()) return;
    if (!IsFulfilled()) {
        Title->SetText(
            Localized(IsOverLossLimit() ? "Crushing_Victory_Failed_Losses" : "Crushing_Victory_Failed_Turns"));
        SetActiveOf(_turnsButton, false);
        StateFailed->SetActive(true);
    } else {
        Title->SetText(RemainingText());
        if (!_hasTurnLimit || !_turnsButton) return;
        SetTextOf(_turnsButton->Object().GetInChildren<engine::UILabel>(engine::Search::All),
                  std::to_string(TurnsShown()));
        if (tryShowButton) SetActiveOf(_turnsButton, true);
    }
}

std::string CrushingVictoryWidget::RemainingText() const {
    const int losses = _lossLimit - _unitsLost;
    if (!_hasLossLimit) return GetTurnsText();
    if (losses == 0) {
        if (!_hasTurnLimit) return Localized("Crushing_Victory_No_Losses");
        return Localized(TurnsShown() < 2 ? "Crushing_Victory_No_Losses_singular" : "Crushing_Victory_No_Losses_plural",
                         TurnsShown());
    }
    if (!_hasTurnLimit)
        return Localized(losses == 1 ? "Crushing_Victory_Remaining_Losses_singular"
                                     : "Crushing_Victory_Remaining_Losses_plural",
                         losses);
    return Localized(TurnsShown() < 2 ? "Crushing_Victory_Remaining_Both_singular"
                                      : "Crushing_Victory_Remaining_Both_plural",
                     TurnsShown(), losses);
}

std::string CrushingVictoryWidget::GetTurnsText() const {
    return Localized(TurnsShown() < 2 ? "Crushing_Victory_Remaining_Turns_singular"
                                      : "Crushing_Victory_Remaining_Turns_plural",
                     TurnsShown());
}

void CrushingVictoryWidget::OnTurnsButtonClick() {
    _tooltipManager->CreateTooltip<std::string, PlainTextTooltipWidget>(GetTurnsText(), _turnsButton->Transform());
}

}  // namespace Diza
