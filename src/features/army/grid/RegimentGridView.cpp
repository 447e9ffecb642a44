#include "features/army/grid/RegimentGridView.h"
#include "assets/settings/RegimentGridSettings.h"
#include "frame/Follow.h"
#include "meta/presenters/ICostPresenter.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/regiments/IRegimentCollection.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/time/IWaitingTimePresenter.h"
#include "ui/presenters/time/priceOfWaiting.h"
#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

constexpr RegimentDisplayOptions BarracksPortraits{
    .ShowShardProgress = true, .ImprovementType = RegimentImprovementType::Item | RegimentImprovementType::Promotion};
constexpr RegimentDisplayOptions DrillSergeantPortraits{
    .ProgressBar = true, .ShowShardProgress = true, .ImprovementType = RegimentImprovementType::Upgrade};

}  // namespace

void RegimentGridView::SetSettings(const RegimentGridSettings& settings, IResourcesManager& resourcesManager) {
    _portraitTemplate = settings.REGIMENT_GRID_PORTRAIT_WIDGET;
    _resourcesManager = resourcesManager;
}

void RegimentGridView::OnStart() {
    _scrollView->dragStarted.Add(this, &RegimentGridView::HideTooltip);
    _recoverAll->Button->clicks.Replace(this, [this] { OnRecoverAllClick.Raise(); });
}

void RegimentGridView::OnDataContextUpdate(const Ptr<RegimentGridViewData>& data) {
    data->GridType.Bind(this, &RegimentGridView::OnGridTypeChanged, true);
    const auto price = [army = data->RecoveryRegiments] { return army ? PriceOfWaiting(army->Recovery()) : 0; };
    _priceOfRecovery = Follow(this, price, &RegimentGridView::UpdateRecoverAllButton);
    _titleLabel->SetText(Localized(data->TitleLocalizationKey));
}

void RegimentGridView::OnGridTypeChanged(const RegimentGridType& newType, const RegimentGridType&) {
    const bool isBarracks = newType == RegimentGridType::Barracks;
    UpdateGrid(isBarracks ? BarracksPortraits : DrillSergeantPortraits);
    SetActiveOf(_barracksBorder, isBarracks);
    SetActiveOf(_barracksBackground, isBarracks);
    SetActiveOf(_drillSergeantBorder, !isBarracks);
    SetActiveOf(_drillSergeantBackground, !isBarracks);
}

void RegimentGridView::UpdateGrid(RegimentDisplayOptions options) {
    const RegimentPresenters& regiments = DataContext()->Regiments;
    for (size_t i = 0; i < regiments.size(); ++i) {
        if (i < _portraitWidgets.size())
            _portraitWidgets[i]->Reload(regiments[i], options);
        else
            CreatePortraitWidget()->Show(regiments[i], options, _tooltipManager);
    }
    _grid->Reposition();
}

Ref<RegimentGridPortraitWidget> RegimentGridView::CreatePortraitWidget() {
    const auto widget =
        _resourcesManager->CreateInstanceFromPath<RegimentGridPortraitWidget>(_portraitTemplate, _content, Vec3());
    widget->Init([this](Ptr<IRegimentPresenter> regiment) { OnRegimntClick.Raise(regiment); });
    return _portraitWidgets.emplace_back(widget);
}

void RegimentGridView::UpdateRecoverAllButton() {
    const Ptr<IRegimentCollection>& army = DataContext()->RecoveryRegiments;
    const auto recovery = army ? army->Recovery() : nullptr;
    const Ptr<ICostPresenter> cost = recovery ? recovery->InstantFinishCost() : nullptr;
    if (!cost || cost->CostsZero()) return _recoverAll->Hide();
    _recoverAll->Enable();
    _recoverAll->SetCostPresenter(cost, false);
    _recoverAll->Label->SetText(Localized("Barracks_RecoverAll"));
}

void RegimentGridView::HideTooltip() { _tooltipManager->HideCurrentTooltip(); }

}  // namespace Diza
