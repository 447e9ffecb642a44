#include "features/briefing/missions/MissionService.h"
#include "assets/IResourcesManager.h"
#include "assets/references/AssetReference.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "features/briefing/missions/BossBattleBriefingWidget.h"
#include "features/briefing/missions/MultipleBattlesBriefingWidget.h"
#include "features/briefing/missions/NormalBattleBriefingWidget.h"
#include "features/briefing/missions/PVPBattleBriefingWidget.h"
#include "features/briefing/missions/islandBriefings.h"
#include "features/worldmap/model/WorldMapController.h"
#include "foundation/Pair.h"
#include "foundation/logging/DebugLog.h"
#include "frame/Follow.h"
#include "frame/features/FeatureType.h"
#include "frame/features/IFeatureController.h"
#include "frame/tracking/integrationSignals.h"
#include "meta/presenters/CostPresenter.h"
#include "model/map/IMissionCacheService.h"
#include "model/missions/APlayableMission.h"
#include "model/missions/IInvasionService.h"
#include "model/state/PVSEMetaDataBattle.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/popups/standard/PopupWidget.h"
#include "ui/popups/whilePriceStands.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentCollection.h"
#include "ui/presenters/time/IWaitingTimePresenter.h"
#include "ui/presenters/world/IMissionPresenter.h"
#include "ui/presenters/world/IWorldMap3DActions.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/screenSignals.h"
#include "ui/utils/teardown.h"

