#pragma once
#include "ui/presenters/regiments/EmptyRegimentPresenter.h"

namespace Diza {

class RegimentTemplate;
class StatefulRegiment;
struct Regiment;

/// A regiment as a reward or a result shows it: at a given rank and strength, and never changing.
class RewardRegimentPresenter final : public DisplayOnlyRegimentPresenter {
public:
    /// A current size of -1 is the template's full stack, a recovered size of -1 the current one.
    RewardRegimentPresenter(Ptr<StatefulRegiment> regiment, Ptr<RegimentTemplate> regimentTemplate, int level,
                            int currentStackSize, int recoveredStackSize);
    /// One that the player doesn't have: rank 1, no star.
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

    /// These two are the player's regiment's, else 0.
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
    Ptr<StatefulRegiment> _stateful;  // may be none
    Ptr<RegimentTemplate> _template;
    int _shownLevel = 1;
    int _starLevel = 0;
    int _currentStackSize;
    int _recoveredStackSize;
};

}  // namespace Diza
