#pragma once

#include "battle/runner/UnitVisualInfoDelegate.h"
#include "battle/view/units/UnitView.h"

namespace Diza {

class IUnitViewControllerDelegate {
public:
    virtual ~IUnitViewControllerDelegate() = default;

    virtual std::vector<UnitView*> AllUnitViews() const = 0;
    /// Destroys the unit's view, if it has one.
    virtual void RemoveUnit(Link<const BattleLogic::BaseUnit> unit) = 0;
    virtual bool HasUnit(const BattleLogic::BaseUnit& unit) const = 0;
    /// Returns null for a unit without a view.
    virtual UnitView* GetUnitView(const BattleLogic::BaseUnit& unit) const = 0;
};

/// Owns the views of a battle's units, and shows the predicted effects of an action above them.
class UnitViewsController final : public Object, public IUnitViewControllerDelegate {
public:
    using Ability = Link<BattleLogic::IActiveAbility>;
    using Tile = Link<BattleLogic::ITile>;
    using Prediction = BattleLogic::DamagePrediction;

    UnitViewsController(Ptr<UnitVisualInfoDelegate> cachedVisualInfos,
                        const BattleLogic::IDamageEffectivenessSettings& settings)
        : _cachedVisualInfos(std::move(cachedVisualInfos)), _settings(settings) {}

    /// Adds a view, and replaces the one that the unit already has.
    void AddUnit(const BattleLogic::BaseUnit& unit, Ptr<UnitView> unitView);
    std::vector<UnitView*> AllUnitViews() const override;
    void RemoveUnit(Link<const BattleLogic::BaseUnit> unit) override;
    bool HasUnit(const BattleLogic::BaseUnit& unit) const override { return GetUnitView(unit) != nullptr; }
    UnitView* GetUnitView(const BattleLogic::BaseUnit& unit) const override;

    /// Only the target tile may be null.
    void ShowDamagePredictions(Link<BattleLogic::BaseUnit> unit, Tile casterTile, Tile targetTile, Ability ability);
    void ShowSelfEstimate(BattleLogic::BaseUnit& unit, Ability ability, Tile tile,
                          const std::optional<Prediction>& selfPrediction);
    void HideDamageEstimates();
    /// Shows on each enemy unit how effective the attacker is against it.
    void ShowDecimates(BattleLogic::BaseUnit& attacker);
    void HideDecimates();

    static PredictionTypes GetPredictionTypes(BattleLogic::BaseUnit& unit, BattleLogic::ITile& from,
                                              BattleLogic::BaseUnit& target, Ability ability,
                                              const Prediction& prediction);
    static PredictionTypes AdjustPredictionTypes(Ability ability, PredictionTypes predType,
                                                 const Prediction& prediction);

private:
    Ptr<UnitVisualInfoDelegate> _cachedVisualInfos;
    const BattleLogic::IDamageEffectivenessSettings& _settings;
    OrderedMap<const BattleLogic::BaseUnit*, UnitView*> _units;
    std::vector<Ptr<UnitView>> _owned;  // includes removed views, since steps and portraits still point to them
};

}  // namespace Diza
