#include "engine/animation/AnimatorMachine.h"
#include "engine/animation/PlainEvents.h"

namespace engine {
namespace {

/// The states of an animator without a controller. Setting a parameter raises the plain events of its name.
class PlainMachine final : public AnimatorMachine {
public:
    PlainMachine(Animator& animator, const AnimatorController* controller)
        : AnimatorMachine(animator, controller, PlainEvents::Current(), PlainEvents::Current().Parameters()) {
        _runs.push_back(std::make_unique<Run>(Run{-1, 0, {}}));
    }

    /// Restarts the clips that are still playing, because code may be waiting for their events. Undoes the effect of
    /// finished ones, so that fallen units stand again.
    void Begin() override {
        for (const auto& run : _runs) {
            const bool isOver = run->play.IsOver();
            Undo(*run);
            if (!isOver) run->play.Jump(0);
        }
        Play("Idle", 0, 0);
    }

    void Play(NameKey state, int, float normalizedTime) override {
        AnimationClip& clip = PlainEvents::Current().ClipFor(state);
        const float time = std::max(normalizedTime, 0.0f) * clip.Length();
        for (const auto& run : _runs)
            if (run->nameHash == state.Hash() && !run->play.IsOver())
                return run->play.Jump(time);  // a second run would raise its events twice
        Run& run = *_runs.front();
        run.nameHash = state.Hash();
        Begin(run, clip, time);
    }

    AnimatorStateInfo State(int) const override {
        const Run* shown = _runs.front().get();
        for (const auto& run : _runs)
            if (!run->play.IsOver()) shown = run.get();  // the last one started
        return Describe(shown->nameHash, shown->play, Loops(shown->play));
    }
    int LayerCount() const override { return 1; }

    bool Move(double seconds) override {
        bool moves = false;
        for (size_t i = 0; i < _runs.size(); ++i) {  // an index, because events may start more runs
            ClipPlay& play = _runs[i]->play;
            play.Advance(seconds, Loops(play), _animator.FiresEvents());
            moves |= !play.IsOver();
        }
        return moves;
    }

private:
    struct Run {
        int parameter;  // -1 for the state that was last played
        int nameHash;
        ClipPlay play;
    };

    /// Clips without events loop until their parameter is reset, for example walking.
    static bool Loops(const ClipPlay& play) {
        return play.Clip() && play.Clip()->Events().empty() && !play.Clip()->Tracks().empty();
    }

    void Begin(Run& run, AnimationClip& clip, double time = 0) {
        if (run.play.Clip() != &clip) Undo(run);
        run.play.SetAdditive(true);
        run.play.Begin(_animator.Object(), clip, time);
    }

    /// Puts the object back into the pose without this clip.
    static void Undo(Run& run) {
        run.play.Jump(0);
        run.play.Show();
        run.play.End();
    }

    /// Puts the object into the pose at the end of the clip.
    static void Finish(Run& run) {
        if (run.play.IsOver()) return;
        run.play.Jump(run.play.Length());
        run.play.Show();
        run.play.End();
    }

    void OnSet(size_t place) override {
        const AnimatorParameter& parameter = _parameters[place];
        AnimationClip* clip = PlainEvents::Current().ClipFor(parameter, _values[place]);
        const auto known =
            std::ranges::find(_runs, static_cast<int>(place), [](const auto& run) { return run->parameter; });
        if (!clip) {
            if (known != _runs.end()) Finish(**known);
            return;
        }
        // Setting a parameter again restarts a finished clip, because many callers never reset it.
        Run& run =
            known != _runs.end()
                ? **known
                : *_runs.emplace_back(std::make_unique<Run>(Run{static_cast<int>(place), parameter.nameHash, {}}));
        if (run.play.IsOver() || run.play.Clip() != clip) Begin(run, *clip);
    }

    std::vector<std::unique_ptr<Run>> _runs;
};

}  // namespace

std::shared_ptr<AnimatorMachine> AnimatorMachine::MakePlain(Animator& animator, const AnimatorController* controller) {
    return std::make_shared<PlainMachine>(animator, controller);
}

}  // namespace engine
