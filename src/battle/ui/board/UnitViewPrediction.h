#pragma once
#include "battle/view/units/PredictionTypes.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "rules/logic/damage/DamageSystem.h"

namespace BattleLogic {
class BaseUnit;
}  // namespace BattleLogic

namespace Diza {

class MasterAssetSettings;

/// The display above a unit that shows how many of its soldiers the aimed action would kill, and how effective the
/// attacker's class is against it (the decimate icon).
class UnitViewPrediction final : public engine::Component {
public:
    inline static const Color ShareColor{0.55f, 0.8f, 1};  // for percentages

    void SetParent(engine::SceneObject& parent);
    void Init(BattleLogic::BaseUnit& unit) { _unit = unit; }
    /// Destroys the whole scene object.
    void Destroy() { Object().Destroy(); }

    void Hide();
    void HideDecimateIcon();
    void HidePredictions();
    void DisableEverything();

    void ShowDamageEffectiveness(BattleLogic::DamageEffectiveness damageEffectiveness);
    void ShowDamageTypeIcon(BattleLogic::DamageType damageType);
    void ShowPredictionLabel(const BattleLogic::DamagePrediction& prediction, PredictionTypes type);
    void ShowPredictionPercentage(const BattleLogic::DamagePrediction& prediction);
    BattleLogic::DamagePrediction convertToKills(const BattleLogic::DamagePrediction& prediction) const;
    /// The player's own losses are red, even where the attacker has an advantage.
    Color ColorOf(PredictionTypes type) const;

    void OnCreated() override;
    void OnFrame() override;

    FIELDS(_predictionsLabel, _decimateIcon, _attackIcon, _highgroundIcon, _debuffIcon, _healIcon, _predictionWidget,
           _decimateWidget)

private:
    void ShowLabel(std::string text, const Color& color);

    engine::Service<MasterAssetSettings> _settings{this};
    Ref<engine::UILabel> _predictionsLabel;
    Ref<engine::UISprite> _decimateIcon, _attackIcon, _highgroundIcon, _debuffIcon, _healIcon;
    Ref<engine::SceneObject> _predictionWidget, _decimateWidget;
    Link<BattleLogic::BaseUnit> _unit;
    Color _originalColor;
};

}  // namespace Diza
