#pragma once

#include "battle/view/units/PredictionTypes.h"
#include "battle/view/units/unitAnimation.h"
#include "engine/scene/Component.h"
#include "rules/definitions/IUnitViewDefinition.h"
#include "rules/logic/units/SimpleRanged.h"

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

/// Everything that shows one unit on the battlefield: its model, base plate, stack size, predictions and floating
/// texts. The object itself lives until the battle's scene ends. After Destroy it still returns its unit, but shows
/// nothing and reports every animation as done at once.
class UnitView final : public Object {
public:
    /// The definition is null for a unit of the environment.
    UnitView(Link<BattleLogic::SimpleRanged> unit, Ptr<Unit3dView> view,
             Ptr<const BattleLogic::IUnitViewDefinition> viewDefinition, Ref<engine::SceneObject> holder);

    void AddBasePlate(Ptr<UnitViewBasePlate> plate) { _baseplate = std::move(plate); }
    void AddStackSize(UnitViewStackSize& widget);
    void AddPredictions(UnitViewPrediction& widget);

    // The unit. Without a definition, texts are empty.
    Link<BattleLogic::SimpleRanged> Unit() const { return _unit; }
    /// Both coordinates are 0 if the unit isn't on the board.
    int X() const;
    int Y() const;
    Link<BattleLogic::BaseDizaPlayer> Owner() const { return _unit ? _unit->Owner() : nullptr; }
    std::string GetUnitId() const { return _viewDef ? _viewDef->UnitId : ""; }
    std::string I18nTitle() const { return _viewDef ? _viewDef->I18nTitle : ""; }
    std::string GetPortrait() const { return _viewDef ? _viewDef->Portrait() : ""; }
    std::string GetPortraitFrameSprite() const { return _viewDef ? _viewDef->PortraitFrame : ""; }
    std::string GetPortraitFrameRarity() const { return _viewDef ? _viewDef->PortraitFrameRarity : ""; }

    // The model. After Destroy, returned objects are null.
    Unit3dView& View3d() const { return *_view; }
    IAnimator& Animator() const;
    CatmullRomCurveAnimator* CurveAnimator() const;
    /// Returns the parent of the model, which moves.
    Ref<engine::SceneObject> GetRootTransform() const { return _holder; }
    /// Returns the model, which turns.
    Ref<engine::SceneObject> GetTransform() const;
    /// Returns the first component of this class in the model, even an inactive one, or null.
    template <class T>
    T* GetController() const {
        const Ref<engine::SceneObject> model = GetTransform();
        return model ? model->GetInChildren<T>(engine::Search::All) : nullptr;
    }
    void SetPosition(const Vec3& position);
    /// Inserts an object with this animator's controller above the model, until RemoveAnimator is called.
    void CopyAnimator(const engine::Animator& source);
    void RemoveAnimator();

    // Animations. Callbacks may be empty.
    /// Turns to the tile, or to the defender if the tile is null, and attacks.
    void StartAttacking(Link<UnitView> defender, Callback finishAttack, HitCallback defenderGotHit, bool critical,
                        bool isLightning, int animation, Link<TileView> lookAtTileView);
    void CancelAttacking();
    /// Calls `finishBlocking` when the queue may continue, and `finishHit` when the reaction is over. Each is called
    /// once.
    void GetHit(Link<UnitView> attacker, bool died, Callback finishBlocking, Callback finishHit, bool isChained);
    void GetEffectDamage(bool died, Callback finishBlocking, Callback finishDamage);
    /// Skips null entries of the path.
    void StartMoving(std::vector<TileView*> path, Callback finishMove, Link<TileView> lookAt,
                     UnitMovementCallbacks callbacks = {});
    void RemoveBodyFromBattlefield();
    /// Sets the effect that the next PlayHitVfx shows in place of the attack's own.
    void QueueHitVfx(Ref<engine::SceneObject> source) { _queuedHitVfxTemplate = source; }
    void PlayHitVfx(const ParticlePivotInformationBundle& bundle);

    // What is shown above the unit
    /// The unit's floating texts, created at first use.
    Diza::BITQueue& BITQueue();
    void StartQueue();
    /// Animates the display to the new numbers.
    void UpdateStackSize(int amount, int residualHP);
    void SetStackSize(int amount, int residualHP);
    void ShowDamageEffectiveness(const BattleLogic::IDamageEffectivenessSettings& settings,
                                 BattleLogic::BaseUnit& attacker);
    void HideDecimateIcon();
    void DisplayPrediction(const BattleLogic::DamagePrediction& prediction, PredictionTypes type);
    void HidePrediction();

    // What the player does with the unit during a turn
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
    void ShowHasActed(bool hasActed);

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
