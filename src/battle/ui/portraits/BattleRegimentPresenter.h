#pragma once
#include "rules/definitions/IMetaGameUnitContext.h"
#include "ui/presenters/regiments/EmptyRegimentPresenter.h"
#include "ui/presenters/stats/StatsPresenter.h"

namespace BattleLogic {
class BaseUnit;
class IUnitDefinition;
struct IUnitViewDefinition;
}  // namespace BattleLogic

namespace Diza {

class IUnit;
class IViewDataSourceDelegate;
class RegimentTemplate;

/// A unit in battle, for the widgets that show regiments. Its soldiers and statistics follow the battle.
class BattleRegimentPresenter final : public DisplayOnlyRegimentPresenter {
public:
    /// The template may be null.
    BattleRegimentPresenter(Ptr<IUnit> unit, const BattleLogic::IMetaGameUnitContext& unitContext,
                            Ptr<RegimentTemplate> regimentTemplate)
        : _unit(std::move(unit)), _context(unitContext), _template(std::move(regimentTemplate)) {}
    static Ptr<BattleRegimentPresenter> GetRegiment(IViewDataSourceDelegate& viewDataSourceDelegate,
                                                    const BattleLogic::IMetaGameUnitCollection& metaGameUnitCollection,
                                                    BattleLogic::BaseUnit& baseUnit,
                                                    const BattleLogic::IUnitDefinition& unitDefinition);
    /// Returns null for a unit without a view, and for one that the configuration doesn't know.
    static Ptr<RegimentTemplate> TemplateOf(const IUnit& unit);

    const Ptr<IUnit>& BattleUnit() const { return _unit; }
    int MaxLevelStackSize() const;

    std::string Id() const override;
    std::string Name() const override;
    std::string Description() const override { return {}; }
    std::string SpeciesName() const override { return {}; }
    std::string ClassName() const override;
    std::string Narrative() const override;
    BattleLogic::MovementType MovementType() const override;
    std::string DamageType() const override;
    std::string ClassIcon() const override;
    std::string SpeciesClassHash() const override;
    std::string PortraitIcon() const override;
    AssetReference PortraitAtlasPath() const override;
    AssetReference PortraitAtlasPathGrey() const override;
    AssetReference RegimentAtlasPath() const override;
    std::string BorderSpriteForLevel(int level) const override;
    std::string BorderRarityForLevel(int level) const override;
    int SortId() const override;

    int CurrentStackSize() const override;
    int RecoveredStackSize() const override;
    bool IsRecovering() const override { return _context.IsRecovering && CurrentStackSize() < RecoveredStackSize(); }
    bool OnExpedition() const override { return _context.OnExpedition; }
    int64_t AvailableInRaidAt() const override { return _context.AvailableInRaidAt; }
    double RegimentScore() const override { return _context.RegimentScore; }

    int Level() const override;
    std::string RankName() const override;
    std::string LocalizedRankNameForLevel(int) const override { return {}; }
    bool HasNextRank() const override { return _context.HasNextRank; }
    int CurrentXP() const override { return std::min(_context.XP, MaxLevelXP()); }
    int MaxLevelXP() const override { return _context.CurrentLevelMaxXP; }
    int MaxLevelXPFor(int level) const override;
    /// Returns 0 for a unit that gains no experience.
    float LevelProgress() const override;
    std::string XPProgressString() const override;
    int StarLevel() const override { return _context.StarLevel; }
    std::vector<Ptr<IStarPromotionPresenter>> StarLevelConfigs() const override { return {}; }
    Ptr<IStarPromotionPresenter> CurrentStarConfig() const override { return nullptr; }
    Ptr<IStarPromotionPresenter> NextStarConfig() const override { return nullptr; }

    std::vector<Ptr<IDecimatePresenter>> DecimateTargets() const override;
    std::string DecimateTargetsCSV() const override;
    std::vector<Ptr<IAbilityPresenter>> Abilities() const override { return {}; }
    Ptr<IStatsPresenter> Stats() const override;
    bool Equals(const Ptr<IRegimentPresenter>& other) const override;

private:
    const BattleLogic::IUnitViewDefinition& Look() const;
    UnitType Class() const;

    Ptr<IUnit> _unit;
    BattleLogic::IMetaGameUnitContext _context;
    Ptr<RegimentTemplate> _template;
};

/// Shows the definition's base values beside the current values in the battle.
class BattleStatsPresenter final : public StatSheet {
public:
    BattleStatsPresenter(const IUnit& unit, const IRegimentPresenter& regiment);
};

}  // namespace Diza
