#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class IBattleBriefingRegimentPresenter;

/// The tooltip of an enemy regiment.
class ArmyTooltipWidget final : public DizaUIWidget {
public:
    Ref<engine::UISprite> ClassSprite, BattleTypeSprite;
    Ref<engine::UILabel> SpeciesLabel, RankLabel, DescriptionLabel;

    void Show(const IBattleBriefingRegimentPresenter& regiment, const std::string& battleTypeIconName);

    FIELDS_OF(DizaUIWidget, ClassSprite, BattleTypeSprite, SpeciesLabel, RankLabel, DescriptionLabel)
};

}  // namespace Diza
