#pragma once
#include "engine/drawing/madeup/figures/Figures.h"
#include "engine/ui/UISprite.h"
#include "features/army/abilities/RegimentAbilitiesScreenView.h"
#include "features/army/barracks/RegimentItemsView.h"
#include "features/army/promotion/PromoteButtonWidget.h"
#include "features/army/stats/RegimentStatsScreenView.h"
#include "features/army/widgets/portraits/RegimentPortraitGridWidget.h"
#include "features/forge/paragon/ConsumableView.h"
#include "features/shop/pages/PageView.h"
#include "ui/Callback.h"

namespace Diza {

/// One regiment with its statistics, abilities and equipment, above the row of the player's regiments.
class BarracksScreenView final : public PageView {
public:
    Ref<RegimentStatsScreenView> RegimentStatsView;
    Ref<RegimentAbilitiesScreenView> AbilitiesView;
    Ref<RegimentItemsView> ItemsView;
    Ref<RegimentPortraitGridWidget> RegimentGrid;
    Ref<::Diza::PromoteButtonWidget> PromoteButtonWidget;
    Ref<ConsumableView> Consumables;
    Ref<engine::UISprite> Figure;
    Callback OnInfoClickedAction;

    void OnInfoClicked() { CallIfSet(OnInfoClickedAction); }

    FIELDS_OF(PageView, RegimentStatsView, AbilitiesView, ItemsView, RegimentGrid, PromoteButtonWidget, Consumables,
              Figure)
    ACTIONS(OnBackClicked, OnInfoClicked)
};

}  // namespace Diza
