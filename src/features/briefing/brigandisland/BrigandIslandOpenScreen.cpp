#include "features/briefing/brigandisland/BrigandIslandOpenScreen.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/animation/Tween.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UISprite.h"
#include "features/briefing/brigandisland/PVSEController.h"
#include "features/briefing/brigandisland/battleWidgets.h"
#include "features/briefing/brigandisland/levelWidgets.h"
#include "foundation/logging/DebugLog.h"
#include "frame/Callback.h"
#include "frame/tracking/TrackingCallPresenter.h"
#include "frame/tracking/trackingRecords.h"
#include "meta/presenters/ICostPresenter.h"
#include "meta/purchases/IPurchaseService.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/world/IPVSEPresenter.h"
#include "ui/screens/State.h"
#include "ui/screens/UIStateHandlerFactory.h"
#include "ui/table/UIScrollTableView.h"
#include "ui/tooltips/TooltipPool.h"
#include "ui/utils/optionalParts.h"
#include "ui/views/ScreenServices.h"
#include "ui/widgets/network/NetworkOperationUIButton.h"
#include "ui/widgets/time/TimerWidget.h"

namespace Diza {

void BrigandIslandOpenScreenView::SetOpen() {
    OpenPanel->SetActive(true);
    ClosePanel->SetActive(false);
}

void BrigandIslandOpenScreenView::SetClose(Ptr<IPVSEPresenter> presenter) {
    OpenPanel->SetActive(false);
    ClosePanel->SetActive(true);
    Timer->StartTimer([presenter] { return presenter->StateTimer(); }, false);
}

void BrigandIslandOpenScreenView::UpdateLevelView(const IPVSELevelPresenter& level) {
    const std::string title = Localized(LEVEL_LOCALE, level.LevelNumber());
    SetTextOf(LevelId, title.empty() ? "Level _" : title);
    SetTextOf(MountPrice, Format("{0}", {level.EntryFee()->Amount()}));
    SetSpriteOf(MountCurrency, level.EntryFee()->IconName());
    SetTextOf(Duration, Localized("BrigandIsland_Assault_Duration") + " " + level.BattleDuraiton());
    InfoWidget->UpdateWidget(level);
    for (const auto& tween : OnSelectTweens) {
        tween->ResetToBeginning();
        tween->PlayForward();
    }
    DebugLog::Info("Selected level {0}", level.Id());
}

void BrigandIslandOpenScreenView::Hide() {
    BrigandIslandSubScreenView::Hide();
    MountButton->UnlistenNetworkStatus();
}

PrefabAssetReference BrigandIslandOpenScreen::ResolveAssetPath() const {
    return UiUtils::Templates().BRIGAND_ISLAND_OPEN_SUB_PANEL;
}

void BrigandIslandOpenScreen::InjectViewDelegates() {
    View().MountButton->clicks.Add(this, &BrigandIslandOpenScreen::Mount);
    View().InfoButton->clicks.Add(this, [this] { ToggleInfo(IsShown() ? _previousMode : PreviewMode::info); });
    View().BeBackButton->clicks.Add(this, [this] { _executor.OpenWorldMap(); });
    UIScrollTableView& list = *View().PreviewWidget->ScrollView;
    for (Event<>* movement : {&list.dragStarted, &list.dragFinished, &list.momentumMoved})
        movement->Add(this, &BrigandIslandOpenScreen::CleanTooltips);
}

void BrigandIslandOpenScreen::OnEntry() {
    BrigandIslandSubScreen::OnEntry();
    if (_view) UpdateState(true);
}

void BrigandIslandOpenScreen::OnExit(bool isReentry) {
    if (IsShown()) Close();  // otherwise the medal panel would still count as an open popup
    BrigandIslandSubScreen::OnExit(isReentry);
}

void BrigandIslandOpenScreen::OnStateChangeTimeout() {
    DebugLog::Info("BrigandOpenScreen.OnStateChangeTimeout");
    if (_island->AccessState() != PVSEAccessState::Open) return;
    DebugLog::Info("BrigandOpenScreen.OnStateChangeTimeout. UpdateState");
    UpdateState(false);
}

void BrigandIslandOpenScreen::UpdateState(bool init) {
    const bool isOpen = _island->IsBrigandIslandOpen();
    if (isOpen) {
        View().SetOpen();
        ToggleInfo(PreviewMode::preview);
    } else {
        View().SetClose(_island);
    }
    BrigandIslandLevelsWidget& levels = *View().LevelsWidget;
    levels.Object().SetActive(true);
    if (init)
        levels.Init(_island, !isOpen, Guard(this, [this](Ptr<IPVSELevelPresenter> level) { OnSelectLevel(level); }));

    if (!isOpen) return levels.SelectLevel(nullptr, false);
    if (init || !_selectedLevel || _selectedLevel->IsLocked()) return SelectLastUnlockedLevel();
    OnSelectLevel(_selectedLevel);
    levels.SelectLevel(_selectedLevel, true);
}

void BrigandIslandOpenScreen::SelectLastUnlockedLevel() {
    const auto level = _island->GetLastUnlockedLevel();
    if (!level) return DebugLog::Error("Could not find last unlocked level!");
    OnSelectLevel(level);
    View().LevelsWidget->SelectLevel(level, true);
}

void BrigandIslandOpenScreen::OnSelectLevel(const Ptr<IPVSELevelPresenter>& level) {
    DebugLog::Info("Selected level is '{0}'", level->Id());
    if (!_island->IsBrigandIslandOpen()) return View().LevelsWidget->SelectLevel(nullptr, false);

    const PreviewMode mode = level->IsGold()     ? PreviewMode::gold
                             : level->IsLocked() ? PreviewMode::locked
                                                 : PreviewMode::preview;
    if (mode != _mode) ToggleInfo(mode);
    if (level->IsGold()) return;
    _selectedLevel = level;
    View().UpdateLevelView(*level);
    View().PreviewWidget->Init(level);
}

void BrigandIslandOpenScreen::ToggleInfo(PreviewMode mode) {
    if (!_view) return;
    _previousMode = std::exchange(_mode, mode);
    if (IsShown()) _popupFactory.SetCurrentPopup(this);

    BrigandIslandOpenScreenView& view = View();
    view.InfoButton->SetNormalSprite(IsShown() ? "button_info_active" : "button_info");
    view.InfoPanel->SetActive(mode == PreviewMode::info);
    view.GoldPanel->SetActive(mode == PreviewMode::gold);
    view.LockedPanel->SetActive(mode == PreviewMode::locked);
    view.PreviewPanel->SetActive(mode == PreviewMode::preview);
    const bool canMount = mode == PreviewMode::preview || mode == PreviewMode::info;
    SetActiveOf(view.MountButton, canMount);
    SetActiveOf(view.InfoButton, canMount);
}

void BrigandIslandOpenScreen::Mount() {
    if (!_selectedLevel) return;
    _purchases.PurchaseWithCost(_selectedLevel->EntryFee(),
                                Guard(this, [this, level = _selectedLevel] { MountLevel(level); }), [] {});
}

void BrigandIslandOpenScreen::MountLevel(const Ptr<IPVSELevelPresenter>& level) {
    _islands.MountAssault(*level, Guard(this, [this, level] {
        // Another device may have spent the entry fee, or beaten the brigands' captain.
        if (_island->AccessState() != PVSEAccessState::Assault) return;
        if (IsOnScreen(_view)) _executor.OpenBrigandIslandState(State::BrigandIslandAssault);
        _island->OnMountAssault.Raise();
        TrackPurchaseMount(*level);
    }));
}

void BrigandIslandOpenScreen::TrackPurchaseMount(const IPVSELevelPresenter& level) const {
    const auto tracking = _viewPresenter.Tracking().createPurchaseCall();
    tracking->Item = TrackPurchaseData::MOUNT_BRIGAND_ISLAND;
    tracking->Card = level.Id();
    tracking->SetCostParameters(level.EntryFee());
    tracking->send();
}

void BrigandIslandOpenScreen::CleanTooltips() { _screens.TooltipPool()->HideCurrentTooltip(); }

}  // namespace Diza
