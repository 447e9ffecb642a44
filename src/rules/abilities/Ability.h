#pragma once
#include "rules/abilities/IAbility.h"
#include "rules/definitions/AbilityDefinitions.h"
#include "rules/logic/units/BaseUnit.h"

namespace BattleLogic {

class GameStateEventDispatcher;
class SequenceEvent;
class TileObjectAction;

/// The base of all abilities. It knows its unit and finds its texts. Abilities are owned by the battle's objects.
class Ability : public BattleObject, public virtual IAbility {
public:
    BaseUnit& Owner() const override { return _owner; }
    std::string GetLocalizedTitle() const override { return LocalizedText("_title"); }
    std::string GetLocalizedDescription() const override;
    /// The parameters with which the ability was made; its description shows their numbers.
    void SetParameters(Ptr<const IAbilityDefinition> parameters) { _parameters = std::move(parameters); }

protected:
    explicit Ability(BaseUnit& owner) : _owner(owner) {}

    /// Returns the type whose texts are used.
    virtual AbilityTypes TextType() const { return Type(); }
    /// Returns the localized text whose key is the name of TextType followed by this ending.
    std::string LocalizedText(std::string_view ending) const;

    /// Closes the cast's batch and emits E(args…, batch). Most abilities implement EmitEvent this way.
    template <class E, class... Args>
    Ptr<IGameStateEvent> EmitWithBatch(Args&&... args) {
        const Ptr<SequenceEvent> batch = CloseBatch();
        return batch ? Emit(Make<E>(std::forward<Args>(args)..., batch)) : Ptr<IGameStateEvent>();
    }
    /// Ends the cast's batch of events and returns it. Returns null without a dispatcher.
    Ptr<SequenceEvent> CloseBatch();
    Ptr<IGameStateEvent> Emit(Ptr<IGameStateEvent> event);

    /// Returns predict(unit) for each unit among the targets.
    template <class Predict>
    static IActiveAbility::Predictions PredictEach(const std::vector<Link<ITargetable>>& targets, Predict predict) {
        IActiveAbility::Predictions predictions;
        for (const Link<ITargetable> target : targets)
            if (const Link<BaseUnit> unit = target.As<BaseUnit>(); unit && !predictions.Has(unit))
                predictions.Set(unit, predict(*unit));
        return predictions;
    }
    /// These functions rate predictions for computer players, as their sum or by the best of them. They return 0
    /// without any.
    static int32_t SumOfExpected(const IActiveAbility::Predictions& predictions);
    static int32_t BestExpected(const IActiveAbility::Predictions& predictions);

private:
    BaseUnit& _owner;
    Ptr<const IAbilityDefinition> _parameters;
};

/// An ability that can be cast once in a battle. Subclasses define its targets (ValidCastTiles) and its effect
/// (BuildActionTo).
class SingleUseAbility : public Ability, public IActiveAbility {
public:
    bool Used() const { return _used; }
    void Use() override { _used = true; }
    /// Makes the ability available again.
    void Restore() { _used = false; }
    /// Yields nothing once the ability has been used.
    Generator<Ptr<TileObjectAction>> CastsFrom(ITile& tile, Board& board) override;
    /// Emits the events of the cast's steps. An ability with a look of its own wraps them into an event of its own.
    Ptr<IGameStateEvent> EmitEvent(AbilityAction& action) override;

protected:
    using Ability::Ability;

    BattleLogic::DamageType damageType = BattleLogic::DamageType::Physical;  // for abilities that deal damage

    /// Yields the casts at all ValidCastTiles, in that order. It leaves out those for which BuildActionTo returns null.
    virtual Generator<Ptr<TileObjectAction>> ValidCastsOn(ITile& tile, Board& board);
    /// Combines the steps into one cast at a tile. BuildActionTo returns the result.
    Ptr<AbilityAction> Cast(ITile& target, std::vector<Ptr<TileObjectAction>> steps);

private:
    bool _used = false;
};

}  // namespace BattleLogic
