#include "features/briefing/brigandisland/levelWidgets.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/sound/AudioClip.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UISprite.h"
#include "services/audio/UIPlaySound.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/world/IPVSEPresenter.h"
#include "ui/table/UIScrollTableView.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

int ListIndexOf(const IPVSELevelPresenter& level) { return std::stoi(level.LevelNumber()) - 1; }

}  // namespace

void BrigandIslandCell::Show(const Ptr<IPVSELevelPresenter>& levelInfo, bool isLock, IslandLevelAction onSelect) {
    if (!levelInfo) return;
    _id = levelInfo->Id();
    _onSelect = [levelInfo, onSelect] { CallIfSet(onSelect, levelInfo); };

    const int count = static_cast<int>(Medals.size());
    const int shown = std::min(levelInfo->IsLocked() ? LOCK_INDEX : std::max(levelInfo->Medal(), 0), count - 1);
    for (int i = 0; i < count; ++i) SetActiveOf(Medals[i], i == shown);
    LevelIndex->SetText(levelInfo->LevelNumber());
    if (PlaySound) PlaySound->audioClip = isLock || levelInfo->IsLocked() ? LockSound : UnLockedSound;
    ShowSelected(false);
    if (!Button) return;
    Button->SetClickable(true);
    Button->clicks.Replace(this, [this] { Select(true); });
}

void BrigandIslandCell::Select(bool selected) {
    ShowSelected(selected);
    if (selected) CallIfSet(_onSelect);
}

void BrigandIslandCell::ShowSelected(bool selected) { SetActiveOf(Selected, selected); }

void BrigandIslandLevelsCellDataSource::Init(Ptr<IPVSEPresenter> presenter, UIScrollTableView& scrollView, bool isLock,
                                             IslandLevelAction onSelect) {
    _pvsePresenter = std::move(presenter);
    _scrollView = scrollView;
    _isLock = isLock;
    _onSelect = std::move(onSelect);
}

void BrigandIslandLevelsCellDataSource::SetSelectedIndex(int index) {
    Mark(std::exchange(_selectedIndex, index), false);
    Mark(index, true);
}

void BrigandIslandLevelsCellDataSource::Mark(int index, bool selected) {
    if (index < 0 || !_scrollView) return;
    if (auto* cell = dynamic_cast<BrigandIslandCell*>(_scrollView->GetCellAtIndex(index))) cell->ShowSelected(selected);
}

int BrigandIslandLevelsCellDataSource::GetNumCells() { return _pvsePresenter ? _pvsePresenter->NumLevels() : 0; }

float BrigandIslandLevelsCellDataSource::GetHeightForCellAtIndex(int) {
    return CellTemplate ? static_cast<float>(CellTemplate->Widget()->Width()) : 1;
}

IUITableViewCell* BrigandIslandLevelsCellDataSource::GetCellAtIndex(UIScrollTableView& scrollView, int index) {
    auto* cell = dynamic_cast<BrigandIslandCell*>(
        scrollView.DequeueCellWithReuseIdentifier(BrigandIslandCell::ClassReuseIdentifier));
    if (!cell) cell = UiUtils::ResourcesManager().GetInstance<BrigandIslandCell>().Get();
    cell->Show(_pvsePresenter->GetLevel(index), _isLock, Guard(this, [this](Ptr<IPVSELevelPresenter> level) {
                   SetSelectedIndex(ListIndexOf(*level));
                   CallIfSet(_onSelect, level);
               }));
    cell->ShowSelected(index == _selectedIndex);
    return cell;
}

void BrigandIslandLevelsWidget::Init(Ptr<IPVSEPresenter> presenter, bool isLock, IslandLevelAction onSelect) {
    CellDataSource->Init(std::move(presenter), *ScrollView, isLock, std::move(onSelect));
    ScrollView->SetCellSourceDelegate(CellDataSource);
    ScrollView->Reload(false);
}

void BrigandIslandLevelsWidget::SelectLevel(const Ptr<IPVSELevelPresenter>& level, bool animated) {
    const int index = level ? ListIndexOf(*level) : -1;
    if (level) ScrollView->ScrollToIndex(index, animated);
    CellDataSource->SetSelectedIndex(index);
}

void BrigandIslandInfoWidget::UpdateWidget(const IPVSELevelPresenter& level) {
    const std::tuple<Ref<engine::UISprite>, Ref<engine::UILabel>, const char*> tiers[] = {
        {Bronze_Medal, Bronze_Text, "BrigandIsland_Open_Bronze_Incompleted"},
        {Silver_Medal, Silver_Text, "BrigandIsland_Open_Silver_Incompleted"},
        {Gold_Medal, Gold_Text, "BrigandIsland_Open_Gold_Incompleted"},
    };
    int tier = 0;
    for (const auto& [medal, label, goal] : tiers) {
        const bool isEarned = level.Medal() >= ++tier;
        if (!label) continue;
        medal->SetAlpha(isEarned ? 1 : 0.5f);
        label->SetColor(isEarned ? CompleteColor : UncompletedColor);
        label->SetText(Localized(isEarned ? COMPLETED_LOCALE : goal));
    }
}

}  // namespace Diza
