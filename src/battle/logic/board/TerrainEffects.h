#pragma once
#include "battle/logic/EventHandler.h"
#include "battle/logic/board/TileHelpers.h"

namespace BattleLogic {

class BaseDizaPlayer;
class DamageSystem;
class MovableUnit;
struct DamagePrediction;
struct IDivinePresenceDefinition;
struct ISandStormDefinition;

/// Something that lies on a tile and ends with its removal.
class IRemovable {
public:
    virtual ~IRemovable() = default;
    virtual Link<ITile> Tile() const = 0;
    virtual void RemoveSelf() = 0;
};

/// Lies on a tile and changes how it is seen, or what attacks on the unit there do.
class TerrainEffect : public BattleObject {
public:
    /// The tile itself, or a decorator that the view keeps.
    virtual ITile& Affect(ITile& tile, AffectedTile&) const { return tile; }
    /// A part for an attack on the unit on the tile; `damage` is what has been computed so far. DamagePart::None when
    /// it does not apply. Fire has no attacker.
    virtual DamagePart GetDamagePart(Board& board, ITile& tile, int damage, DamageType type,
                                     Link<BaseUnit> attacker) const;
};

/// Stops every unit that enters.
class HinderingTile final : public TileDecorator {
public:
    explicit HinderingTile(ITile& tile) : TileDecorator(tile) {}
    bool Hinders(const TileObject&) const override { return true; }
};

/// Stops the caster's enemies.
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

/// Protects the caster's side from the undead.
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

/// Protects the owner's side from magic.
class MagicalAuraEffect final : public TerrainEffect {
public:
    MagicalAuraEffect(BaseUnit& owner, double bonus) : Bonus(bonus), Owner(&owner) {}

    double Bonus;
    Link<BaseUnit> Owner;

    DamagePart GetDamagePart(Board& board, ITile& tile, int damage, DamageType type,
                             Link<BaseUnit> attacker) const override;
};

/// Protects the caster's friends from shots.
class SandStormEffect final : public TerrainEffect {
public:
    SandStormEffect(Ptr<const ISandStormDefinition> definition, BaseUnit& caster);
    DamagePart GetDamagePart(Board& board, ITile& tile, int damage, DamageType type,
                             Link<BaseUnit> attacker) const override;

private:
    Ptr<const ISandStormDefinition> _definition;
    BaseUnit& _caster;
};

/// Burns whoever stands in it when its side's turn begins, and hinders. Made by the battle's objects.
class FireEffect final : public HinderingEffect, public IRemovable {
public:
    /// Hooks itself into the turn changes. The damage system is that of the caster when the fire was prepared.
    FireEffect(ITile& tile, DizaBattleState& state, Ptr<DamageSystem> damageSystem, BaseDizaPlayer& owningPlayer,
               double damagePercentage);

    int TurnsRemaining = 2;  // of the owning side

    Link<ITile> Tile() const override { return &_tile; }
    void RemoveSelf() override;
    void DamagePerTurn(DizaBattleState& state);
    std::vector<DamagePart> CalculateBonusDamage(DizaBattleState& state, int baseDamage, BaseUnit& unit);
    BattleLogic::DamagePrediction DamagePrediction(BaseUnit& defender);

private:
    double _damagePercentage;
    Ptr<DamageSystem> _damageSystem;
    ITile& _tile;
    BaseDizaPlayer& _owningPlayer;
    DizaBattleState& _battleState;
};

/// What a village does.
class HealEffect final : public BattleObject {
public:
    /// Hooks itself into the turn changes, for good. An error without a tile.
    HealEffect(Link<ITile> tile, DizaBattleState& state, double healPercentage);

    double HealPercentage;

    void OnTurnChanged(DizaBattleState& state);
    void OnUnitInTileTurn(BaseUnit& unit);

private:
    Link<ITile> _tile;
    DizaBattleState& _state;
};

}  // namespace BattleLogic
