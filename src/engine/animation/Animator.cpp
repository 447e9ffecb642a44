/*
 * Connects an animated object to the state machine of its controller, which is made when first
 * needed. Setting a parameter or playing a state goes through Wake, which makes up for the time
 * spent at rest and lets Move run again. Move puts the animator back to rest when the machine
 * reports that nothing can change. _begins tells whether the next activation enters the first
 * state or continues.
 */
#include "engine/animation/Animator.h"
#include "engine/Player.h"
#include "engine/animation/AnimatorMachine.h"

namespace engine {

DESCRIBE(Animator)

Animator::Animator() = default;
Animator::~Animator() = default;

std::shared_ptr<AnimatorMachine> Animator::Machine() const {
    if (_machine && _machine->IsOf(controller.Get())) return _machine;
    const auto old = std::exchange(_machine, AnimatorMachine::Make(const_cast<Animator&>(*this)));
    // A copy, because End and Begin may run behaviours that replace the controller and with it
    // _machine.
    const auto made = _machine;
    if (old && !_begins) {
        old->End();
        made->Begin();
    }
    return made;
}

void Animator::Wake() {
    // Cleared first, so the same rest isn't counted twice. A rest from 10 s to 14 s at speed 0.5
    // skips 2 s.
    const double since = std::exchange(_restsSince, -1);
    if (since >= 0) Machine()->Skip((Player::Clock().Time() - since) * speed);
    if (IsActiveAndEnabled()) StartMoving(MotionPhase::Animators);
}

void Animator::SetController(Ref<AnimatorController> value) {
    if (controller == value) return;
    controller = std::move(value);
    // The rest belonged to the old machine.
    _restsSince = -1;
    if (IsActiveAndEnabled()) {
        Machine();
        Wake();
    }
}

void Animator::SetSpeed(float factor) {
    if (speed == factor) return;
    // Before the change, so that the rest counts at the old speed.
    Wake();
    speed = factor;
}

bool Animator::Has(NameKey parameter) const { return Machine()->Find(parameter) >= 0; }

const std::vector<AnimatorParameter>& Animator::Parameters() const { return Machine()->Parameters(); }

bool Animator::Bool(NameKey parameter) const { return Machine()->Value(parameter) != 0; }

void Animator::SetBool(NameKey parameter, bool value) { SetFloat(parameter, value); }

int Animator::Int(NameKey parameter) const { return static_cast<int>(Truncate(Machine()->Value(parameter))); }

void Animator::SetInt(NameKey parameter, int value) { SetFloat(parameter, static_cast<float>(value)); }

float Animator::Float(NameKey parameter) const { return Machine()->Value(parameter); }

void Animator::SetFloat(NameKey parameter, float value) {
    // Bools and ints end up here too, as floats. A missing parameter wakes nothing.
    if (Machine()->Set(parameter, value)) Wake();
}

void Animator::Play(NameKey state, int layer, float normalizedTime) {
    // Comes first, so that the rest is added to the old state and not to the new one.
    Wake();
    Machine()->Play(state, layer, normalizedTime);
}

AnimatorStateInfo Animator::State(int layer) const {
    if (_restsSince >= 0) const_cast<Animator*>(this)->Wake();
    return Machine()->State(layer);
}

int Animator::LayerCount() const { return Machine()->LayerCount(); }

bool Animator::IsInitialized() const { return _machine && !_begins; }

void Animator::Rebind() {
    _restsSince = -1;
    const auto machine = Machine();
    machine->ResetParameters();
    if (!IsActiveAndEnabled()) return;
    _begins = false;
    machine->Begin();
    Wake();
}

void Animator::Update(float seconds) {
    Wake();
    Move(seconds, seconds);
}

void Animator::OnEnabled() {
    if (std::exchange(_begins, false)) {
        _restsSince = -1;
        Machine()->Begin();
    }
    Wake();
}

void Animator::OnDisabled() {
    StopMoving();
    if (Object().IsActiveInHierarchy()) return;  // only the component was disabled; it continues later
    _begins = true;
    if (const auto machine = _machine) machine->End();
}

void Animator::Move(double seconds, double) {
    const auto machine = Machine();
    // The machine is asked first, so it moves even at speed 0.
    const bool goesOn = machine->Move(seconds * speed) && speed != 0;
    // A machine that was replaced during its own move has no say in whether the new one rests.
    if (goesOn || machine != _machine || !IsActiveAndEnabled()) return;
    StopMoving();
    _restsSince = Player::Clock().Time();
}

}  // namespace engine
