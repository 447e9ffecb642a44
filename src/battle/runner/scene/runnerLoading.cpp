// BattleRunnerView: from the empty scene to the battle's first turn.
#include "assets/settings/MasterAssetSettings.h"
#include "battle/definitions/IMetaGameUnitContext.h"
#include "battle/events/SequenceEvent.h"
#include "battle/events/TurnEvents.h"
#include "battle/logic/BaseDizaPlayer.h"
#include "battle/logic/board/Board.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/IBattleFactory.h"
#include "battle/runner/IBattleReinforcement.h"
#include "battle/runner/context/BattleInstaller.h"
#include "battle/runner/context/IMetaGameBattleContext.h"
#include "battle/runner/replay/ReplayRecorder.h"
#include "battle/runner/replay/ReplayReproducer.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/runner/settings/BattleConfigSettings.h"
#include "battle/runner/start/startRequests.h"
#include "battle/ui/board/Battle3DUI.h"
#include "battle/ui/board/PlayerView.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/hud/CrushingVictoryWidget.h"
#include "battle/ui/hud/IContextBattleHud.h"
#include "battle/ui/hud/UnitsSetup.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/ui/results/IBattleEndBehaviour.h"
#include "battle/ui/states/BattleUIStateMachine.h"
#include "battle/ui/states/UIExecutor.h"
#include "battle/view/BattleAttacks.h"
#include "battle/view/BattleEventVisualizer.h"
#include "battle/view/board/BattleRunnerPrototypes.h"
#include "battle/view/board/BoardView.h"
#include "battle/view/board/TileItemView.h"
#include "battle/view/units/UnitViewsController.h"
#include "foundation/logging/DebugLog.h"
#include "frame/IAudioService.h"
#include "frame/features/IFeatureController.h"
#include "frame/naming/LoadingConstants.h"
#include "frame/routines/ICoroutineService.h"
#include "frame/tracking/OnrampFunnel.h"
#include "frame/tutorial/ITutorialService.h"
#include "model/GameModel.h"
#include "model/missions/FactionMission.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "services/audio/SoundSettings.h"
#include "services/audio/SoundsCollection.h"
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
    _resultsInfo = BattleInstaller::Resolve<BattleResultsInfo>();
    _tutorialService = BattleInstaller::Resolve<ITutorialService>();
    _battleHud = battleHud;
    _endBehaviour = endBehaviour;
    _subscribersInteraction = context.InteractionEventSubscribers();
    _isFirstBattle = context.IsFirstBattle();
    _shireId = context.ShireId();

    const BattleLogic::IBattleConfig& config = *_battleDefinition->BattleConfig;
    const bool isExtended = std::ranges::count(config.ExtendedSpawnsBattleTypes, context.BattleType()) > 0;
    _maxPlayerRegiments = isExtended ? config.MaxUnitsToBringByPlayerExtended : config.MaxUnitsToBringByPlayer;

    _battleHud->Init(BattleInstaller::Resolve<BattleLogic::IMetaGameUnitCollection>(), *this, context.Hud(),
                     *_battleDefinition, _isFirstBattle, context.IsFactionBattle(), context.IsRaidBattle());
    _resultsInfo->Clear();
    _recorder = Make<ReplayRecorder>();
    if (BattleInstaller::TryResolve<Replays::Records>())
        _reproducer = Make<ReplayReproducer>(*_runner, BattleInstaller::Resolve<Ptr<Replays::Records>>());
    if (_reproducer) _recorder->Discard();  // recording would overwrite the file that is being played
    _recorder->Start("Reproduce.battle");
    _recorder->Initialize(*_battleDefinition, mapName);
    BattleInstaller::Resolve<BattleRunnerPrototypes>().UseTerrain(terrainType);

    _runner->Init(_battleDefinition, BattleInstaller::Resolve<IBattleFactory>());
    BuildViews(*lineRenderer);
    SetupListeners();
    SetupPreparation(context.Hud());
    PlaceItems();
    _runner->Subscribe(*_visualizer);
    for (const auto& listener : context.StateEventSubscribers()) _runner->Subscribe(*listener);

    SoundSettings::AreSoundsMuted = true;  // otherwise each model would play its greeting
    _runner->InitEnvironment(_battleDefinition);
    PreloadModels();
    while (HasBattle() && _modelsToPreload > 0) co_yield engine::NextFrame{};
    if (HasBattle()) PlaceUnits();
    // Steps of the queue build the views, so wait for both.
    while (HasBattle() && (_viewsBeingBuilt > 0 || _visualizer->VisualSteps().IsRunning()))
        co_yield engine::NextFrame{};
    if (!HasBattle()) co_return;

    SoundSettings::AreSoundsMuted = false;
    _currentPlayer = _runner->CurrentPlayer();
    OnUnitsLoaded();
}

