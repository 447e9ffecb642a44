/*
 * Runs each layer of a controller as its own state machine with one current state and one
 * ClipPlay. In a frame, Move advances the clip, tells the behaviours, looks for a transition,
 * resets its triggers, enters the next state and repeats this with the time that is left. Events
 * and hooks can change the state in the middle of that, so Enter counts its calls and Move looks
 * at the state again after each callback. The parameters belong to the whole machine, so a trigger
 * used by one layer is gone for the layers after it.
 */
#include "engine/Errors.h"
#include "engine/animation/AnimatorMachine.h"
#include "engine/animation/PlainEvents.h"
#include "engine/scene/copying.h"

namespace engine {
namespace {

/// The largest number of states entered in one frame. Only a circle of transitions leads to more.
constexpr int MostSteps = 8;

/// Runs an authored controller.
class ControllerMachine final : public AnimatorMachine {
public:
    ControllerMachine(Animator& animator, const AnimatorController& controller)
        : AnimatorMachine(animator, &controller, controller, controller.parameters) {
        for (const AnimatorLayer& layer : controller.layers) {
            // A Layer refers to the controller's own layer instead of copying it, so the
            // controller's layers must stay in place while the machine lives.
            Layer& own = _layers.emplace_back(layer);
            // States without behaviours get an empty list too, so that a state's index fits both
            // lists.
            for (const AnimatorState& state : layer.states) own.behaviours.push_back(CopiesOf(state));
        }
    }

    void Begin() override {
        for (size_t i = 0; i < _layers.size(); ++i) {
            const AnimatorLayer& layer = _layers[i].layer;
            // If the start name fits no state, the first state is used. A layer without states
            // enters -1.
            const int first = FindState(layer, layer.start);
            // Shown at once, so that something that fades in is never visible before.
            if (Enter(i, first < 0 && !layer.states.empty() ? 0 : first)) _layers[i].play.Show();
        }
    }

    void End() override {
        for (size_t i = 0; i < _layers.size(); ++i) Enter(i, -1);
    }

    void Play(NameKey state, int layer, float normalizedTime) override {
        for (size_t i = 0; i < _layers.size(); ++i) {
            if (layer != Animator::AllLayers && layer != static_cast<int>(i)) continue;
            const int place = FindState(_layers[i].layer, state);
            if (place < 0) continue;
            // If a behaviour has entered another state meanwhile, the jump would hit the wrong
            // clip.
            if (!Enter(i, place)) continue;
            ClipPlay& play = _layers[i].play;
            // Jump takes seconds: 0.5 in a clip of 2 seconds jumps to 1. Negative times count as
            // 0.
            play.Jump(std::max(normalizedTime, 0.0f) * play.Length());
            play.Show();
        }
    }

    AnimatorStateInfo State(int layer) const override {
        if (layer < 0 || layer >= LayerCount() || _layers[static_cast<size_t>(layer)].state < 0) return {};
        const Layer& own = _layers[static_cast<size_t>(layer)];
        return Describe(NameHash(own.State().name), own.play, own.Loops());
    }
    int LayerCount() const override { return static_cast<int>(_layers.size()); }

    bool Move(double seconds) override {
        bool moves = false;
        for (size_t i = 0; i < _layers.size(); ++i)
            if (_layers[i].state >= 0) moves |= Move(i, seconds);
        return moves;
    }

    // Only the clips' times go on here: no transition is taken and no behaviour is told.
    void Skip(double seconds) override {
        for (Layer& layer : _layers)
            if (layer.state >= 0) layer.play.Skip(seconds * SpeedOf(layer.State()), layer.Loops());
    }

private:
    struct Layer {
        explicit Layer(const AnimatorLayer& layer) : layer(layer) {}
        // Needs a state of at least 0; for -1 the index would lie far outside the list.
        const AnimatorState& State() const { return layer.states[static_cast<size_t>(state)]; }
        bool Loops() const { return State().loop || (play.Clip() && play.Clip()->Loops()); }

