#pragma once

#include "battle/definitions/IUnitViewDefinition.h"
#include "battle/logic/units/SimpleRanged.h"
#include "battle/view/units/PredictionTypes.h"
#include "battle/view/units/unitAnimation.h"
#include "engine/scene/Component.h"

namespace BattleLogic {
class IAbility;
}

namespace engine {
class Animator;
}

namespace Diza {

class BITQueue;
class CatmullRomCurveAnimator;
class IAnimator;
class TileView;
class Unit3dView;
class UnitViewBasePlate;
class UnitViewPrediction;
class UnitViewStackSize;

/// Everything that shows one unit on the battlefield: model, base plate, soldiers left, predictions and floating texts.
/// The view itself stays until the battle's scene ends. After Destroy it still answers for its unit, shows nothing, and
/// reports every animation as done at once.
class UnitView final : public Object {
public:
    /// A unit of the environment has no definition.
    UnitView(Link<BattleLogic::SimpleRanged> unit, Ptr<Unit3dView> view,
             Ptr<const BattleLogic::IUnitViewDefinition> viewDefinition, Ref<engine::SceneObject> holder);

    void AddBasePlate(Ptr<UnitViewBasePlate> plate) { _baseplate = std::move(plate); }
    void AddStackSize(UnitViewStackSize& widget);
    void AddPredictions(UnitViewPrediction& widget);

    // The unit. Texts are empty without a definition.
    Link<BattleLogic::SimpleRanged> Unit() const { return _unit; }
    /// Both are 0 off the board.
    int X() const;
    int Y() const;
    Link<BattleLogic::BaseDizaPlayer> Owner() const { return _unit ? _unit->Owner() : nullptr; }
    std::string GetUnitId() const { return _viewDef ? _viewDef->UnitId : ""; }
    std::string I18nTitle() const { return _viewDef ? _viewDef->I18nTitle : ""; }
    std::string GetPortrait() const { return _viewDef ? _viewDef->Portrait() : ""; }
    std::string GetPortraitFrameSprite() const { return _viewDef ? _viewDef->PortraitFrame : ""; }
    std::string GetPortraitFrameRarity() const { return _viewDef ? _viewDef->PortraitFrameRarity : ""; }

    // The model. Objects read none after Destroy.
    Unit3dView& View3d() const { return *_view; }
    IAnimator& Animator() const;
    CatmullRomCurveAnimator* CurveAnimator() const;
    /// The holder, which moves.
    Ref<engine::SceneObject> GetRootTransform() const { return _holder; }
    /// The model, which turns.
    Ref<engine::SceneObject> GetTransform() const;
    /// The first one in the model, inactive or not; null without one.
    template <class T>
    T* GetController() const {
        const Ref<engine::SceneObject> model = GetTransform();
        return model ? model->GetInChildren<T>(engine::Search::All) : nullptr;
    }
    void SetPosition(const Vec3& position);
    /// Puts an object with this animator's controller between holder and model, until RemoveAnimator.
    void CopyAnimator(const engine::Animator& source);
    void RemoveAnimator();

    // Animations. Callbacks may be empty.
    /// Turns to the tile, or without one to the defender.
    void StartAttacking(Link<UnitView> defender, Callback finishAttack, HitCallback defenderGotHit, bool critical,
                        bool isLightning, int animation, Link<TileView> lookAtTileView);
    void CancelAttacking();
    /// `finishBlocking` lets the queue go on; `finishHit` comes when the reaction is over. Each is called once.
    void GetHit(Link<UnitView> attacker, bool died, Callback finishBlocking, Callback finishHit, bool isChained);
    void GetEffectDamage(bool died, Callback finishBlocking, Callback finishDamage);
    /// Null entries of the path are passed over.
    void StartMoving(std::vector<TileView*> path, Callback finishMove, Link<TileView> lookAt,
                     UnitMovementCallbacks callbacks = {});
    void RemoveBodyFromBattlefield();
    /// The next PlayHitVfx shows this in place of the attack's own effect.
    void QueueHitVfx(Ref<engine::SceneObject> source) { _queuedHitVfxTemplate = source; }
    void PlayHitVfx(const ParticlePivotInformationBundle& bundle);

    // What stands over the unit
    /// Its floating texts; made at first use.
    Diza::BITQueue& BITQueue();
    void StartQueue();
    /// Counts down to the new numbers.
    void UpdateStackSize(int amount, int residualHP);
    void SetStackSize(int amount, int residualHP);
    void ShowDamageEffectiveness(const BattleLogic::IDamageEffectivenessSettings& settings,
                                 BattleLogic::BaseUnit& attacker);
    void HideDecimateIcon();
    void DisplayPrediction(const BattleLogic::DamagePrediction& prediction, PredictionTypes type);
    void HidePrediction();

    // What the player does with it in a turn
    void Select();
    void Deselect();
    bool IsSelected() const { return _selected; }
    void StartTurn();
    void MarkMoved() { _moved = true; }
    void MarkUsed();
    bool HasMoved() const { return _moved; }
    bool IsUsed() const { return _used; }
    bool HasAction() const { return _unit && !_unit->TurnFinished(); }
    Link<BattleLogic::IAbility> GetCurrentAbility() const { return _currentAbility; }
    void SetCurrentAbility(Link<BattleLogic::IAbility> ability) { _currentAbility = ability; }
    Link<BattleLogic::ITile> PendingMovementTile() const { return _pendingMovementTile; }
    void SetPendingMovementTile(Link<BattleLogic::ITile> tile) { _pendingMovementTile = tile; }

    void SetRaidBossPlate();
    void Destroy();

    Event<Link<BattleLogic::SimpleRanged>, bool> OnSelectionChanged;  // the unit, and whether it is selected

private:
    void SetSelected(bool selected);

    Link<BattleLogic::SimpleRanged> _unit;
    Ptr<const BattleLogic::IUnitViewDefinition> _viewDef;
    Ptr<Unit3dView> _view;
    Ref<engine::SceneObject> _holder;
    Ref<engine::SceneObject> _animatedHolder;
    Ref<UnitViewPrediction> _predictions;
    Ref<UnitViewStackSize> _stackSize;
    Ptr<UnitViewBasePlate> _baseplate;
    Ptr<Diza::BITQueue> _bitQueue;
    Ref<engine::SceneObject> _queuedHitVfxTemplate;
    Link<BattleLogic::IAbility> _currentAbility;
    Link<BattleLogic::ITile> _pendingMovementTile;
    bool _moved = false;
    bool _used = false;
    bool _selected = false;
};

}  // namespace Diza
