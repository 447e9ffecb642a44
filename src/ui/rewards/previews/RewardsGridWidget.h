#pragma once
#include "engine/ui/UIGrid.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class IRewardPreviewPresenter;
class ITooltipManager;

/// The previews of an expedition's rewards, gold last, with tooltips of their own.
class RewardsGridWidget final : public DizaUIWidget {
public:
    Ref<engine::UIGrid> Grid;

    void Init();
    void ShowRewards(std::vector<Ptr<IRewardPreviewPresenter>> previews);
    void Clear();

    FIELDS_OF(DizaUIWidget, Grid)

private:
    Ptr<ITooltipManager> _tooltipManager;
};

}  // namespace Diza
