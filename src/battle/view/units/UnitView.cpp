#include "battle/view/units/UnitView.h"

#include "battle/ui/amounts/UnitViewStackSize.h"
#include "battle/ui/board/UnitViewPrediction.h"
#include "battle/ui/infotexts/BITSystem.h"
#include "battle/view/units/Unit3dView.h"
#include "battle/view/units/UnitViewBasePlate.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "visuals/animation/CatmullRomCurveAnimator.h"

namespace Diza {

UnitView::UnitView(Link<BattleLogic::SimpleRanged> unit, Ptr<Unit3dView> view,
                   Ptr<const BattleLogic::IUnitViewDefinition> viewDefinition, Ref<engine::SceneObject> holder)
    : _unit(unit), _viewDef(std::move(viewDefinition)), _view(std::move(view)), _holder(holder) {}

void UnitView::AddStackSize(UnitViewStackSize& widget) { _stackSize = widget; }

void UnitView::AddPredictions(UnitViewPrediction& widget) {
    _predictions = widget;
    widget.Init(*_unit);
    widget.Hide();
}

int UnitView::X() const { return _unit && _unit->ExistsOnBoard() ? _unit->CurrentTile()->X() : 0; }

int UnitView::Y() const { return _unit && _unit->ExistsOnBoard() ? _unit->CurrentTile()->Y() : 0; }

IAnimator& UnitView::Animator() const { return *_view->GetAnimator(); }

CatmullRomCurveAnimator* UnitView::CurveAnimator() const { return GetController<CatmullRomCurveAnimator>(); }

Ref<engine::SceneObject> UnitView::GetTransform() const { return _view->GetTransform(); }

void UnitView::SetPosition(const Vec3& position) {
    if (_holder) _holder->Transform().SetPosition(position);
}

void UnitView::CopyAnimator(const engine::Animator& source) {
    if (!GetTransform()) return;
    RemoveAnimator();
    _animatedHolder = engine::SceneObject::Make("TempRegimentHolder", _holder.Get());
    GetTransform()->SetParent(_animatedHolder.Get(), engine::Keep::Local);
    _animatedHolder->AddComponent<engine::Animator>().SetController(source.Controller());
}

void UnitView::RemoveAnimator() {
    if (!_animatedHolder) return;
    GetTransform()->SetParent(_holder.Get(), engine::Keep::Local);
    _animatedHolder->Destroy();
}

void UnitView::StartAttacking(Link<UnitView> defender, Callback finishAttack, HitCallback defenderGotHit, bool critical,
                              bool, int animation, Link<TileView> lookAtTileView) {
    _view->Attack(defender, std::move(finishAttack), std::move(defenderGotHit), critical, animation, lookAtTileView);
}

void UnitView::CancelAttacking() { _view->CancelAttack(); }

void UnitView::GetHit(Link<UnitView> attacker, bool died, Callback finishBlocking, Callback finishHit, bool isChained) {
    _view->Hit(attacker, died, std::move(finishBlocking), std::move(finishHit), isChained);
}

void UnitView::GetEffectDamage(bool died, Callback finishBlocking, Callback finishDamage) {
    _view->Hit(died, std::move(finishBlocking), std::move(finishDamage));
}

void UnitView::StartMoving(std::vector<TileView*> path, Callback finishMove, Link<TileView> lookAt,
                           UnitMovementCallbacks callbacks) {
    _view->Move(std::move(path), std::move(finishMove), lookAt, std::move(callbacks));
}

void UnitView::RemoveBodyFromBattlefield() { _view->RemoveBodyFromBattlefield(); }

void UnitView::PlayHitVfx(const ParticlePivotInformationBundle& bundle) {
    if (!_holder) return;
    if (const Ref<engine::SceneObject> queued = std::exchange(_queuedHitVfxTemplate, nullptr))
        engine::Instantiate(queued.Get(), _holder.Get());
    else
        Make<NormalParticle>(bundle)->Load(_holder, false);
}

BITQueue& UnitView::BITQueue() {
    if (!_bitQueue) _bitQueue = BITSystem::CreateNewQueue();
    return *_bitQueue;
}

void UnitView::StartQueue() {
    if (_holder) BITSystem::StartQueue(PtrTo(&BITQueue()), *_holder);
}

void UnitView::UpdateStackSize(int amount, int residualHP) {
    if (_stackSize) _stackSize->UpdateStackSize(amount, residualHP);
}

void UnitView::SetStackSize(int amount, int residualHP) {
    if (_stackSize) _stackSize->SetStackSize(amount, residualHP);
}

void UnitView::ShowDamageEffectiveness(const BattleLogic::IDamageEffectivenessSettings& settings,
                                       BattleLogic::BaseUnit& attacker) {
    if (!_viewDef || !_predictions) return;
    const BattleLogic::DamageType type = BattleLogic::UnitStatsExtension::DamageType(*attacker.BattleDefinition());
    _predictions->ShowDamageEffectiveness(
        attacker.DamageSystem().GetEffectiveness(_unit->DamageSystem(), settings, type));
}

void UnitView::HideDecimateIcon() {
    if (_predictions) _predictions->HideDecimateIcon();
}

void UnitView::DisplayPrediction(const BattleLogic::DamagePrediction& prediction, PredictionTypes type) {
    if (_predictions) _predictions->ShowPredictionLabel(prediction, type);
}

void UnitView::HidePrediction() {
    if (_predictions) _predictions->HidePredictions();
}

void UnitView::Select() {
    _view->PlaySoundSelected();
    SetSelected(true);
}

void UnitView::Deselect() { SetSelected(false); }

void UnitView::SetSelected(bool selected) {
    if (_baseplate) _baseplate->Selected(selected);
    _selected = selected;
    OnSelectionChanged.Raise(_unit, selected);
}

void UnitView::StartTurn() {
    _selected = _moved = _used = false;
    ShowHasActed(false);
}

void UnitView::MarkUsed() {
    ShowHasActed(true);
    _used = true;
}

void UnitView::ShowHasActed(bool hasActed) {
    if (_baseplate) _baseplate->SetState(!hasActed);
    if (_stackSize) _stackSize->SetDimmed(hasActed);
}

void UnitView::SetRaidBossPlate() {
    if (_baseplate) _baseplate->SetRaidBossPlate();
}

void UnitView::Destroy() {
    _baseplate = nullptr;
    _view->Destroy();
    if (_stackSize) _stackSize->Destroy();
    if (_predictions) _predictions->Destroy();
    if (_holder) _holder->Destroy();
}

}  // namespace Diza