void BattleRunnerView::BuildViews(ILineRenderer& lineRenderer) {
    const BattleConfigSettings& settings = BattleInstaller::Resolve<MasterAssetSettings>().BattleSettings();
    _unitViews = Make<UnitViewsController>(_runner->CachedVisualInfos(), settings.DamageEffectivenessSettings());
    _boardView = Make<Diza::BoardView>(BattleInstaller::Resolve<BattleRunnerPrototypes>(), _runner->GetBoard(),
                                       _battleDefinition->Board, _battleDefinition->Players);
    _selector = Make<Battle3DUI>(*_boardView, *_runner, lineRenderer);
    _executor = Make<UIExecutor>(*_unitViews, *_runner, *_selector, *_battleHud, *this, _tutorialService.Get());
    _executor->SetAutoSelectNextUnit(_isFirstBattle);
    _battleUiStateMachine =
        Make<Diza::BattleUIStateMachine>(*_executor, *this, _runner->GetBoard(), *_battleDefinition);
    _visualizer = Make<BattleEventVisualizer>(
        *this, *_boardView, *_battleHud, *_endBehaviour, *_resultsInfo, *_battleUiStateMachine, _tutorialService,
        Get<SoundsCollection>(), BattleInstaller::Resolve<BattleLogic::IMetaGameUnitCollection>(),
        BattleInstaller::Resolve<ICoroutineService>(), BattleInstaller::Resolve<IAudioService>());
    _visualizer->OnTurnChanged.Add(this, &BattleRunnerView::OnVisualizerChangedTurn);
    _visualizer->Attacks().ChangeHighestDamage(_runner->ComputePreBattleHighestDamage());

    int index = 0;
    for (const auto& player : _runner->GetPlayers())
        _players[player.Get()] = Make<PlayerView>("test", *player, index++);
    _environmentPlayerView = Make<PlayerView>("test", _runner->CurrentState().EnvironmentPlayer(), index);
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
    contextualHud.Setup(*_resultsInfo, crushingVictory);

    std::vector<PlayerView*> sides;
    for (const auto& [player, view] : _players) {
        const int owned = AmountOfPlayerOwnedUnits(view->Index());
        const int fewest = std::max(std::min(owned, _battleDefinition->BattleConfig->MinUnitsToBringByPlayer), 0);
        const int most = std::min({owned, _boardView->AmountOfSpawnPoints(view->Index()), _maxPlayerRegiments});
        contextualHud.SetUnitsConstraints(view->Index(), fewest, most);
        sides.push_back(view.Get());
    }
    _battleHud->InitPortraits(*_runner, sides);
}

void BattleRunnerView::PlaceItems() {
    _tileItemViewFactory = Make<TileItemViewFactory>();
    if (!_battleDefinition->Board->ItemData) return;
    for (const BattleLogic::IItemData& item : *_battleDefinition->Board->ItemData) {
        if (item.ItemId.find(LoadingConstants::TYPE_LOOT_WAGON) == std::string::npos) continue;
        TileView* tileView = _boardView->GetTileView(item.X, item.Y);
        if (!tileView) continue;
        _tileItemViewFactory->BuildView(*_runner->GetTile(item.X, item.Y)->Item(), *tileView, item,
                                        [this](Ptr<TileItemView> view) {
                                            _tileItemViews[&view->Item()] = view.Get();
                                            _ownedItemViews.push_back(std::move(view));
                                        });
    }
}

void BattleRunnerView::PreloadModels() {
    auto& models = BattleInstaller::Resolve<IRegiment3DCreationService>();
    std::set<std::tuple<BattleLogic::SpecieTypes, BattleLogic::UnitTypes, int, int>> looks;
    for (const BattleLogic::IPlayerDefinition& player : _battleDefinition->Players) {
        const Units units = IsPlayerPlacingManually(player) ? GetFirstFiveStrongestUnitsForPlayer(player)
                                                            : _runner->GetAllUnitsOfPlayerDef(player);
        for (const Link<BattleLogic::BaseUnit>& unit : units) {
            const Ptr<const BattleLogic::IUnitViewDefinition> look = GetUnitDefinition(*unit)->ViewDefinition();
            if (!looks.emplace(look->Specie, look->Type, look->HeadId, look->ArmorId).second) continue;
            ++_modelsToPreload;
            models.PreloadModel(*look, Guard(this, [this](const auto&) { --_modelsToPreload; }));
        }
    }
}

BattleRunnerView::Units
BattleRunnerView::GetFirstFiveStrongestUnitsForPlayer(const BattleLogic::IPlayerDefinition& playerDefinition) {
    Units units = UnitsSetup::GetSortedUnits(_runner->GetAllUnitsOfPlayerDef(playerDefinition),
                                             BattleInstaller::Resolve<BattleLogic::IMetaGameUnitCollection>(), *this);
    units.resize(std::min<size_t>(units.size(), 5));
    return units;
}