        const AnimatorLayer& layer;
        int state = -1;
        int entries = 0;  // counts the states entered, to notice changes during callbacks
        // Set while OnLeave runs. A state entered from within that hook then doesn't raise OnLeave
        // a second time.
        bool isLeaving = false;
        ClipPlay play;
        std::vector<std::vector<Ptr<StateBehaviour>>> behaviours;  // by state
    };

    // Each machine gets its own copies, so that animators with the same controller don't share the
    // fields of its behaviours. Behaviours whose class isn't known or isn't an asset are left out.
    static std::vector<Ptr<StateBehaviour>> CopiesOf(const AnimatorState& state) {
        std::vector<Ptr<StateBehaviour>> copies;
        for (const Ptr<StateBehaviour>& behaviour : state.behaviours) {
            const StateBehaviour& authored = *behaviour;
            const Class* which = Class::Find(typeid(authored));
            if (!which || !which->IsAsset()) continue;
            const Ptr<Asset> copy = which->NewAsset();
            FieldCopier().Copy(*which, which->Self(*copy), which->Self(const_cast<StateBehaviour&>(authored)));
            copies.push_back(copy.As<StateBehaviour>());
        }
        return copies;
    }

    static int FindState(const AnimatorLayer& layer, NameKey name) {
        const auto state =
            std::ranges::find_if(layer.states, [&](const AnimatorState& one) { return name == one.name; });
        return state == layer.states.end() ? -1 : static_cast<int>(state - layer.states.begin());
    }

    // The parameter is a factor: speed 2 with a parameter of 0.5 gives 1, and a parameter of 0
    // halts the clip.
    double SpeedOf(const AnimatorState& state) const {
        return state.speedParameter.empty() ? state.speed : state.speed * Value(state.speedParameter);
    }

    void Tell(size_t layer, void (StateBehaviour::*hook)(Animator&, const AnimatorStateInfo&, int)) {
        // Kept for the whole loop, so that all behaviours of this state are told even if one of
        // them enters another state. Each has its own Try, so a failing one doesn't hold up the
        // rest.
        const int state = _layers[layer].state;
        if (state < 0) return;
        for (const Ptr<StateBehaviour>& behaviour : _layers[layer].behaviours[static_cast<size_t>(state)])
            Errors::Try(&_animator, [&] {
                ((*behaviour).*hook)(_animator, State(static_cast<int>(layer)), static_cast<int>(layer));
            });
    }

    /// Enters a state, or none for -1. Returns false if a behaviour has entered another one meanwhile.
    bool Enter(size_t place, int state, float fade = 0) {
        Layer& layer = _layers[place];
        // Say this call gets 5 and OnLeave calls Play, whose Enter gets 6 and finishes. Back here
        // 5 is no longer the latest, so this call gives up and the newer state stays.
        const int entry = ++layer.entries;
        if (!layer.isLeaving) {
            layer.isLeaving = true;
            Tell(place, &StateBehaviour::OnLeave);
            layer.isLeaving = false;
            if (entry != layer.entries) return false;
        }
        layer.state = state;
        if (state < 0) {
            layer.play.End();
            return true;
        }
        const AnimatorState& entered = layer.State();
        const Ref<AnimationClip> clip =
            entered.clip ? entered.clip : Ref<AnimationClip>(PlainEvents::Current().ClipFor(entered.name));
        layer.play.SetRate(entered.rate);
        layer.play.Begin(_animator.Object(), clip, 0, fade);
        // The clip has begun by now, so OnEnter already gets the new state's info, and a state it
        // enters replaces this one completely.
        Tell(place, &StateBehaviour::OnEnter);
        return entry == layer.entries;
    }

