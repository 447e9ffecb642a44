#include "battle/ui/amounts/UnitViewStackSize.h"
#include "battle/ui/MathUtils.h"
#include "battle/ui/amounts/AmountLabelAnimator.h"
#include "engine/Player.h"

namespace Diza {

namespace {

float ShareOfSoldier(int hp, int hpPerSoldier) {
    return hpPerSoldier > 0 ? static_cast<float>(hp) / static_cast<float>(hpPerSoldier) : 0;
}

/// Stores the values that are shown, from which the next animation starts.
class IdleState final : public IAnimationState {
public:
    IdleState(IStackSizeStateMachine& machine, int stackSize, int hp)
        : _machine(machine), _stackSize(stackSize), _hp(hp) {}

    void UpdateStackSize(int newStackSize, int newResidualHP) override {
        if (newStackSize == _stackSize)
            _machine.GoToAnimateResidualHpState(newStackSize, _hp, newStackSize, newResidualHP);
        else
            _machine.GoToAnimateStackSizeState(_stackSize, newStackSize, newResidualHP);
    }
    void Update(float) override {}

private:
    IStackSizeStateMachine& _machine;
    int _stackSize, _hp;
};

/// Animates the number. A new number restarts the animation.
class AnimateStackSizeState final : public IAnimationState {
public:
    AnimateStackSizeState(UnitViewStackSize& display, int startStackSize)
        : _display(display), _startStackSize(startStackSize) {}

    void UpdateStackSize(int newStackSize, int) override {
        _count =
            Make<AmountLabelAnimator>(_display.SizeLabel, _display.StackSizeValueCurve, _display.StackSizeScaleCurve,
                                      _display.StackSizeScaleTarget, _startStackSize, newStackSize);
    }
    void Update(float deltaTime) override {
        _count->Update(deltaTime);
        if (_count->IsFinished()) _display.GoToIdleState();
    }

private:
    UnitViewStackSize& _display;
    int _startStackSize;
    Ptr<AmountLabelAnimator> _count;
};

/// Animates the health bar. A new value waits until the bar has faded out.
class AnimateResidualHpState final : public IAnimationState {
public:
    AnimateResidualHpState(UnitViewStackSize& display, int startStackSize, int startHp, int hpPerSoldier)
        : _display(display), _startStackSize(startStackSize), _hpPerSoldier(hpPerSoldier) {
        if (_display.HealthBar) _display.HealthBar->SetProgressImmediately(ShareOfSoldier(startHp, hpPerSoldier));
    }

    void UpdateStackSize(int newStackSize, int newResidualHP) override {
        _endStackSize = newStackSize;
        _endHP = newResidualHP;
        if (newStackSize == _startStackSize && _display.HealthBar)
            _display.HealthBar->SetProgress(ShareOfSoldier(newResidualHP, _hpPerSoldier));
    }
    void Update(float) override {
        if (_display.HealthBar && !_display.HealthBar->IsFinished()) return;
        if (_endStackSize == _startStackSize)
            _display.GoToIdleState();
        else
            _display.GoToAnimateStackSizeState(_startStackSize, _endStackSize, _endHP);
    }

private:
    UnitViewStackSize& _display;
    int _startStackSize, _hpPerSoldier;
    int _endStackSize = 0, _endHP = 0;
};

}  // namespace

void UnitViewStackSize::Init(engine::SceneObject& parent, int initialStackSize, int hpPerSoldier) {
    MathUtils::SetParent(Object(), &parent);
    Transform().SetLocalPosition({});
    ShowAtOnce(initialStackSize, hpPerSoldier);
}

void UnitViewStackSize::ShowAtOnce(int stackSize, int hpPerSoldier) {
    _hpPerSoldier = hpPerSoldier;
    SetStackSize(stackSize, hpPerSoldier);
    if (HealthBar) HealthBar->SetProgressImmediately(1);
    SizeLabel->SetText(std::to_string(stackSize));
    GoToIdleState();
}

void UnitViewStackSize::SetStackSize(int newStackSize, int newResidualHP) {
    _currentStackSize = newStackSize;
    _currentResidualHp = newResidualHP;
}

void UnitViewStackSize::UpdateStackSize(int newStackSize, int newResidualHP) {
    SetStackSize(newStackSize, newResidualHP);
    const Ptr<IAnimationState> state = _currentState;  // the call may replace _currentState
    state->UpdateStackSize(newStackSize, newResidualHP);
}

void UnitViewStackSize::GoToIdleState() {
    _currentState = Make<IdleState>(*this, _currentStackSize, _currentResidualHp);
}

void UnitViewStackSize::GoToAnimateStackSizeState(int currentStackSize, int newStackSize, int newResidualHP) {
    _currentState = Make<AnimateStackSizeState>(*this, currentStackSize);
    _currentState->UpdateStackSize(newStackSize, newResidualHP);
}

void UnitViewStackSize::GoToAnimateResidualHpState(int initialStackSize, int initialResidualHp, int newStackSize,
                                                   int newResidualHP) {
    _currentState = Make<AnimateResidualHpState>(*this, initialStackSize, initialResidualHp, _hpPerSoldier);
    _currentState->UpdateStackSize(newStackSize, newResidualHP);
}

void UnitViewStackSize::SetPill(const std::string& spriteName) {
    StackSizeScaleTarget->Get<engine::UISprite>()->SetSpriteName(spriteName);
}

void UnitViewStackSize::SetDimmed(bool isDimmed) {
    const Color tint = isDimmed ? Color(0.5f, 0.5f, 0.55f, 1) : Color::White;
    StackSizeScaleTarget->Get<engine::UISprite>()->SetColor(tint);
    SizeLabel->SetColor(isDimmed ? Color(0.7f, 0.7f, 0.75f, 1) : Color::White);
}

void UnitViewStackSize::OnFrame() {
    MathUtils::TiltToCamera(*UnitWidget);
    UpdateState();
}

void UnitViewStackSize::UpdateState() {
    if (const Ptr<IAnimationState> state = _currentState)
        state->Update(static_cast<float>(engine::Player::Clock().DeltaTime()));
}

void UnitViewStackSizeAnimator::Init(int initialStackSize, int hpPerSoldier, engine::UILabel& sizeLabel,
                                     engine::SceneObject& stackSizeScaleTarget) {
    SizeLabel = sizeLabel;
    StackSizeScaleTarget = stackSizeScaleTarget;
    ShowAtOnce(initialStackSize, hpPerSoldier);
}

}  // namespace Diza