namespace Diza {

MissionService::MissionService(WorldMapController& worldMapController, IInvasionService& invasionController,
                               IPopupFactory& popupFactory, IUIExecutor& uiExecutor, IViewPresenter& viewPresenter,
                               IResourcesManager& resourcesManager, IFeatureController& featureController,
                               IMissionCacheService& missionCache, engine::SignalBus& signalBus)
    : _worldMapController(worldMapController),
      _invasionController(invasionController),
      _popupFactory(popupFactory),
      _uiExecutor(uiExecutor),
      _viewPresenter(viewPresenter),
      _resourcesManager(resourcesManager),
      _featureController(featureController),
      _missionCache(missionCache),
      _signalBus(signalBus),
      _replacements(signalBus.Subscribe<InvasionTargetChangedSignal>(this, &MissionService::HandleOnMissionReplaced)) {}

void MissionService::ShowMissionBriefing(const Ptr<IMissionPresenter>& mission) {
    _viewPresenter.WorldMap3DActions().Select3DIndicator(mission->Id());
    CleanUpPreviousIfAny();
    DestroyView(_ownWidget);
    _ownWidget = CreateBriefingFor(*mission);
    InitAndShowMission(*_ownWidget, mission);
    Follow(
        _ownWidget.Get(),
        [self = Ref(this), shireId = mission->Id()] { return !self || self->BattleIn(shireId) == self->_shownBattle; },
        [self = Ref(this), shireId = mission->Id()](bool isThere) {
            if (!isThere) self->ShowBattleOfNow(shireId);
        });
}

std::string MissionService::BattleIn(const std::string& shireId) const {
    const auto mission = _worldMapController.GetMission(shireId);
    return mission ? Format("{0} {1} {2} {3}", {mission->MissionInfo()->MissionId(), mission->ArmyId(),
                                                mission->CurrentProgress(), mission->PvpPlayerId()})
                   : "";
}

/// The battle may have been won on another device.
void MissionService::ShowBattleOfNow(const std::string& shireId) {
    const auto mission = _missionCache.GetMission(shireId);
    mission ? ShowMissionBriefing(mission) : _uiExecutor.CloseState();
}

Ref<NormalBattleBriefingWidget> MissionService::CreateBriefingFor(const IMissionPresenter& mission) {
    switch (mission.MissionType()) {
    case MissionType::Single:
        return _resourcesManager.GetInstance<NormalBattleBriefingWidget>();
    case MissionType::Multiple:
        return _resourcesManager.GetInstance<MultipleBattlesBriefingWidget>();
    case MissionType::Boss:
        return _resourcesManager.GetInstance<BossBattleBriefingWidget>();
    case MissionType::PVP:
        return _resourcesManager.GetInstance<PVPBattleBriefingWidget>();
    default:
        throw GameError(Format("Mission type {0} is not yet implemented", {mission.MissionType()}));
    }
}

void MissionService::HideBriefing() {
    CleanUpPreviousIfAny();
    DestroyView(_briefingWidget);
    _mission = nullptr;
    _viewPresenter.WorldMap3DActions().DeselectCurrent3DIndicator();
}

void MissionService::CleanUpPreviousIfAny() {
    if (_briefingWidget) _briefingWidget->Dispose();
}

void MissionService::InitAndShowMission(NormalBattleBriefingWidget& widget, const Ptr<IMissionPresenter>& mission) {
    _briefingWidget = widget;
    _mission = mission;
    widget.Init();
    widget.OnStartBattleClicked =
        Guard(this, [this](Ptr<IMissionPresenter> shown) { HandleOnStartBattleClicked(shown); });
    widget.OnReplaceTargetClicked =
        Guard(this, [this](Ptr<IMissionPresenter> shown) { HandleOnReplaceTargetClicked(shown); });
    widget.OnCancelClicked = Guard(this, [this] { _uiExecutor.CloseState(); });
    UpdateBriefing(mission);
}

bool MissionService::IsBriefing(const Ptr<IMissionPresenter>& mission) const {
    return _briefingWidget && _mission && mission && _mission->Id() == mission->Id();
}

void MissionService::UpdateBriefing(const Ptr<IMissionPresenter>& mission) {
    if (!IsBriefing(mission)) return;
    _shownBattle = BattleIn(mission->Id());
    _briefingWidget->Show(mission, _featureController.IsFeatureUnlocked(FeatureType::DifficultyIndicators));
}

void MissionService::EnableReroll(bool enable) {
    if (_briefingWidget) _briefingWidget->EnableRerollFunctionality(enable);
}

void MissionService::HandleOnStartBattleClicked(const Ptr<IMissionPresenter>& mission) {
    const auto regiments = _viewPresenter.GetRegimentCollection();
    const int required = std::min(mission->MinUnitsToBringByPlayer(), regiments->NumTotalRegiments());
    if (regiments->NumAvailableRegiments() < required) {
        _popupFactory.ShowNotEnoughRegimentsPopup(regiments->Recovery()->InstantFinishCost(), required,
                                                  Guard(this, [this] { _uiExecutor.OpenBarracks(0); }), [] {});
        return;
    }
    const std::string id = mission->Id();
    _worldMapController.StartMission(id);
    _signalBus.Fire(StartMissionNotificationSignal{id});
}

void MissionService::HandleOnReplaceTargetClicked(const Ptr<IMissionPresenter>& mission) {
    // Replacing becomes free after a while, also while one of these questions is open.
    const Ptr<ICostPresenter> cost = mission->ReplacementCost();
    const auto price =
        Make<CostPresenter>(cost->Type(), [mission] { return RoundToInt(mission->ReplacementCost()->Amount()); });
    const Ptr<ICostPresenter> diamonds = cost->Type() == "hardCurrency" ? price : nullptr;
    if (!_viewPresenter.CanAfford(cost, true)) {
        const auto missing = [&presenter = _viewPresenter, price] {
            return presenter.CanAfford(price, false)
                       ? 0
                       : RoundToInt(presenter.GetHCNecessaryForSubstitution(price)->Amount());
        };
        return _popupFactory.ShowNotEnoughDiamondsPopup(
            diamonds ? diamonds : Make<CostPresenter>("hardCurrency", missing), "new_pvp_target");
    }

    EnableReroll(false);
    const Callback enable = Guard(this, [this] { EnableReroll(true); });
    const Callback replace = Guard(this, [this, mission] {
        EnableReroll(false);
        _invasionController.ReplaceMissionTarget(mission);
    });
    const auto pay = [this, price, replace] {
        if (_viewPresenter.CanAfford(price, false)) return replace();
        EnableReroll(true);  // the money changer may be sent away by the back key
        _popupFactory.ShowSubstituteResourcePopup(price, replace, {});
    };
    const auto question = _resourcesManager.GetInstance<ReplaceTargetPopupWidget>();
    question->Show(Localized("WorldMap_BattleBriefing_ReplacementConfirmationTitle"),
                   Localized("WorldMap_BattleBriefing_ReplacementConfirmationDescription"), "", enable,
                   Localized("WorldMap_BattleBriefing_ReplacementConfirmationConfirmButton"), Guard(this, pay),
                   diamonds);
    if (diamonds) question->KeepWhile(WhilePriceStands(diamonds, _viewPresenter));
    question->KeepWhile([self = Ref(this), id = mission->Id(), battle = BattleIn(mission->Id())] {
        return self && self->BattleIn(id) == battle;
    });
}

void MissionService::HandleOnMissionReplaced(const InvasionTargetChangedSignal& signal) {
    if (!IsBriefing(signal.MissionPresenter)) return;
    UpdateBriefing(signal.MissionPresenter);
    EnableReroll(true);
}

Ref<NormalBattleBriefingWidget> MissionService::CreateMissionOrPreviewWidget(const AssaultButtonData& data,
                                                                             bool isBoss) {
    const LoadingConstantsSettings& templates = UiUtils::Templates();
    PrefabAssetReference source;
    if (data.Level)
        source = isBoss ? templates.BRIGAND_ISLAND_ASSAULT_BATTLE_MISSION_BOSS_PREVIEW
                        : templates.BRIGAND_ISLAND_ASSAULT_BATTLE_MISSION_PREVIEW;
    else if (data.Mission)
        source = isBoss ? templates.BRIGAND_ISLAND_ASSAULT_BATTLE_MISSION_BOSS
                        : templates.BRIGAND_ISLAND_ASSAULT_BATTLE_MISSION;

    Ref<NormalBattleBriefingWidget> widget;
    if (source) widget = _resourcesManager.CreateInstanceFromPath<NormalBattleBriefingWidget>(source);
    if (!widget) DebugLog::Error("No preview/mission loaded for mission {0}", data.Index);
    return widget;
}

void MissionService::ShowMissionBriefingToolip(BattleMissionTooltipWidget& widget,
                                               const Ptr<IMissionPresenter>& mission, int battleIndex) {
    CleanUpPreviousIfAny();
    widget.SetBattleIndex(battleIndex);
    InitAndShowMission(widget, mission);
}

void MissionService::ShowMissionBriefingPreview(BattleMissionPreviewWidget& widget, Ptr<PVSEMetaDataBattle> preview,
                                                int battleIndex) {
    _briefingWidget = widget;
    widget.ShowPreview(std::move(preview), battleIndex);
}

}  // namespace Diza
