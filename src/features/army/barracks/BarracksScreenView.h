#pragma once
#include "engine/animation/Tween.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "features/army/abilities/RegimentAbilitiesScreenView.h"
#include "features/army/barracks/BarracksFactionView.h"
#include "features/army/equipment/RegimentItemsView.h"
#include "features/army/figure/IRegiment3dHolder.h"
#include "features/army/figure/Regiment3dWidget.h"
#include "features/army/promotion/PromoteButtonWidget.h"
#include "features/army/stats/RegimentStatsScreenView.h"
#include "features/forge/paragon/ConsumableView.h"
#include "frame/Callback.h"
#include "ui/cards/displayOptions.h"
#include "ui/cards/portraits/RegimentPortraitGridWidget.h"
#include "ui/pages/PageView.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

class IRegimentPresenter;

/// The view of the barracks: one regiment with its 3D model, statistics, abilities and equipment, above the row of the
/// player's regiments.
class BarracksScreenView final : public PageView, public IRegiment3dHolder {
public:
    Ref<engine::SceneObject> RegimentStatsPosition, UnitStats;
    Ref<RegimentStatsScreenView> RegimentStatsView;  // if null, the screen creates one at RegimentStatsPosition
    Ref<RegimentAbilitiesScreenView> AbilitiesView;
    Ref<BarracksFactionView> FactionView;
    Ref<RegimentItemsView> ItemsView;
    Ref<RegimentPortraitGridWidget> RegimentGrid;
    Ref<engine::Tween> BuildUpTween, BuildDownTween;
    Ref<::Diza::PromoteButtonWidget> PromoteButtonWidget;
    Ref<engine::SceneObject> Whereabouts;  // of a regiment on an expedition
    Ref<engine::UILabel> WhereaboutsLabel;

    Callback OnInfoClickedAction, OnPromoteRegiment, OnOpenConsumablePopup;

    ConsumableView& Consumables() const { return *_consumableView; }
    /// Sets the widget that is turned by drags over the model.
    void SetRegiment3dWidget(Ref<Regiment3dWidget> widget) { _dragArea->Widget = std::move(widget); }

    void ShowRegimentsInGrid(const RegimentPresenters& regiments) { RegimentGrid->Show(regiments, _regimentOptions); }
    void TeleportToRegiment(const Ptr<IRegimentPresenter>& regiment) {
        RegimentGrid->TeleportScrollViewTo(regiment, true);
    }
    void ShowUnitStats() { UnitStats->SetActive(true); }
    void HideUnitStats() { UnitStats->SetActive(false); }

    const engine::Transform& Regiment3dLocator() const override;
    float CameraDistanceToModel() const override { return _cameraDistanceToModel; }

    void OnInfoClicked() { CallIfSet(OnInfoClickedAction); }
    void OnPromoteRegimentClick() { CallIfSet(OnPromoteRegiment); }
    void OnOpenPotionPopupClick() { CallIfSet(OnOpenConsumablePopup); }

    FIELDS_OF(PageView, RegimentStatsPosition, UnitStats, RegimentStatsView, AbilitiesView, FactionView, ItemsView,
              RegimentGrid, BuildUpTween, BuildDownTween, PromoteButtonWidget, Whereabouts, WhereaboutsLabel,
              _regiment3dLocator, _dragArea, _consumableView, _cameraDistanceToModel)
    ACTIONS(OnBackClicked, OnInfoClicked, OnPromoteRegimentClick)

private:
    void OnShow() override;
    void OnHide() override;

    Ref<engine::SceneObject> _regiment3dLocator;
    Ref<Regiment3dDragArea> _dragArea;
    Ref<ConsumableView> _consumableView;
    float _cameraDistanceToModel = 5;
    RegimentDisplayOptions _regimentOptions{
        .ImprovementType = RegimentImprovementType::Item | RegimentImprovementType::Promotion, .HideQuest = true};
};

}  // namespace Diza
