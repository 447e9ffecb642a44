/*
 * Shows changes on the board as steps of the visual queue: units that appear or swap places, loot,
 * effects, buff marks and mortar shots. A step is over only when it calls Finish, so a missing
 * view leads to that call too, or the queue would stand still. Most steps call it right after they
 * have started their effect. A spawn, the loss of loot and a mortar shot call it later, from a
 * callback.
 */
#include "battle/view/steps/boardSteps.h"
#include "base/Guard.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/infotexts/Generators.h"
#include "battle/view/IViewDataSourceDelegate.h"
#include "battle/view/board/TileItemView.h"
#include "battle/view/board/TileView.h"
#include "battle/view/units/UnitView.h"
#include "foundation/logging/DebugLog.h"
#include "rules/events/UnitEvents.h"
#include "visuals/camera/CameraSettings.h"
#include "visuals/camera/ICameraService.h"
#include "visuals/particles/AParticle.h"
#include "visuals/props/MortarAnimationCtrl.h"

namespace Diza {

void SpawnVisualStep::ExecuteInternal() {
    if (!_addEvent || !_viewDelegate) return Finish();
    DebugLog::Info("A Unit was Spawned!!");
    _viewDelegate->CreateUnitView(_addEvent->Context, *_addEvent->Unit->Owner(), *_addEvent->Unit, *_addEvent->Tile,
                                  Guard(this, [this](UnitView* view) { OnLoaded(view); }));
}

void SpawnVisualStep::OnLoaded(UnitView* view) {
    if (!view) return Finish();
    view->SetStackSize(_addEvent->UnitsLeft, _addEvent->Unit->DamageSystem().UnitStats()->HP());
    // A view without this controller has nothing to play, so no callback would ever come to end
    // the step.
    if (AnimationCtrl* controller = view->GetController<AnimationCtrl>())
        controller->Spawn(Guard(this, [this] { Finish(); }));
    else
        Finish();
}

// The item and the unit are checked separately, so the loot disappears even if the unit has no
// view. The step doesn't wait for the floating text.
void CollectItemVisualStep::ExecuteInternal() {
    if (_tileItemView) _tileItemView->Remove();
    if (_unitView) {
        Generators::AddLootCollected(_unitView->I18nTitle(), _unitView->BITQueue());
        _unitView->StartQueue();
    }
    Finish();
}

void RemoveLootsVisualStep::ExecuteInternal() {
    for (TileItemView* item : _tileItems) {
        if (!item) continue;
        item->Fail();
        Generators::AddLootFailed(item->BITQueue());
        item->StartQueue();
    }
    // One wait covers all items: five lost items take two seconds, and so does an empty list.
    After(2, [this] { Finish(); });
}

void ShowEFXOnTileVisualStep::ExecuteInternal() {
    for (const TileView* tile : _tiles)
        if (tile) Make<NormalParticle>(_particleName)->Load(tile->GetTransform(), false);
    Finish();
}

void ShowParticleOnTileVisualStep::Show(TileView* tile, const std::string& particleName) {
    if (!tile) return;
    const auto particle = Make<NormalParticle>(particleName);
    particle->IgnoreFinishEvent();
    tile->AddParticle(particleName, particle);
}

void ShowParticleOnTileVisualStep::ExecuteInternal() {
    for (TileView* tile : _tiles) Show(tile, _particleName);
    Finish();
}

void AddBuffToUnitsVisualStep::ExecuteInternal() {
    for (const UnitView* view : _unitList)
        if (view) _battleHud.ShowBuff(*view, _buff, true);
    Finish();
}

// The tiles are destinations: _unit1 goes to _tile1, not to _tile2. If either unit has no view,
// neither is moved.
void SwapVisualStep::ExecuteInternal() {
    if (_unit1 && _unit2) {
        _unit1->SetPosition(_tile1->Position());
        _unit2->SetPosition(_tile2->Position());
    }
    Finish();
}

void MortarAttackVisualStep::ExecuteInternal() {
    if (!_attacker || !_tileTo) return Finish();
    MortarAnimationCtrl* mortar = _attacker->GetController<MortarAnimationCtrl>();
    if (!mortar) {
        const Ref<engine::SceneObject> root = _attacker->GetRootTransform();
        if (root) DebugLog::Error("Could not find MortarAnimationCtrl script on {0}", root->Name());
        return Finish();
    }
    // The explosion ends the step, not the shot. A fragment, which has a start tile, shakes the
    // camera with a different setting from the main shell.
    const auto onExplode = Guard(this, [this] {
        _camera.Shake(_tileFrom ? CameraSettings::MORTAREXPLODE : CameraSettings::MORTAREXPLODEMAIN);
        Finish();
    });
    if (_tileFrom)
        mortar->Fragment(_tileFrom->GetTransform(), _tileTo->GetTransform(), onExplode);
    else
        mortar->Fire(_tileTo->GetTransform(), onExplode);
}

}  // namespace Diza
