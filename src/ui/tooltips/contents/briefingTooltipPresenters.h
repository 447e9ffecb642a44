#pragma once
#include "ui/presenters/rewards/IRewardPresenter.h"

namespace Diza {

struct ParsedStatefulRegiment;
struct Regiment;

class IBattleBriefingItemOrUpgradePreviewPresenter : public IItemAndTrainingCardRarities {};

/// The rarities of the item or training card that may be won.
class BattleBriefingItemOrUpgradePreviewPresenter final : public IBattleBriefingItemOrUpgradePreviewPresenter {
public:
    BattleBriefingItemOrUpgradePreviewPresenter(RarityPresenters itemRarities, RarityPresenters trainingCardRarities)
        : _itemRarities(std::move(itemRarities)), _trainingCardRarities(std::move(trainingCardRarities)) {}

    RarityPresenters ItemRarities() const override { return _itemRarities; }
    RarityPresenters TrainingCardRarities() const override { return _trainingCardRarities; }

private:
    RarityPresenters _itemRarities, _trainingCardRarities;
};

/// What the tooltip of an enemy regiment shows: two sprites, text keys and the rank.
class IBattleBriefingRegimentPresenter {
public:
    virtual ~IBattleBriefingRegimentPresenter() = default;

    virtual std::string BattleTypeIconName() const = 0;
    virtual std::string ClassIcon() const = 0;
    virtual std::string Name() const = 0;
    virtual std::string ClassName() const = 0;
    virtual int Level() const = 0;
    virtual std::string Description() const = 0;
};

/// A regiment of which only the definition and the rank are known. It has no sprites.
class BattleBriefingRegimentSimplePresenter : public IBattleBriefingRegimentPresenter {
public:
    BattleBriefingRegimentSimplePresenter(const ParsedStatefulRegiment& record, const Regiment& definition);
    BattleBriefingRegimentSimplePresenter(int level, const Regiment& definition);

    std::string BattleTypeIconName() const override { return {}; }
    std::string ClassIcon() const override { return {}; }
    std::string Name() const override { return _name; }
    std::string ClassName() const override { return _className; }
    int Level() const override { return _level; }
    std::string Description() const override { return _description; }

private:
    std::string _name, _className, _description;
    int _level;
};

}  // namespace Diza
