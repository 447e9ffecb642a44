#include "battle/ui/board/UnitViewPrediction.h"
#include "assets/settings/MasterAssetSettings.h"
#include "battle/runner/settings/BattleConfigSettings.h"
#include "battle/ui/MathUtils.h"
#include "foundation/StringUtils.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/units/BaseUnit.h"

namespace Diza {

void UnitViewPrediction::OnCreated() {
    _originalColor = _predictionsLabel->Color();
    DisableEverything();
}

void UnitViewPrediction::OnFrame() {
    MathUtils::TiltToCamera(*_predictionWidget);
    MathUtils::TiltToCamera(*_decimateWidget);
}

void UnitViewPrediction::SetParent(engine::SceneObject& parent) {
    MathUtils::SetParent(Object(), &parent);
    Transform().SetLocalPosition({});
}

void UnitViewPrediction::Hide() {
    HideDecimateIcon();
    HidePredictions();
}

// Tutorials find the visible icon by its name.
void UnitViewPrediction::HideDecimateIcon() {
    _decimateIcon->Object().SetName("Decimate_Inactive");
    _decimateIcon->SetEnabled(false);
}

void UnitViewPrediction::HidePredictions() {
    _attackIcon->SetEnabled(false);
    _highgroundIcon->SetEnabled(false);
    _predictionsLabel->SetEnabled(false);
    _predictionWidget->SetActive(false);
}

void UnitViewPrediction::DisableEverything() {
    _predictionsLabel->SetEnabled(false);
    for (const auto& icon : {_decimateIcon, _attackIcon, _highgroundIcon, _debuffIcon, _healIcon})
        icon->SetEnabled(false);
}

void UnitViewPrediction::ShowDamageEffectiveness(BattleLogic::DamageEffectiveness damageEffectiveness) {
    const auto& settings = _settings->BattleSettings();
    const std::string sprite = settings.DamageEffectivenessViewSettings().IconMapping().Get(damageEffectiveness);
    if (sprite.empty()) return HideDecimateIcon();
    _decimateIcon->SetSpriteName(sprite);
    _decimateIcon->SetEnabled(true);
    _decimateIcon->Object().SetName("Decimate_Active");
}

void UnitViewPrediction::ShowDamageTypeIcon(BattleLogic::DamageType damageType) {
    _attackIcon->SetSpriteName(damageType == BattleLogic::DamageType::Magical ? "BIT_Icon_Magical"
                                                                              : "BIT_Icon_Physical");
    _attackIcon->SetEnabled(true);
}

void UnitViewPrediction::ShowPredictionLabel(const BattleLogic::DamagePrediction& prediction, PredictionTypes type) {
    using enum PredictionTypes;
    if (type == Percentage) return ShowPredictionPercentage(prediction);

    const bool showsDecimate = _decimateIcon->IsEnabled();
    DisableEverything();
    _decimateIcon->SetEnabled(showsDecimate);
    if (type != HealBuff) ShowDamageTypeIcon(prediction.DamageType);
    _highgroundIcon->SetEnabled(type == Highground);
    _debuffIcon->SetEnabled(type == FireDebuff);
    _healIcon->SetEnabled(type == HealBuff);

    const BattleLogic::DamagePrediction kills = convertToKills(prediction);
    const int left = prediction.IsHeal ? kills.Max : _unit->DamageSystem().UnitsLeft();
    const int least = std::min(kills.Min, left), most = std::min(kills.Max, left);
    ShowLabel(least == most ? std::to_string(most) : StringUtils::SafeFormat("{0}-{1}", least, most), ColorOf(type));
}

void UnitViewPrediction::ShowPredictionPercentage(const BattleLogic::DamagePrediction& prediction) {
    DisableEverything();
    ShowDamageTypeIcon(prediction.DamageType);
    const float share =
        prediction.Max == 0 ? 0 : static_cast<float>(prediction.Min) / static_cast<float>(prediction.Max);
    ShowLabel(StringUtils::SafeFormat("{0}%", CeilToInt(share * 100)), ShareColor);
}

void UnitViewPrediction::ShowLabel(std::string text, const Color& color) {
    _predictionsLabel->SetText(std::move(text));
    _predictionsLabel->SetColor(color);
    _predictionsLabel->SetEnabled(true);
    _predictionWidget->SetActive(true);
}

BattleLogic::DamagePrediction
UnitViewPrediction::convertToKills(const BattleLogic::DamagePrediction& prediction) const {
    const BattleLogic::DamageSystem& stack = _unit->DamageSystem();
    if (prediction.IsHeal)
        return BattleLogic::DamagePrediction::Heal(stack.RisenEstimation(prediction.Min),
                                                   stack.RisenEstimation(prediction.Max));
    return {.Min = stack.KillsEstimation(prediction.Min),
            .Max = stack.KillsEstimation(prediction.Max),
            .DamageType = prediction.DamageType};
}

Color UnitViewPrediction::ColorOf(PredictionTypes type) const {
    using enum PredictionTypes;
    if (type == HealBuff) return Color::Green;
    const bool isOwnLoss = _unit->Owner() && _unit->Owner()->IsHumanPlayer();
    if (isOwnLoss || type == Fire) return Color::Red;
    return type == Decimate || type == Highground ? Color::Green : _originalColor;
}

}  // namespace Diza
