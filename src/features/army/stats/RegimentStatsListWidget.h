#pragma once
#include "assets/references/AssetReference.h"
#include "engine/scene/Routine.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UIGrid.h"
#include "foundation/enumerations.h"
#include "ui/cards/stats/ARegimentStatWidget.h"
#include "ui/cards/stats/DecimateTargetsWidget.h"
#include "ui/popups/popupRequests.h"
#include "ui/presenters/stats/IStatPresenter.h"
#include "ui/widgets/DizaUIWidget.h"
#include "ui/widgets/UIWidget.h"

namespace Diza {

class IEquipmentService;
class IRegimentPresenter;
class IRegimentsModel;
class IStatPresenter;
class IStatsPresenter;
class IUIExecutor;
class IUltraProgressionService;

/// The table of a regiment's statistics, with the gains from its equipment. Its values are dark, to be read on
/// parchment.
class RegimentStatsListWidget final : public UIWidget<RegimentStatsListWidget> {
public:
    /// Whether the number of soldiers follows the regiment's recovery.
    bool ShowRecoveringStacksize = false;

    /// Returns the statistics including equipment for a regiment of the player, and the presenter's own statistics for
    /// any other.
    Ptr<IStatsPresenter> GetStatsForRegiment(const Ptr<IRegimentPresenter>& regiment) const;

    /// Creates the rows.
    void Init();
    void ShowRegiment(const Ptr<IRegimentPresenter>& regiment);
    void ShowRegimentWithStats(const Ptr<IRegimentPresenter>& regiment, const Ptr<IStatsPresenter>& stats);
    void Show();
    void Close();

    /// Shows a sheet that compares or that follows a battle. Any other sheet is replaced by that of
    /// GetStatsForRegiment.
    void SetStats(const Ptr<IStatsPresenter>& stats);
    // These ignore a statistic without a row.
    void SetStatLabel(StatType type, std::string value, std::string spriteName, std::string title,
                      std::string description, ComparisionType benefit);
    void SetStatColor(StatType type, const Color& color);
    void SetFormationSize(std::string value, std::string spriteName, std::string title, std::string description);
    void RefreshRegimentStackSize();

    /// Animates the changed rows from their former values to the new ones.
    void ShowStatUpgradeAnimation(const Ptr<IStatsPresenter>& prevComparedStats);
    void ShowStatUpdatedAnimation(const IStatPresenter& stat);

    const ::Diza::StatWidgets& StatWidgets() const { return _statLabels; }

    FIELDS_OF(DizaUIWidget, StatsWeaponTable, StackSize, AverageDamage, AttackRating, DefenseRating, ResistanceRating,
              CriticalChance, CriticalBonus, Hitpoints, MovementPoints, AttackRange, DecimateBonus, LightningChance,
              LightningDamage, DecimateTargets, _rowTemplate)

private:
    /// Returns null for a statistic without a row.
    Ref<ARegimentStatWidget> RowOf(StatType type) const;
    /// The kind of damage and the way of moving have icons of their own.
    std::string IconOf(const IStatPresenter& stat) const;
    void ShowValue(const IStatPresenter& stat, std::string value, ComparisionType benefit = ComparisionType::Neutral);
    /// A regiment has either the two rows of lightning or the two of critical hits.
    void ShowLightningRows(bool hasLightning);
    void ShowDecimateTargets();
    std::string AddParagonBonusInfo(std::string value) const;
    void AnimateStatChange(const Ptr<IStatPresenter>& stat);
    engine::Routine StatNumberInterpolateAnim(Ptr<IStatPresenter> stat);
    engine::Routine ShowDifferenceAtEndOfFrame(Ref<ARegimentStatWidget> row);

    engine::Service<IEquipmentService> _equipment{this};
    engine::Service<IUltraProgressionService> _paragon{this};
    engine::Service<const IRegimentsModel> _regiments{this};
    engine::Service<IUIExecutor> _screens{this};
    Ref<engine::UIGrid> StatsWeaponTable;
    Ref<engine::SceneObject> StackSize, AverageDamage, AttackRating, DefenseRating, ResistanceRating, CriticalChance,
        CriticalBonus, Hitpoints, MovementPoints, AttackRange, DecimateBonus, LightningChance, LightningDamage;
    Ref<DecimateTargetsWidget> DecimateTargets;
    PrefabAssetReference _rowTemplate;

    ::Diza::StatWidgets _statLabels;
    Ptr<IRegimentPresenter> _regiment;
    bool _isActive = false;
    Subscription _soldiers;
};

}  // namespace Diza
