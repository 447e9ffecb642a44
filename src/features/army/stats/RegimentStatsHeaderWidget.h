#pragma once
#include "engine/scene/Routine.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UISprite.h"
#include "features/forge/paragon/IUltraProgressionMediator.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/regiments/LevelProgress.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

/// A regiment's name and rank, with its experience bar, which turns into the paragon bar at the last rank.
class RegimentStatsHeaderWidget final : public DizaUIWidget {
public:
    void ShowRegiment(const Ptr<IRegimentPresenter>& regiment);
    void OnMaxLevelInfoButton();

    FIELDS_OF(DizaUIWidget, RegimentTitle, RegimentRank, RegimentXP, LevelProgress, ClassIcon, MaxLevelInfoButton)
    ACTIONS(OnMaxLevelInfoButton)

private:
    void SetXPProgress(const IRegimentPresenter& regiment);
    void ShowBar(std::string text, float share, const Color& color, bool hasInfo);

    Ref<engine::UILabel> RegimentTitle, RegimentRank, RegimentXP;
    Ref<engine::UIProgressBar> LevelProgress;
    Ref<engine::UISprite> ClassIcon;
    Ref<engine::UIButton> MaxLevelInfoButton;
    ConsumableViewData _growth;
};

}  // namespace Diza
