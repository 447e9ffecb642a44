#pragma once
#include "assets/IResourcesManager.h"
#include "assets/references/AssetReference.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIScrollView.h"
#include "features/army/grid/RegimentGridPortraitWidget.h"
#include "features/army/grid/RegimentGridViewData.h"
#include "ui/cards/displayOptions.h"
#include "ui/kit/BaseView.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace Diza {

class IAutoFitTooltipManager;
class IRegimentPresenter;
class RegimentGridSettings;

/// The army camp: every regiment of the game, and the button that heals them all.
class RegimentGridView final : public BaseViewOf<Ptr<RegimentGridViewData>> {
public:
    Event<Ptr<IRegimentPresenter>> OnRegimntClick;
    Event<> OnRecoverAllClick, OnBackClick;

    void SetSettings(const RegimentGridSettings& settings, IResourcesManager& resourcesManager);
    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }

    void OnBackClicked() { OnBackClick.Raise(); }

    FIELDS_OF(BaseView, _barracksBorder, _drillSergeantBorder, _barracksBackground, _drillSergeantBackground, _grid,
              _scrollView, _content, _recoverAll, _titleLabel)
    ACTIONS(OnBackClicked)

private:
    void OnStart() override;
    void OnDataContextUpdate(const Ptr<RegimentGridViewData>& data) override;
    void OnGridTypeChanged(const RegimentGridType& newType, const RegimentGridType& oldType);
    void UpdateGrid(RegimentDisplayOptions options);
    Ref<RegimentGridPortraitWidget> CreatePortraitWidget();
    /// The button is hidden while there is nothing to pay.
    void UpdateRecoverAllButton();
    void HideTooltip();

    engine::Service<IAutoFitTooltipManager> _tooltipManager{this};
    Ref<engine::SceneObject> _barracksBorder, _drillSergeantBorder, _barracksBackground, _drillSergeantBackground;
    Ref<engine::UIGrid> _grid;
    Ref<engine::UIScrollView> _scrollView;
    Ref<engine::SceneObject> _content;
    Ref<ButtonWithCostWidget> _recoverAll;
    Ref<engine::UILabel> _titleLabel;

    PrefabAssetReference _portraitTemplate;
    Ref<IResourcesManager> _resourcesManager;
    Subscription _priceOfRecovery;
    std::vector<Ref<RegimentGridPortraitWidget>> _portraitWidgets;
};

}  // namespace Diza
