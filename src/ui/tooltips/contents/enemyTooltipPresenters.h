#pragma once

#include "foundation/Pair.h"
#include "ui/tooltips/contents/briefingTooltipPresenters.h"

namespace Diza {

class IRegimentPresenter;
struct PVSEMissionRegiment;

/// The text keys that explain the kind of a battle.
class IBattleBriefingFactionPresenter {
public:
    virtual ~IBattleBriefingFactionPresenter() = default;

    virtual std::string TitleKey() const = 0;
    virtual std::string DescriptionKey() const = 0;
};

class BattleBriefingFactionPresenter final : public IBattleBriefingFactionPresenter {
public:
    BattleBriefingFactionPresenter(std::string titleKey, std::string descriptionKey)
        : _titleKey(std::move(titleKey)), _descriptionKey(std::move(descriptionKey)) {}
    /// `battleType` is the name of the battle type's icon.
    explicit BattleBriefingFactionPresenter(const std::string& battleType)
        : BattleBriefingFactionPresenter("WorldMap_BattleBriefing_Tooltip_Title_" + battleType,
                                         "WorldMap_BattleBriefing_Tooltip_" + battleType) {}

    std::string TitleKey() const override { return _titleKey; }
    std::string DescriptionKey() const override { return _descriptionKey; }

private:
    std::string _titleKey, _descriptionKey;
};

/// A regiment in the enemy army of a mission.
class BattleBriefingRegimentPresenter final : public IBattleBriefingRegimentPresenter {
public:
    BattleBriefingRegimentPresenter(Ptr<IRegimentPresenter> regiment, std::string battleTypeIconName)
        : _regiment(std::move(regiment)), _battleTypeIconName(std::move(battleTypeIconName)) {}

    std::string BattleTypeIconName() const override { return _battleTypeIconName; }
    std::string ClassIcon() const override;
    std::string Name() const override;
    std::string ClassName() const override;
    int Level() const override;
    std::string Description() const override;

private:
    Ptr<IRegimentPresenter> _regiment;
    std::string _battleTypeIconName;
};

/// An enemy in the preview of a battle.
class BattleBriefingRegimentPreviewPresenter final : public BattleBriefingRegimentSimplePresenter {
public:
    BattleBriefingRegimentPreviewPresenter(const PVSEMissionRegiment& entry, const Regiment& definition);
};

}  // namespace Diza
