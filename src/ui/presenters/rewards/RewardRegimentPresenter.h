#pragma once
#include "ui/presenters/regiments/EmptyRegimentPresenter.h"

namespace Diza {

class IRegimentsModel;
class RegimentTemplate;
class StatefulRegiment;
struct Regiment;

/// A regiment as a reward or in a battle's results. Its rank and strength are fixed.
class RewardRegimentPresenter final : public DisplayOnlyRegimentPresenter {
public:
    /// Shows a regiment as the player has it, or as it would join him. Returns null for an unknown id.
    static Ptr<RewardRegimentPresenter> For(const std::string& regimentId, const IRegimentsModel& regiments);

    /// A current size of -1 means the template's full stack, and a recovered size of -1 means the current size.
    RewardRegimentPresenter(Ptr<StatefulRegiment> regiment, Ptr<RegimentTemplate> regimentTemplate, int level,
                            int currentStackSize, int recoveredStackSize);
    /// For a regiment that the player doesn't own: rank 1, without stars.
    RewardRegimentPresenter(Ptr<Regiment> regiment, Ptr<RegimentTemplate> regimentTemplate, int currentStackSize,
                            int recoveredStackSize);

    std::string Id() const override;
    std::string Name() const override;
    std::string Description() const override;
    std::string SpeciesName() const override;
    std::string ClassName() const override;
    std::string Narrative() const override;
    BattleLogic::MovementType MovementType() const override;
    int SortId() const override;
    std::vector<Ptr<IDecimatePresenter>> DecimateTargets() const override;
    bool Equals(const Ptr<IRegimentPresenter>& other) const override;

    std::string PortraitIcon() const override;
    std::string ClassIcon() const override;
    AssetReference PortraitAtlasPath() const override;
    AssetReference PortraitAtlasPathGrey() const override;
    AssetReference RegimentAtlasPath() const override;
    std::string BorderIcon() const override { return BorderSpriteForLevel(_shownLevel); }
    std::string BorderRarity() const override { return BorderRarityForLevel(_shownLevel); }
    std::string BorderSpriteForLevel(int level) const override;
    std::string BorderRarityForLevel(int level) const override;

    /// Both return 0 for a regiment that the player doesn't own.
    int Level() const override;
    int CurrentXP() const override;
    std::string RankName() const override;
    std::string LocalizedRankNameForLevel(int level) const override;
    bool HasRank(int rank) const override;
    bool HasNextRank() const override { return HasRank(Level() + 1); }
    int MaxLevelXP() const override { return MaxLevelXPFor(_shownLevel + 1); }
    int MaxLevelXPFor(int level) const override;
    std::string XPProgressString() const override;
    int StarLevel() const override { return _starLevel; }

    int CurrentStackSize() const override { return _currentStackSize; }
    int RecoveredStackSize() const override { return _recoveredStackSize; }
    void SetRecoveredStackSize(int size) { _recoveredStackSize = size; }
    bool IsRecovering() const override { return _currentStackSize != _recoveredStackSize; }

private:
    Ptr<Regiment> _regiment;
    Ptr<StatefulRegiment> _stateful;  // may be null
    Ptr<RegimentTemplate> _template;
    int _shownLevel = 1;
    int _starLevel = 0;
    int _currentStackSize;
    int _recoveredStackSize;
};

}  // namespace Diza
