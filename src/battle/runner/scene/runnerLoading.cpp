// BattleRunnerView: from the empty scene to the battle's first turn.
#include "assets/settings/MasterAssetSettings.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/IBattleFactory.h"
#include "battle/runner/IBattleReinforcement.h"
#include "battle/runner/context/BattleInstaller.h"
#include "battle/runner/context/IMetaGameBattleContext.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/runner/start/startRequests.h"
#include "battle/ui/board/Battle3DUI.h"
#include "battle/ui/board/PlayerView.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/hud/CrushingVictoryWidget.h"
#include "battle/ui/hud/IContextBattleHud.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/ui/results/IBattleEndBehaviour.h"
#include "battle/ui/states/BattleUIStateMachine.h"
#include "battle/ui/states/UIExecutor.h"
#include "battle/view/BattleAttacks.h"
#include "battle/view/BattleEventVisualizer.h"
#include "battle/view/RegimentXpCalculatorHelper.h"
#include "battle/view/board/BattleRunnerPrototypes.h"
#include "battle/view/scenery/BattlefieldScenery.h"
#include "battle/view/steps/EndBattleVisualStep.h"
#include "engine/drawing/Graphics.h"
#include "frame/Follow.h"
#include "frame/features/IFeatureController.h"
#include "frame/tracking/OnrampFunnel.h"
#include "frame/tutorial/ITutorialService.h"
#include "model/GameModel.h"
#include "model/missions/FactionMission.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "rules/definitions/IMetaGameUnitContext.h"
#include "rules/events/SequenceEvent.h"
#include "rules/events/TurnEvents.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/board/Board.h"
#include "services/audio/SoundSettings.h"
#include "services/audio/SoundsCollection.h"
#include "visuals/camera/ICameraService.h"
#include "visuals/characters/IRegiment3DCreationService.h"
#include "visuals/lines/ILineRenderer.h"

