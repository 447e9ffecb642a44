#include "features/briefing/brigandisland/BrigandIslandAssaultScreen.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIRect.h"
#include "features/briefing/brigandisland/battleWidgets.h"
#include "features/briefing/brigandisland/levelWidgets.h"
#include "features/briefing/missions/NormalBattleBriefingWidget.h"
#include "features/briefing/missions/islandBriefings.h"
#include "features/worldmap/model/WorldMapController.h"
#include "foundation/logging/DebugLog.h"
#include "model/map/IMissionCacheService.h"
#include "model/state/ParsedTransientState.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/world/IPVSEPresenter.h"
#include "ui/screens/State.h"
#include "ui/screens/UIStateHandlerFactory.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/teardown.h"
#include "ui/widgets/time/TimerWidget.h"

namespace Diza {

void BrigandIslandAssaultScreenView::LoadBattleAndPreviews(MissionService& missionService,
                                                           Ptr<IPVSEPresenter> presenter,
                                                           const Ptr<IPVSELevelPresenter>& level,
                                                           const std::vector<AssaultButtonData>& battles) {
    SetInfoState(false);
    DestroyChildren(*PreviewAnchor);
    _currentWidgets.clear();
    for (const ButtonConfiguration& buttons : BattlesConfig) {
        const bool fits = buttons.Battles.size() == battles.size();
        buttons.Root->SetActive(fits);
        if (fits) _currentWidgets = buttons.Battles;
    }
    for (size_t i = 0; i < _currentWidgets.size(); ++i) {
        const auto briefing = _currentWidgets[i]->CurrentWidget =
            missionService.CreateMissionOrPreviewWidget(battles[i], i + 1 == battles.size());
        if (!briefing) continue;
        briefing->Object().SetParent(PreviewAnchor.Get(), engine::Keep::Local);
        briefing->Hide();
        briefing.As<IMissionWidgetTooltip>()->MoveTooltip(_currentWidgets[i]->Position());
    }
    if (Medal) Medal->Show(level, false, {});
    if (Timer) Timer->StartTimer([presenter] { return presenter->StateTimer(); }, false);
    SetTextOf(TimeRemaining, Localized("BrigandIsland_Assault_TimeRemaining"));
}

void BrigandIslandAssaultScreenView::SetInfoState(bool on) {
    _infoState = on;
    SetActiveOf(InfoWidget, on);
    ButtonOverlayBattles->SetActive(on);
    BattlesPanel->SetActive(!on);
    ButtonOverlayInfo->SetActive(!on);
    if (on) _popups->SetCurrentPopup(this);
}

void BrigandIslandAssaultScreenView::Hide() {
    Close();
    BrigandIslandSubScreenView::Hide();
}

PrefabAssetReference BrigandIslandAssaultScreen::ResolveAssetPath() const {
    return UiUtils::Templates().BRIGAND_ISLAND_ASSAULT_SUB_PANEL;
}

void BrigandIslandAssaultScreen::InjectViewDelegates() {
    if (View().BattleButton) View().BattleButton->clicks.Add(this, &BrigandIslandAssaultScreen::StartBattle);
}

void BrigandIslandAssaultScreen::OnEntry() {
    BrigandIslandSubScreen::OnEntry();
    const auto level = _island->GetLevel(_island->CurrentLevelId());
    if (!level || !level->LevelPreviewData())
        return DebugLog::Error("The assault is on the unknown level '{0}'", _island->CurrentLevelId());
    ListBattles(*level);
    View().LoadBattleAndPreviews(_missionService, _island, level, _assaultButtonDatas);
    View().InfoWidget->UpdateWidget(*level);

    const int won = _island->WonBattles();
    const auto& buttons = View().CurrentWidgets();
    for (int i = 0; i < std::ssize(buttons); ++i) {
        buttons[i]->SetupWidget(i > won, i < won);
        buttons[i]->Button->clicks.Replace(this, [this, i] { OnSelectWidget(i); });
    }
    _currentSelection = -1;
    if (won < std::ssize(buttons)) OnSelectWidget(won);
}

void BrigandIslandAssaultScreen::ListBattles(const IPVSELevelPresenter& level) {
    _assaultButtonDatas.clear();
    for (const auto& battle : level.LevelPreviewData()->battles) {
        const int index = static_cast<int>(_assaultButtonDatas.size());
        if (index != _island->WonBattles())
            _assaultButtonDatas.push_back({index, battle, nullptr});
        else
            _assaultButtonDatas.push_back({index, nullptr, _missionCache.GetMission(_island->ShireId())});
    }
}

void BrigandIslandAssaultScreen::OnSelectWidget(int index) {
    const auto& buttons = View().CurrentWidgets();
    const Ref<NormalBattleBriefingWidget> briefing = buttons.at(index)->CurrentWidget;
    if (index == _currentSelection || !briefing) return;
    _currentSelection = index;
    for (int i = 0; i < std::ssize(buttons); ++i) buttons[i]->Select(i == index);

    const AssaultButtonData& battle = _assaultButtonDatas.at(index);
    if (const auto preview = briefing.As<BattleMissionPreviewWidget>()) {
        preview->SetAnchorUpdateStrategy(engine::AnchorUpdate::EachFrame);
        _missionService.ShowMissionBriefingPreview(*preview, battle.Level, index);
        preview->ShowUnLockLabel(index < _island->WonBattles(), index);
    } else if (const auto next = briefing.As<BattleMissionTooltipWidget>()) {
        _missionService.ShowMissionBriefingToolip(*next, battle.Mission, index);
    }
}

void BrigandIslandAssaultScreen::StartBattle() { _map.StartMission(_island->ShireId()); }

void BrigandIslandAssaultScreen::OnStateChangeTimeout() {
    DebugLog::Info("AssaultScreen.OnStateChangeTimeout");
    if (_island->AccessState() != PVSEAccessState::Open) return;
    DebugLog::Info("AssaultScreen.OnStateChangeTimeout. Switching to Open State");
    _executor.OpenBrigandIslandState(State::BrigandIslandOpen);
}

}  // namespace Diza
