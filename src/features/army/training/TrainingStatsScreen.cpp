#include "features/army/training/TrainingStatsScreen.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "features/army/stats/RegimentStatsScreenView.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

RegimentStatsScreen CreateStatsScreen(const Ref<engine::SceneObject>& parent) {
    const auto view = UiUtils::ResourcesManager().GetInstance<RegimentStatsScreenView>(parent, Vec3());
    view->Initialize();
    return {view->StatsHeader, view->StatsList};
}

}  // namespace

TrainingStatsScreen::TrainingStatsScreen(Ref<TrainingStatsScreenView> view)
    : _view(view), _statsScreen(CreateStatsScreen(view->RegimentStatsPosition)) {
    _statsScreen.SetShowRecoveringStacksize(false);
    _view->Hide();
}

void TrainingStatsScreen::ShowFor(const Ptr<IRegimentPresenter>& regiment, const Ptr<IUpgradePresenter>&) {
    if (!regiment) return;
    _statsScreen.LoadRegiment(regiment);
    _statsScreen.SetStats(regiment->Stats());
}

void TrainingStatsScreen::Hide() { SetActiveOf(_view, false); }
void TrainingStatsScreen::Show() { SetActiveOf(_view, true); }

void TrainingStatsScreen::FlashStats(const std::vector<StatType>& types) {
    for (const StatType type : types)
        if (const Ref<ARegimentStatWidget> row = StatWidgets().Get(type)) row->ShowFlash();
}

}  // namespace Diza
