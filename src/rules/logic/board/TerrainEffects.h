#pragma once
#include "rules/logic/EventHandler.h"
#include "rules/logic/board/TileHelpers.h"

namespace BattleLogic {

class BaseDizaPlayer;
class DamageSystem;
class MovableUnit;
struct DamagePrediction;
struct FireDamageInformation;
struct IDivinePresenceDefinition;
struct ISandStormDefinition;

/// Something on a tile that can be removed.
class IRemovable {
public:
    virtual ~IRemovable() = default;
    virtual Link<ITile> Tile() const = 0;
    virtual void RemoveSelf() = 0;
};

/// An effect on a tile. It changes the tile's properties, or the damage of attacks on the unit there.
class TerrainEffect : public BattleObject {
public:
    /// Returns the tile itself, or a decorator that `view` owns.
    virtual ITile& Affect(ITile& tile, AffectedTile&) const { return tile; }
    /// Returns a damage part for an attack on the unit on this tile, or DamagePart::None if the effect doesn't apply.
    /// `damage` is the result of the computation so far. The attacker is null for fire.
    virtual DamagePart GetDamagePart(Board& board, ITile& tile, int damage, DamageType type,
                                     Link<BaseUnit> attacker) const;
};

/// Stops every unit that enters the tile.
class HinderingTile final : public TileDecorator {
public:
    explicit HinderingTile(ITile& tile) : TileDecorator(tile) {}
    bool Hinders(const TileObject&) const override { return true; }
};

/// Stops enemies of the caster that enter the tile.
class BattlefieldControlTile final : public TileDecorator {
public:
    explicit BattlefieldControlTile(ITile& tile, Link<MovableUnit> caster = {}) : TileDecorator(tile), Caster(caster) {}

    Link<MovableUnit> Caster;

    bool Hinders(const TileObject& unit) const override { return innerTile.Hinders(unit) || IsHinderedBy(unit); }
    bool IsHinderedBy(const TileObject& unit) const;
};

class HinderingEffect : public TerrainEffect {
public:
    ITile& Affect(ITile& tile, AffectedTile& view) const override { return view.Wrap<HinderingTile>(tile); }
};

class BattleFieldControlEffect final : public TerrainEffect {
public:
    explicit BattleFieldControlEffect(MovableUnit& caster) : Caster(&caster) {}

    Link<MovableUnit> Caster;

    ITile& Affect(ITile& tile, AffectedTile& view) const override {
        return view.Wrap<BattlefieldControlTile>(tile, Caster);
    }
};

/// Protects units of the caster's side from the undead.
class DivinePresenceEffect final : public TerrainEffect {
public:
    static constexpr std::string_view AffectedAttackerType = "Undead";

    DivinePresenceEffect(Ptr<const IDivinePresenceDefinition> definition, BaseUnit& caster);
    DamagePart GetDamagePart(Board& board, ITile& tile, int damage, DamageType type,
                             Link<BaseUnit> attacker) const override;

private:
    Ptr<const IDivinePresenceDefinition> _definition;
    BaseUnit& _caster;
};

/// Protects units of the owner's side from magic.
class MagicalAuraEffect final : public TerrainEffect {
public:
    MagicalAuraEffect(BaseUnit& owner, double bonus) : Bonus(bonus), Owner(&owner) {}

    double Bonus;
    Link<BaseUnit> Owner;

    bool Protects(const TileObject& object) const { return object.Owner() == Owner->Owner(); }
    DamagePart GetDamagePart(Board& board, ITile& tile, int damage, DamageType type,
                             Link<BaseUnit> attacker) const override;
};

/// Protects the caster's friends from ranged attacks.
class SandStormEffect final : public TerrainEffect {
public:
    SandStormEffect(Ptr<const ISandStormDefinition> definition, BaseUnit& caster);
    DamagePart GetDamagePart(Board& board, ITile& tile, int damage, DamageType type,
                             Link<BaseUnit> attacker) const override;

private:
    Ptr<const ISandStormDefinition> _definition;
    BaseUnit& _caster;
};

/// Damages the unit on the tile when its side's turn begins, and stops units that enter. Owned by the battle's objects.
class FireEffect final : public HinderingEffect, public IRemovable {
public:
    /// Subscribes to the turn changes. `damageSystem` is that of the caster when the cast was prepared.
    FireEffect(ITile& tile, DizaBattleState& state, Ptr<DamageSystem> damageSystem, BaseDizaPlayer& owningPlayer,
               double damagePercentage);

    int TurnsRemaining = 2;  // in turns of the owning side

    Link<ITile> Tile() const override { return &_tile; }
    void RemoveSelf() override;
    void DamagePerTurn(DizaBattleState& state);
    /// Rolls what a fire on this tile takes from the unit in one turn.
    static FireDamageInformation Burning(DamageSystem& damageSystem, double damagePercentage, ITile& tile, Board& board,
                                         BaseUnit& unit);
    BattleLogic::DamagePrediction DamagePrediction(BaseUnit& defender);

private:
    double _damagePercentage;
    Ptr<DamageSystem> _damageSystem;
    ITile& _tile;
    BaseDizaPlayer& _owningPlayer;
    DizaBattleState& _battleState;
};

/// The healing effect of a village.
class HealEffect final : public BattleObject {
public:
    /// Subscribes to the turn changes for the whole battle. Throws if the tile is null.
    HealEffect(Link<ITile> tile, DizaBattleState& state, double healPercentage);

    double HealPercentage;

    void OnTurnChanged(DizaBattleState& state);
    void OnUnitInTileTurn(BaseUnit& unit);

private:
    Link<ITile> _tile;
    DizaBattleState& _state;
};

}  // namespace BattleLogic
