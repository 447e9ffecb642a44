#pragma once

#include "battle/runner/UnitVisualInfoDelegate.h"
#include "battle/view/units/UnitView.h"

namespace Diza {

class IUnitViewControllerDelegate {
public:
    virtual ~IUnitViewControllerDelegate() = default;

    virtual std::vector<UnitView*> AllUnitViews() const = 0;
    /// Destroys its view, if it has one.
    virtual void RemoveUnit(Link<const BattleLogic::BaseUnit> unit) = 0;
    virtual bool HasUnit(const BattleLogic::BaseUnit& unit) const = 0;
    /// Null for a unit without one.
    virtual UnitView* GetUnitView(const BattleLogic::BaseUnit& unit) const = 0;
};

/// Owns the views of a battle's units, and shows over them what an action would do.
class UnitViewsController final : public Object, public IUnitViewControllerDelegate {
public:
    using Ability = Link<BattleLogic::IActiveAbility>;
    using Tile = Link<BattleLogic::ITile>;
    using Prediction = BattleLogic::DamagePrediction;

    UnitViewsController(Ptr<UnitVisualInfoDelegate> cachedVisualInfos,
                        const BattleLogic::IDamageEffectivenessSettings& settings)
        : _cachedVisualInfos(std::move(cachedVisualInfos)), _settings(settings) {}

    /// Replaces the view that the unit has.
    void AddUnit(const BattleLogic::BaseUnit& unit, Ptr<UnitView> unitView);
    std::vector<UnitView*> AllUnitViews() const override;
    void RemoveUnit(Link<const BattleLogic::BaseUnit> unit) override;
    bool HasUnit(const BattleLogic::BaseUnit& unit) const override { return GetUnitView(unit) != nullptr; }
    UnitView* GetUnitView(const BattleLogic::BaseUnit& unit) const override;

    /// Only the target tile may be none.
    void ShowDamagePredictions(Link<BattleLogic::BaseUnit> unit, Tile casterTile, Tile targetTile, Ability ability);
    void ShowSelfEstimate(BattleLogic::BaseUnit& unit, Ability ability, Tile tile,
                          const std::optional<Prediction>& selfPrediction);
    void HideDamageEstimates();
    /// Shows on each unit of another side how well the attacker does against it.
    void ShowDecimates(BattleLogic::BaseUnit& attacker);
    void HideDecimates();

    static PredictionTypes GetPredictionTypes(BattleLogic::BaseUnit& unit, BattleLogic::BaseUnit& target,
                                              Ability ability, const Prediction& prediction);
    static PredictionTypes AdjustPredictionTypes(Ability ability, PredictionTypes predType,
                                                 const Prediction& prediction);

private:
    Ptr<UnitVisualInfoDelegate> _cachedVisualInfos;
    const BattleLogic::IDamageEffectivenessSettings& _settings;
    OrderedMap<const BattleLogic::BaseUnit*, UnitView*> _units;
    std::vector<Ptr<UnitView>> _owned;  // removed ones too: steps and portraits still point to them
};

}  // namespace Diza
