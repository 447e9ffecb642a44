#include "features/army/training/TrainingUnitScreen.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "ui/presenters/stats/StatsPresenter.h"

namespace Diza {

TrainingUnitScreen::TrainingUnitScreen(Ref<TrainingUnitScreenView> view)
    : _view(view),
      _subScreen(Make<TrainingStatsScreen>(
          UiUtils::ResourcesManager().GetInstance<TrainingStatsScreenView>(view->UnitSpecificCardInfo, Vec3()))) {}

void TrainingUnitScreen::LoadRegiments(RegimentPresenters regiments) {
    ClearView();
    _view->RegimentGrid->Show(std::move(regiments), TrainingUnitScreenView::Options);
    if (_regiment) _view->RegimentGrid->SelectWidgetOf(_regiment);
}

void TrainingUnitScreen::SelectRegiment(Ptr<IRegimentPresenter> regiment) {
    const bool isAnother = !_regiment || _regiment->Id() != regiment->Id();
    StopListening();
    _regiment = std::move(regiment);
    _regiment->ListenUpgrade(*this);
    _view->UnitSelectedState->SetActive(true);
    _view->RegimentGrid->SelectWidgetOf(_regiment);
    if (isAnother) TeleportScrollViewTo(_regiment, false);
    ShowStats();
}

void TrainingUnitScreen::StopListening() {
    if (const auto regiment = std::exchange(_regiment, nullptr)) regiment->UnlistenUpgrade(*this);
}

void TrainingUnitScreen::UnselectRegiment() {
    StopListening();
    _view->UnitSelectedState->SetActive(false);
    _view->RegimentGrid->UnselectWidgets();
}

void TrainingUnitScreen::SelectUpgrade(Ptr<IUpgradePresenter> card) {
    _upgrade = std::move(card);
    ShowStats();
}

void TrainingUnitScreen::UnselectUpgrade() {
    _upgrade = nullptr;
    _regiment ? SelectRegiment(_regiment) : ShowStats();
}

// The sub-screen stays active while it is updated, so that a flash isn't interrupted.
void TrainingUnitScreen::ShowStats() {
    if (!_regiment) return _subScreen->Hide();
    _subScreen->Show();
    _subScreen->ShowFor(_regiment, _upgrade);
}

void TrainingUnitScreen::Close() {
    UnselectRegiment();
    UnselectUpgrade();
}

void TrainingUnitScreen::FlashChangedStats(const IStatsPresenter& before, const IStatsPresenter& after) {
    const auto comparison = Make<ComparedStatsPresenter>(before, after);
    std::vector<StatType> changed;
    for (const auto& stat : comparison->Stats().Values())
        if (stat->Comparision() != ComparisionType::Neutral) changed.push_back(stat->Type());
    _subScreen->FlashStats(changed);
}

}  // namespace Diza
