#pragma once
#include "base/Value.h"
#include "battle/abilities/IAbility.h"
#include "battle/logic/units/BaseUnit.h"

namespace BattleLogic {

class GameStateEventDispatcher;
class SequenceEvent;
class TileObjectAction;

/// What all abilities share: their unit and their texts. Made by the battle's objects.
class Ability : public BattleObject, public virtual IAbility {
public:
    BaseUnit& Owner() const override { return _owner; }
    std::string GetLocalizedTitle() const override { return LocalizedText("_title"); }
    std::string GetLocalizedDescription() const override { return LocalizedText("_description"); }

protected:
    explicit Ability(BaseUnit& owner) : _owner(owner) {}

    /// The kind by which its texts are found.
    virtual AbilityTypes TextType() const { return Type(); }
    /// The localised text whose key is the name of TextType plus this ending.
    std::string LocalizedText(std::string_view ending) const;
    /// The ability's description with its placeholders filled.
    std::string DescriptionWith(const Value::List& arguments) const;
    /// A share as players read it: 0.25 is 25.
    static int32_t Percentage(double share) { return RoundToInt(share * 100); }
    static int32_t Percentage(float share) {
        const float percentage = share * 100;
        return RoundToInt(percentage);
    }

    /// The usual EmitEvent: closes the cast's batch and emits E(args…, batch).
    template <class E, class... Args>
    Ptr<IGameStateEvent> EmitWithBatch(Args&&... args) {
        const Ptr<SequenceEvent> batch = CloseBatch();
        return batch ? Emit(Make<E>(std::forward<Args>(args)..., batch)) : Ptr<IGameStateEvent>();
    }
    /// Ends the cast's batch of events and returns it; empty without a dispatcher.
    Ptr<SequenceEvent> CloseBatch();
    Ptr<IGameStateEvent> Emit(Ptr<IGameStateEvent> event);

    /// One prediction for each unit among the targets: predict(unit).
    template <class Predict>
    static IActiveAbility::Predictions PredictEach(const std::vector<Link<ITargetable>>& targets, Predict predict) {
        IActiveAbility::Predictions predictions;
        for (const Link<ITargetable> target : targets)
            if (const Link<BaseUnit> unit = target.As<BaseUnit>(); unit && !predictions.Has(unit))
                predictions.Set(unit, predict(*unit));
        return predictions;
    }
    /// How computer players weigh predictions: all of them together, or the best one; 0 without any.
    static int32_t SumOfExpected(const IActiveAbility::Predictions& predictions);
    static int32_t BestExpected(const IActiveAbility::Predictions& predictions);

private:
    BaseUnit& _owner;
};

/// An ability that can be cast once in a battle. Its class says whom it can reach (ValidCastTiles), what a cast does
/// (BuildActionTo) and how it is reported (EmitEvent).
class SingleUseAbility : public Ability, public IActiveAbility {
public:
    bool Used() const { return _used; }
    void Use() override { _used = true; }
    /// Lets it be cast again.
    void Restore() { _used = false; }
    /// Yields nothing once the ability has been used.
    Generator<Ptr<TileObjectAction>> CastsFrom(ITile& tile, Board& board) override;

protected:
    using Ability::Ability;

    BattleLogic::DamageType damageType = BattleLogic::DamageType::Physical;  // for abilities that deal damage

    /// The casts at ValidCastTiles, in that order; those that BuildActionTo refuses are left out.
    virtual Generator<Ptr<TileObjectAction>> ValidCastsOn(ITile& tile, Board& board);
    /// Builds the result of BuildActionTo: one cast at a tile, in which the owner does all these steps.
    Ptr<AbilityAction> Cast(ITile& target, std::vector<Ptr<TileObjectAction>> steps);

private:
    bool _used = false;
};

}  // namespace BattleLogic
