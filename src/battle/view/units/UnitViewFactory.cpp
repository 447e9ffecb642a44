#include "battle/view/units/UnitViewFactory.h"

#include "assets/settings/ParticleConstantsSettings.h"
#include "battle/ui/amounts/UnitViewStackSize.h"
#include "battle/ui/board/UnitViewPrediction.h"
#include "battle/view/board/BattleRunnerPrototypes.h"
#include "battle/view/board/TapTarget.h"
#include "battle/view/units/Unit3dView.h"
#include "battle/view/units/UnitViewBasePlate.h"
#include "battle/view/units/unitStates.h"
#include "engine/drawing/Layers.h"
#include "engine/ui/UIPanel.h"
#include "foundation/logging/DebugLog.h"
#include "model/authored/unitHolders.h"
#include "rules/abilities/attacks/LightningAttackAbility.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "visuals/EffectServices.h"
#include "visuals/animation/CatmullRomCurveAnimator.h"
#include "visuals/characters/CharacterFigure.h"
#include "visuals/characters/IRegiment3DCreationService.h"
#include "visuals/characters/WeaponModelConfiguration.h"
#include "visuals/effects/GeoFxTrigger.h"
#include "visuals/effects/meshEffects.h"
#include "visuals/lines/lightning.h"

namespace Diza {

namespace {

engine::SceneObject& UnitUiPanel(engine::SceneObject& holder) {
    if (const auto* panel = holder.GetInChildren<engine::UIPanel>()) return panel->Object();
    engine::SceneObject& panel = engine::SceneObject::Make("UiPanel", &holder);
    panel.SetLayer(engine::Layers::Index("BattleParticleOverlay"));  // drawn in front of models and trees
    panel.AddComponent<engine::UIPanel>().SetDepth(3);
    return panel;
}

}  // namespace

void UnitViewFactory::BuildView(const BattleLogic::IUnitDefinition& definition, BattleLogic::BaseUnit& unit,
                                int playerIndex, Link<TileView> tileView, ViewLoaded onModelLoaded) {
    const Ptr<const BattleLogic::IUnitViewDefinition> look = definition.ViewDefinition();
    _regiment3DCreationService.CreateBattleModel(
        *look, WhenAssembled({unit, look, Format("Player{0}_{1}", {playerIndex, look->UnitId}), playerIndex,
                              playerIndex, tileView.Get(), std::move(onModelLoaded)}));
}

void UnitViewFactory::BuildView(const BattleLogic::IEnvironmentUnitDefinition& definition, BattleLogic::BaseUnit& unit,
                                Link<TileView> tileView, ViewLoaded onModelLoaded) {
    _regiment3DCreationService.CreateEnvironmentModel(
        definition.ViewDefinition, WhenAssembled({unit, nullptr, "Player_Environment_Unit0", 1, definition.AllyIndex,
                                                  tileView.Get(), std::move(onModelLoaded)}));
}

std::function<void(const Ptr<CharacterModelContainer>&)> UnitViewFactory::WhenAssembled(Order order) {
    return [factory = Ref<UnitViewFactory>(this),
            order = std::move(order)](const Ptr<CharacterModelContainer>& container) {
        const Ptr<UnitView> view = factory ? factory->OnGotModel(order, *container) : nullptr;
        if (container->Holder) container->Holder->Destroy();
        if (factory) order.onModelLoaded(view);
    };
}

Ptr<UnitView> UnitViewFactory::OnGotModel(const Order& order, const CharacterModelContainer& container) {
    if (!container.Model) {
        DebugLog::Warning("OnGotModel: modelConfig.Model is null");
        return nullptr;
    }
    engine::SceneObject& holder = engine::SceneObject::Make(order.holderName);
    engine::SceneObject& model = *container.Model;
    model.SetParent(&holder, engine::Keep::Local);
    model.Transform().SetLocalPosition(Vec3::Zero);
    model.Transform().SetLocalScale(model.Transform().LocalScale() * _prototypes.ModelScale);
    model.Transform().Rotate({0, order.playerIndex * 180.0f + 90, 0});
    model.SetActive(true);
    DressForUnit(container, order);

    const Ptr<Unit3dView> view3d = Make<Unit3dView>(container);
    const Ptr<UnitView> view =
        Make<UnitView>(order.unit.As<BattleLogic::SimpleRanged>(), view3d, order.viewDefinition, holder);
    if (order.playerIndex == 0) view3d->PlaySoundSelected();
    InitModel(*view3d, model);
    model.AddComponent<TapTarget>().Init([unit = order.unit]() -> std::optional<BattleLogic::AxialCoord> {
        if (!unit->ExistsOnBoard()) return std::nullopt;
        return BattleLogic::AxialCoord{unit->CurrentTile()->X(), unit->CurrentTile()->Y()};
    });
    if (order.tileView) view->SetPosition(order.tileView->Position());

    const auto* plates = model.Get<BaseplateConfiguration>();
    const int plateIndex = plates ? plates->playerIndex : order.plateIndex;
    AddBasePlate(*view, plateIndex);
    AddWidgets(*view, *order.unit, plateIndex);
    return view;
}

void UnitViewFactory::DressForUnit(const CharacterModelContainer& container, const Order& order) {
    const BattleLogic::BaseUnit& unit = *order.unit;
    if (auto* figure = container.Model->Get<CharacterFigure>())
        figure->SetSide(order.plateIndex == 0 ? engine::FigureSide::Friendly : engine::FigureSide::Enemy);
    if (auto* death = container.Model->Get<DeathMeshTrigger>()) {
        const ParticleConstantsSettings& effects = EffectServices::Particles();
        const bool isHumans = unit.Owner() && unit.Owner()->IsHumanPlayer();
        death->SetDeathEffectReference(isHumans ? effects.DeathFxPlayer() : effects.DeathFxEnemy());
    }
    if (auto* lightning = container.Model->GetInChildren<LightningUVAnimation>(engine::Search::All))
        lightning->SetLightningAnimation(static_cast<bool>(unit.FindAbility<BattleLogic::LightningAttackAbility>()));
    if (auto* weapon = container.Weapon ? container.Weapon->Get<WeaponModelConfiguration>() : nullptr)
        weapon->SetDamageType(BattleLogic::UnitStatsExtension::DamageType(*unit.BattleDefinition()));
}

void UnitViewFactory::InitModel(Unit3dView& view, engine::SceneObject& model) {
    auto& idle = model.AddComponent<NewIdleState>();
    auto& move = model.AddComponent<NewMoveState>();
    model.AddComponent<CatmullRomCurveAnimator>();
    auto& attack = model.AddComponent<NewAttackState>();
    auto& getHit = model.AddComponent<NewGetHitState>();

    GeoFxTrigger& trigger = model.Get<GeoFxTrigger>() ? *model.Get<GeoFxTrigger>() : model.AddComponent<GeoFxTrigger>();
    trigger.FXList.push_back({"Lock", EffectServices::Particles().HitLock()});
    trigger.LoadFxListTemplates();

    idle.SetAnimationNumbers(1, 1, 1, 1);
    move.SetAnimationNumbers(0.3f, 1);
    view.SetParticlePivots(model.Get<CharacterParticlesPivots>());
    view.InitStates(move, idle, attack, getHit);
}

void UnitViewFactory::AddBasePlate(UnitView& view, int plateIndex) {
    // The last plate is for units without a side.
    const size_t index = plateIndex < 0 ? _prototypes.BasePlatesDefault.size() - 1 : plateIndex;
    view.AddBasePlate(Make<UnitViewBasePlate>(_prototypes.BasePlatesDefault.at(index),
                                              _prototypes.BasePlatesSelected.at(index), _prototypes.RaidBossBasePlate,
                                              *view.GetRootTransform()));
}

void UnitViewFactory::AddWidgets(UnitView& view, BattleLogic::BaseUnit& unit, int plateIndex) {
    engine::SceneObject& panel = UnitUiPanel(*view.GetRootTransform());

    engine::SceneObject& pivot = engine::SceneObject::Make("StackSizePivot", &panel);
    pivot.Transform().SetLocalPosition({0, 0.5f, -0.25f});
    UnitViewStackSize& stackSize =
        *engine::Instantiate(_prototypes.UnitViewStackSizePrototype->Get<UnitViewStackSize>());
    stackSize.Object().SetActive(true);
    stackSize.Init(pivot, unit.DamageSystem().UnitsLeft(), unit.UnitStats()->HP());
    stackSize.SetPill(plateIndex == 0 ? "pill_blue" : plateIndex == 1 ? "pill_red" : "pill");
    view.AddStackSize(stackSize);

    UnitViewPrediction& prediction =
        *engine::Instantiate(_prototypes.UnitViewPredictionsPrototype->Get<UnitViewPrediction>());
    prediction.SetParent(panel);
    view.AddPredictions(prediction);
}

}  // namespace Diza