void BattleRunnerView::PlaceUnits() {
    const std::vector<BattleLogic::ISpawnData>& spawns = _battleDefinition->Board->SpawnData;
    for (int side = 0; side < std::ssize(_battleDefinition->Players); ++side) {
        const BattleLogic::IPlayerDefinition& player = _battleDefinition->Players[side];
        if (IsPlayerPlacingManually(player)) continue;
        DebugLog::Info("Autoplacing Player: {0}", player.Id);
        for (int index = 0; index < std::ssize(player.Units); ++index) {
            const auto spawn =
                std::ranges::find_if(spawns, [&](const auto& one) { return one.Player == side && one.Index == index; });
            if (spawn == spawns.end()) continue;
            BattleLogic::ITile& tile = _runner->GetBoard().TileAt(spawn->X, spawn->Y);
            DebugLog::Info("Placing unit {0} of player {1} to ({2},{3}):{4}", index, side, spawn->X, spawn->Y,
                           tile.ToString());
            _runner->AddUnitToPlayer(side, *_runner->GetUnit(player, index), tile);
        }
    }
}

void BattleRunnerView::OnUnitsLoaded() {
    _battleUiStateMachine->Start();
    bool needsSetup = false;
    for (const auto& [player, view] : _players) {
        const BattleLogic::PlacementTypes placement = PlacementTypeOfPlayer(view->Index());
        needsSetup |= placement != BattleLogic::PlacementTypes::NoSetup;
        if (placement != BattleLogic::PlacementTypes::Manual) continue;
        if (const Link<BattleLogic::BaseUnit> selected = _battleHud->GetSelectedUnitForPlayer(view->Index()))
            _battleUiStateMachine->HandleSelectedPlacementPortrait(GetUnit(*selected));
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
            if (unit->Owner()->IsHumanPlayer()) regiments.push_back(GetUnitDefinition(*unit)->ViewDefinition()->UnitId);
        command = Make<Network::StartRaidBattle>(IdentityPreferences::UserId(), regiments);
    }
    if (!command) return SetupBattleOnStart();
    BattleInstaller::Resolve<INetworkPopupSender>().SendWithDiff(
        command, BattleInstaller::Resolve<GameModel>(), Guard(_visualizer.Get(), [this] { SetupBattleOnStart(); }));
}

void BattleRunnerView::SetupBattleOnStart() {
    if (!_shireId.empty()) OnrampFunnel::TrackStartBattle(_shireId);
    if (_isFirstBattle) _tutorialService->SetEnabled(true);
    _battleStage = BattleStage::Active;
    _currentPlayer = _runner->CurrentPlayer();
    if (BattleInstaller::Resolve<IFeatureController>().IsFeatureUnlocked(FeatureType::ZerudEvent)) {
        BattleInstaller::Resolve<IBattleReinforcement>().Spawn(*_runner, *_battleDefinition);
        _tutorialService->TryStartingTutorial(TutorialEntryPoint::SpawnZerudAsSupportInBattle);
    }
    _runner->CurrentState().StartBattle();

    Units units;
    for (const Link<BattleLogic::BaseUnit> unit : _runner->AllActiveUnits()) {
        units.push_back(unit);
        _visualizer->UpdateBuffs(unit);
        if (const auto definition = GetUnitDefinition(*unit))
            _recorder->RecordPlacement(*unit, definition->ViewDefinition()->UnitId, GetPlayerIndex(unit->Owner()));
    }
    HideSpawns();
    HideDecimates();

    _visualizer->Visit(Make<BattleLogic::TurnChangedEvent>(*_currentPlayer, Make<BattleLogic::SequenceEvent>()));
    if (!_currentPlayer->IsHumanPlayer()) ScheduleNextStep();
    Tell(&IGameInteractionEventListener::BattleStarted);
    PreloadAbilityAssets(units);
}

// The battle's container may be destroyed long before this scene. The views of units and tiles stay, because their
// models are still animated.
void BattleRunnerView::OnBattleEnd() {
    if (!HasBattle()) return;
    if (_battleHud) _battleHud->Object().SetActive(false);  // its icons and portraits point to objects of the battle
    SoundSettings::AreSoundsMuted = false;
    StopAllRoutines();
    _allUnitsLoaded = false;
    _battleStage = BattleStage::Finished;
    _runner = nullptr;
    _currentPlayer = nullptr;
    _subscribersInteraction.clear();
    _tileItemViewFactory = nullptr;
    if (_visualizer) _visualizer->VisualSteps().Clear();
    _visualizer = nullptr;
}

void BattleRunnerView::OnDestroyed() { OnBattleEnd(); }

}  // namespace Diza
