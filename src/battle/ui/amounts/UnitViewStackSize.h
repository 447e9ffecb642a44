#pragma once
#include "battle/ui/amounts/HealthBar.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/cards/portraits/portraitHolders.h"

namespace Diza {

/// The state of a stack size display: idle, animating its bar or animating its number.
class IAnimationState {
public:
    virtual ~IAnimationState() = default;
    virtual void UpdateStackSize(int newStackSize, int newResidualHP) = 0;
    virtual void Update(float deltaTime) = 0;
};

class IStackSizeStateMachine {
public:
    virtual ~IStackSizeStateMachine() = default;
    virtual void GoToIdleState() = 0;
    virtual void GoToAnimateStackSizeState(int currentStackSize, int newStackSize, int newResidualHP) = 0;
    virtual void GoToAnimateResidualHpState(int initialStackSize, int initialResidualHp, int newStackSize,
                                            int newResidualHP) = 0;
};

/// The display above a regiment, with the number of its soldiers and the health of the front soldier.
class UnitViewStackSize : public engine::Component, public IStackSizeStateMachine {
public:
    Ref<::Diza::HealthBar> HealthBar;  // may be null
    Curve StackSizeValueCurve = Curve::EaseInOut(0, 1, 0.6f, 0);
    Curve StackSizeScaleCurve{{{0, 1}, {0.15f, 1.35f}, {0.6f, 1}}};
    Ref<engine::SceneObject> StackSizeScaleTarget;
    Ref<engine::UILabel> SizeLabel;
    Ref<engine::UISprite> ClassIcon;
    Ref<engine::SceneObject> UnitWidget;

    void Init(engine::SceneObject& parent, int initialStackSize, int hpPerSoldier);
    void UpdateStackSize(int newStackSize, int newResidualHP);
    /// Sets the stored values without changing the display.
    void SetStackSize(int newStackSize, int newResidualHP);
    /// Shows the number on a pill of this name, which has the colour of the unit's side.
    void SetPill(const std::string& spriteName);
    /// The number of a unit that has acted is dim.
    void SetDimmed(bool isDimmed);
    /// Destroys the whole scene object.
    virtual void Destroy() { Object().Destroy(); }

    void GoToIdleState() override;
    void GoToAnimateStackSizeState(int currentStackSize, int newStackSize, int newResidualHP) override;
    void GoToAnimateResidualHpState(int initialStackSize, int initialResidualHp, int newStackSize,
                                    int newResidualHP) override;

    void OnFrame() override;

    FIELDS(HealthBar, StackSizeValueCurve, StackSizeScaleCurve, StackSizeScaleTarget, SizeLabel, ClassIcon, UnitWidget)

protected:
    void ShowAtOnce(int stackSize, int hpPerSoldier);
    void UpdateState();

private:
    int _currentStackSize = 0;
    int _currentResidualHp = 0;
    int _hpPerSoldier = 0;
    Ptr<IAnimationState> _currentState;
};

/// Animates the amount label of a portrait.
class UnitViewStackSizeAnimator final : public UnitViewStackSize, public IPortraitStackSize {
public:
    void StartAt(int stackSize, engine::UILabel& label) override {
        Init(stackSize, WholeSoldier, label, label.Object());
    }
    void ChangeTo(int stackSize) override { UpdateStackSize(stackSize, WholeSoldier); }
    void Init(int initialStackSize, int hpPerSoldier, engine::UILabel& sizeLabel,
              engine::SceneObject& stackSizeScaleTarget);
    void Destroy() override {}
    void OnFrame() override { UpdateState(); }

private:
    static constexpr int WholeSoldier =
        10;  // hit points per soldier; any value works, since portraits have no health bar
};

}  // namespace Diza
