#pragma once
#include "engine/scene/Routine.h"
#include "engine/ui/UIScrollView.h"
#include "features/army/stats/RegimentStatsScreenView.h"
#include "features/army/training/TrainingCardSetWidget.h"
#include "features/army/widgets/portraits/RegimentPortraitGridWidget.h"
#include "features/forge/paragon/ConsumableView.h"
#include "features/shop/pages/PageView.h"

namespace Diza {

/// A regiment's statistics beside its sets of training cards, above the row of the player's regiments.
class DrillSergeantScreenView final : public PageView {
public:
    Ref<RegimentStatsScreenView> RegimentStatsView;
    Ref<RegimentPortraitGridWidget> RegimentGrid;
    Ref<ConsumableView> Consumables;
    Ref<engine::SceneObject> UpgradeCardSets;
    Ref<engine::UIScrollView> ScrollView;
    std::vector<Ref<TrainingCardSetWidget>> SetWidgets;

    FIELDS_OF(PageView, RegimentStatsView, RegimentGrid, Consumables, UpgradeCardSets, ScrollView)
};

}  // namespace Diza
