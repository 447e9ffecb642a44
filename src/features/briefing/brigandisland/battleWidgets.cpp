#include "features/briefing/brigandisland/battleWidgets.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIRect.h"
#include "engine/ui/UIScrollView.h"
#include "features/briefing/missions/MissionService.h"
#include "features/briefing/missions/NormalBattleBriefingWidget.h"
#include "features/briefing/missions/islandBriefings.h"
#include "foundation/logging/DebugLog.h"
#include "model/state/PVSEMetaDataBattle.h"
#include "model/state/ParsedTransientState.h"
#include "ui/presenters/world/IPVSEPresenter.h"
#include "ui/table/UIScrollTableView.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void BrigandIslandPreviewCell::Show(Ptr<PVSEMetaDataBattle> battle, int index) {
    MissionWidget->SetAnchorUpdateStrategy(engine::AnchorUpdate::OnEnabled);
    _missions->ShowMissionBriefingPreview(*MissionWidget, std::move(battle), index);
}

int BrigandIslandPreviewCellDataSource::GetNumCells() {
    const auto preview = _level ? _level->LevelPreviewData() : nullptr;
    return preview ? static_cast<int>(preview->battles.size()) : 0;
}

float BrigandIslandPreviewCellDataSource::GetHeightForCellAtIndex(int) {
    constexpr int gap = 10;
    return CellTemplate ? static_cast<float>(CellTemplate->Widget()->Width() + gap) : 1;
}

IUITableViewCell* BrigandIslandPreviewCellDataSource::GetCellAtIndex(UIScrollTableView& scrollView, int index) {
    using Cell = BrigandIslandPreviewCell;
    const bool isBoss = index == GetNumCells() - 1;
    Ref<Cell> cell = dynamic_cast<Cell*>(scrollView.DequeueCellWithReuseIdentifier(
        isBoss ? Cell::BossClassReuseIdentifier : Cell::ClassReuseIdentifier));
    IResourcesManager& resources = UiUtils::ResourcesManager();
    if (!cell)
        cell = isBoss
                   ? resources.CreateInstanceFromPath<Cell>(UiUtils::Templates().BRIGAND_ISLAND_OPEN_PREVIEW_BOSS_CELL)
                   : resources.GetInstance<Cell>();

    if (const auto battle = _level->LevelPreviewData()->battles.at(index))
        cell->Show(battle, index);
    else
        DebugLog::Error("No mission for index '{0}'", index);
    return cell.Get();
}

void BrigandIslandPreviewWidget::Init(Ptr<IPVSELevelPresenter> level) {
    CellDataSource->Init(std::move(level));
    ScrollView->SetCellSourceDelegate(CellDataSource);
    ScrollView->Reload(false);
    if (engine::UICenterOnChild* center = ScrollView->CenterOnChild()) center->Recenter();
}

void BrigandIslandAssaultButtonStateWidget::SetupWidget(bool isLock, bool isCompleted) {
    SetActiveOf(Lock, isLock);
    SetActiveOf(NotCompleted, !isCompleted);
    SetActiveOf(Completed, isCompleted);
}

void BrigandIslandAssaultButtonStateWidget::Select(bool selected) {
    SetActiveOf(Selected, selected);
    SetActiveOf(CurrentWidget, selected);
}

}  // namespace Diza
