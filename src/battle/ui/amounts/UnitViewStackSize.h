#pragma once
#include "battle/ui/amounts/HealthBar.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Diza {

/// What a stack-size display is doing: resting, sliding its bar or counting.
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

/// The number of soldiers over a regiment, and the health of its front soldier.
class UnitViewStackSize : public engine::Component, public IStackSizeStateMachine {
public:
    Ref<::Diza::HealthBar> HealthBar;  // may be absent
    Curve StackSizeValueCurve = Curve::EaseInOut(0, 1, 0.6f, 0);
    Curve StackSizeScaleCurve{{{0, 1}, {0.15f, 1.35f}, {0.6f, 1}}};
    Ref<engine::SceneObject> StackSizeScaleTarget;
    Ref<engine::UILabel> SizeLabel;
    Ref<engine::UISprite> ClassIcon;
    Ref<engine::SceneObject> UnitWidget;

    void Init(engine::SceneObject& parent, int initialStackSize, int hpPerSoldier);
    void UpdateStackSize(int newStackSize, int newResidualHP);
    /// Nothing is shown of it.
    void SetStackSize(int newStackSize, int newResidualHP);
    /// The whole object.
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

/// The same for the amount label of a portrait.
class UnitViewStackSizeAnimator final : public UnitViewStackSize {
public:
    void Init(int initialStackSize, int hpPerSoldier, engine::UILabel& sizeLabel,
              engine::SceneObject& stackSizeScaleTarget);
    void Destroy() override {}
    void OnFrame() override { UpdateState(); }
};

}  // namespace Diza