namespace Diza {

engine::Routine BattleRunnerView::Load(Ref<BattleHud> battleHud, Ref<IMetaGameBattleContext> metaGameContext,
                                       Ref<ILineRenderer> lineRenderer, Ref<IBattleEndBehaviour> endBehaviour,
                                       std::string mapName, std::string terrainType) {
    IMetaGameBattleContext& context = *metaGameContext;
    BattleInstaller::Instance()->OnEnding.Add(this, &BattleRunnerView::OnBattleEnd);
    _battleDefinition = BattleInstaller::Resolve<Ptr<BattleLogic::IBattleDefinition>>();
    _runner = BattleInstaller::Resolve<Diza::BattleRunner>();
    _tutorialService = BattleInstaller::Resolve<ITutorialService>();
    _battleHud = battleHud;
    _endBehaviour = endBehaviour;
    _subscribersInteraction = context.InteractionEventSubscribers();
    _isFirstBattle = context.IsFirstBattle();
    _shireId = context.ShireId();

    BattleInstaller::Resolve<BattleResultsInfo>().Clear();
    BattleInstaller::Resolve<BattleRunnerPrototypes>().UseTerrain(terrainType);

    _runner->Init(_battleDefinition, BattleInstaller::Resolve<IBattleFactory>());
    BuildViews(*lineRenderer, mapName);
    _battleHud->Init(BattleInstaller::Resolve<BattleLogic::IMetaGameUnitCollection>(), *this, context.Hud(),
                     *_battleDefinition, BattleInstaller::Resolve<RegimentXpCalculatorHelper>(), _isFirstBattle,
                     context.IsFactionBattle(), context.IsRaidBattle());
    SetupListeners();
    SetupPreparation(context.Hud());
    _views->PlaceItems();
    _runner->Subscribe(*_visualizer);
    for (const auto& listener : context.StateEventSubscribers()) _runner->Subscribe(*listener);

    SoundSettings::AreSoundsMuted = true;  // otherwise each model would play its greeting
    _runner->InitEnvironment(_battleDefinition);
    PreloadModels();
    while (HasBattle() && _modelsToPreload > 0) co_yield engine::NextFrame{};
    if (HasBattle()) _placement->PlaceOthers();
    // Steps of the queue build the views, so wait for both.
    while (HasBattle() && (_views->IsBuilding() || _visualizer->VisualSteps().IsRunning()))
        co_yield engine::NextFrame{};
    if (!HasBattle()) co_return;

    SoundSettings::AreSoundsMuted = false;
    _turns->ShowFirstPlayer();
    OnUnitsLoaded();
}

void BattleRunnerView::BuildViews(ILineRenderer& lineRenderer, const std::string& mapName) {
    engine::Container& services = BattleInstaller::Instance()->Services();
    _views = services.Create<BattleViews>(*_battleHud, *InputController);
    _placement = services.Create<ArmyPlacement>(*_battleHud, *_views);
    _selector = Make<Battle3DUI>(_views->Board(), *_runner, lineRenderer);
    _executor = Make<UIExecutor>(_views->UnitViews(), *_runner, *_selector, *_battleHud, *this, _tutorialService.Get());
    _executor->SetAutoSelectNextUnit(_isFirstBattle);
    _battleUiStateMachine =
        Make<Diza::BattleUIStateMachine>(*_executor, *this, _runner->GetBoard(), *_battleDefinition);
    const auto ending =
        services.Create<EndBattleVisualStep>(*_endBehaviour, *_battleHud, *_views, Ref(Get<SoundsCollection>()));
    _visualizer =
        services.Create<BattleEventVisualizer>(*_views, _views->Board(), *_battleHud, *_battleUiStateMachine, ending);
    _visualizer->Attacks().ChangeHighestDamage(_runner->ComputePreBattleHighestDamage());

    _turns = services.Create<BattleTurns>(*this, *_views, *_visualizer, mapName);
    _turns->OnReplayEnded.Add(this, &BattleRunnerView::BackMenu);
    _placement->OnUnitPlaced.Add(this, &BattleRunnerView::OnUnitPlaced);
}

void BattleRunnerView::SetupListeners() {
    BattleHud& hud = *_battleHud;
    hud.OnStartBattle.Add(this, &BattleRunnerView::StartBattle);
    hud.OnBackMenu.Add(this, &BattleRunnerView::BackMenu);
    hud.OnSurrender.Add(this, &BattleRunnerView::Surrender);
    hud.OnEndTurn.Add(this, &BattleRunnerView::EndPlayerTurn);
    hud.OnAbilitySelected.Add(this, &BattleRunnerView::SelectedAbility);
    hud.OnUnitInfoButtonPressed.Add(this, &BattleRunnerView::HandleUnitInfoButtonPressed);
    hud.OnArmySetupUnitPortraitSelected.Add(this, &BattleRunnerView::SelectedPortraitInArmySetup);
    hud.OnUnitPortraitSelected.Add(this, &BattleRunnerView::HandleOnUnitPortraitClicked);
}

void BattleRunnerView::SetupPreparation(IContextBattleHud& contextualHud) {
    const Ref<CrushingVictoryWidget> crushingVictory = _battleHud->CrushingVictoryWidget;
    if (crushingVictory) crushingVictory->SetTurnsButton(*_battleHud->CrushingVictoryTurnsButton);
    contextualHud.Setup(BattleInstaller::Resolve<BattleResultsInfo>(), crushingVictory);
    _placement->ShowLimits(contextualHud);
    _battleHud->InitPortraits(*_runner, _views->Sides());
    KeepBoardInView();
}

void BattleRunnerView::KeepBoardInView() {
    const auto* scenery = engine::FindComponent<BattlefieldScenery>();
    if (!scenery) return;
    int portraits = 0;
    for (const PlayerView* side : _views->Sides())
        portraits = std::max(portraits, _placement->MostUnits(side->Index()));
    Follow(
        _battleHud.Get(), [] { return std::pair(engine::Graphics::ScreenWidth(), engine::Graphics::ScreenHeight()); },
        [hud = _battleHud, portraits, board = scenery->Board()](const auto&) {
            BattleInstaller::Resolve<ICameraService>().ShowWholeBoard(board, hud->ShareOfScreen(portraits));
        });
}

void BattleRunnerView::PreloadModels() {
    auto& models = BattleInstaller::Resolve<IRegiment3DCreationService>();
    std::set<std::tuple<BattleLogic::SpecieTypes, BattleLogic::UnitTypes, int, int>> looks;
    for (const BattleLogic::IPlayerDefinition& player : _battleDefinition->Players) {
        const auto units = ArmyPlacement::IsPlayerPlacingManually(player)
                               ? _placement->GetFirstFiveStrongestUnitsForPlayer(player)
                               : _runner->GetAllUnitsOfPlayerDef(player);
        for (const Link<BattleLogic::BaseUnit>& unit : units) {
            const Ptr<const BattleLogic::IUnitViewDefinition> look = _views->GetUnitDefinition(*unit)->ViewDefinition();
            if (!looks.emplace(look->Specie, look->Type, look->HeadId, look->ArmorId).second) continue;
            ++_modelsToPreload;
            models.PreloadModel(*look, Guard(this, [this](const auto&) { --_modelsToPreload; }));
        }
    }
}

void BattleRunnerView::OnUnitsLoaded() {
    _battleUiStateMachine->Start();
    bool needsSetup = false;
    for (const PlayerView* view : _views->Sides()) {
        const BattleLogic::PlacementTypes placement = _placement->PlacementTypeOfPlayer(view->Index());
        needsSetup |= placement != BattleLogic::PlacementTypes::NoSetup;
        if (placement != BattleLogic::PlacementTypes::Manual) continue;
        if (const Link<BattleLogic::BaseUnit> selected = _battleHud->GetSelectedUnitForPlayer(view->Index()))
            _battleUiStateMachine->HandleSelectedPlacementPortrait(_views->GetUnit(*selected));
    }
    if (!needsSetup) _battleHud->StartBattle();
    _allUnitsLoaded = true;
}

void BattleRunnerView::StartBattle() {
    if (!HasBattle() || std::exchange(_isStarting, true)) return;
    const Link<APlayableMission> mission = BattleInstaller::TryResolve<APlayableMission>();
    Ptr<IDizaMessage> command;
    if (const Link<FactionMission> stage = mission.As<FactionMission>()) {
        command = Make<Network::StartFactionsBattle>(IdentityPreferences::UserId(), stage->StageId());
    } else if (mission && mission->IsRaid()) {
        std::vector<std::string> regiments;
        for (const Link<BattleLogic::BaseUnit> unit : _runner->AllActiveUnits())
            if (unit->Owner()->IsHumanPlayer())
                regiments.push_back(_views->GetUnitDefinition(*unit)->ViewDefinition()->UnitId);
        command = Make<Network::StartRaidBattle>(IdentityPreferences::UserId(), regiments);
    }
    if (!command) return SetupBattleOnStart();
    BattleInstaller::Resolve<INetworkPopupSender>().SendWithDiff(
        command, BattleInstaller::Resolve<GameModel>(), Guard(_visualizer.Get(), [this] { SetupBattleOnStart(); }));
}

void BattleRunnerView::SetupBattleOnStart() {
    if (!_shireId.empty()) OnrampFunnel::TrackStartBattle(_shireId);
    if (_isFirstBattle) _tutorialService->SetEnabled(true);
    _views->EndPlacement();
    _turns->StartBattle();
    if (BattleInstaller::Resolve<IFeatureController>().IsFeatureUnlocked(FeatureType::ZerudEvent)) {
        BattleInstaller::Resolve<IBattleReinforcement>().Spawn(*_runner, *_battleDefinition);
        _tutorialService->TryStartingTutorial(TutorialEntryPoint::SpawnZerudAsSupportInBattle);
    }
    _runner->CurrentState().StartBattle();

    BattleViews::Units units;
    for (const Link<BattleLogic::BaseUnit> unit : _runner->AllActiveUnits()) {
        units.push_back(unit);
        _visualizer->UpdateBuffs(unit);
        _turns->RecordPlacement(*unit);
    }
    _views->HideSpawns();
    _views->HideDecimates();

    _visualizer->Visit(Make<BattleLogic::TurnChangedEvent>(*CurrentPlayer(), Make<BattleLogic::SequenceEvent>()));
    if (!CurrentPlayer()->IsHumanPlayer()) _turns->ScheduleNextStep();
    Tell(&IGameInteractionEventListener::BattleStarted);
    _views->PreloadAbilityAssets(units);
}

// The battle's container may be destroyed long before this scene. The views of units and tiles stay, because their
// models are still animated.
void BattleRunnerView::OnBattleEnd() {
    if (!HasBattle()) return;
    if (_battleHud) _battleHud->Object().SetActive(false);  // its icons and portraits point to objects of the battle
    SoundSettings::AreSoundsMuted = false;
    StopAllRoutines();
    _allUnitsLoaded = false;
    _runner = nullptr;
    _subscribersInteraction.clear();
    if (_turns) _turns->OnBattleEnd();
    if (_views) _views->OnBattleEnd();
    if (_visualizer) _visualizer->OnBattleEnd();
    _visualizer = nullptr;
}

void BattleRunnerView::OnDestroyed() { OnBattleEnd(); }

}  // namespace Diza