    /// Returns the first transition that can be taken, or null.
    const AnimatorTransition* FindWay(const Layer& layer, bool isAtEnd) const {
        const AnimatorState& state = layer.State();
        for (const AnimatorTransition& way : layer.layer.transitions) {
            const bool isFromAny = way.from == "any";
            if (!isFromAny && way.from != state.name) continue;
            const auto holds = [&](const AnimatorCondition& one) {
                // A condition on an unknown parameter never holds.
                return Find(one.parameter) >= 0 && Approximately(Value(one.parameter), one.value);
            };
            // A transition without conditions waits for the end of the clip; one with conditions
            // is taken as soon as all of them hold, even in the middle.
            if (way.conditions.empty() ? !isAtEnd : !std::ranges::all_of(way.conditions, holds)) continue;
            // A transition from "any" to the current state needs a trigger. With a plain flag it would be taken in
            // every frame.
            if (isFromAny && way.to == state.name && !HasTrigger(way)) continue;
            // A transition to a missing state is passed over, and later ones still get their
            // chance.
            if (FindState(layer.layer, way.to) >= 0) return &way;
        }
        return nullptr;
    }

    bool IsTrigger(NameKey parameter) const {
        const int place = Find(parameter);
        return place >= 0 && _parameters[static_cast<size_t>(place)].kind == AnimatorParameterKind::Trigger;
    }
    bool HasTrigger(const AnimatorTransition& way) const {
        return std::ranges::any_of(way.conditions,
                                   [&](const AnimatorCondition& one) { return IsTrigger(one.parameter); });
    }

    bool Move(size_t place, double seconds) {
        Layer& layer = _layers[place];
        double left = seconds;
        for (int step = 0; step < MostSteps; ++step) {
            const double speed = SpeedOf(layer.State());
            // A looping clip is never over, so its end shows in a loop count that has grown during
            // the advance.
            const int loops = layer.play.Loops();
            const std::optional<double> rest = layer.play.Advance(left * speed, layer.Loops(), _animator.FiresEvents());
            if (layer.state < 0)  // an event has deactivated the object
                return false;
            // Later steps belong to the same frame, so behaviours are told just once.
            if (step == 0) Tell(place, &StateBehaviour::OnFrame);
            if (layer.state < 0) return false;
            const AnimatorTransition* way = FindWay(layer, layer.play.IsOver() || layer.play.Loops() > loops);
            // Tells whether the layer needs more frames. A silent clip still does until it ends,
            // or when it loops and a transition waits for that end. A silent loop without
            // behaviours and without such a transition can rest.
            if (!way)
                return !layer.behaviours[static_cast<size_t>(layer.state)].empty() || !layer.play.IsSilent() ||
                       (!layer.play.IsOver() && (!layer.Loops() || HasWayAtEnd(layer)));
            // Reset before Enter, so that a trigger which OnEnter sets again is kept, and the next
            // step doesn't take the old one twice.
            for (const AnimatorCondition& condition : way->conditions)
                if (IsTrigger(condition.parameter)) Set(condition.parameter, 0);
            Enter(place, FindState(layer.layer, way->to), way->fade);
            if (layer.state < 0) return false;
            // The rest is in clip time. With 0.1 seconds left at speed 2 and 0.05 to the clip's
            // end, the rest is 0.15, which gives the next state 0.075 seconds. A clip left before
            // its end passes on 0, and so does a speed of 0, which can't be divided by.
            left = rest && speed > 0 ? *rest / speed : 0;  // the rest belongs to the next state
        }
        return true;
    }

    static bool HasWayAtEnd(const Layer& layer) {
        return std::ranges::any_of(layer.layer.transitions, [&](const AnimatorTransition& way) {
            return way.conditions.empty() && (way.from == "any" || way.from == layer.State().name);
        });
    }

    std::vector<Layer> _layers;
};

}  // namespace

std::shared_ptr<AnimatorMachine> AnimatorMachine::MakeFollowing(Animator& animator,
                                                                const AnimatorController& controller) {
    return std::make_shared<ControllerMachine>(animator, controller);
}

}  // namespace engine
