#pragma once
#include "base/vectors.h"
#include "engine/animation/AnimationClip.h"

namespace engine {

class Component;

/// A clip at work on an object: shows what its tracks say, and raises its events. Each event passed is raised once, in
/// order of time and with the object as it is at that moment, however long the frame. The clip's end belongs to it.
class ClipPlay {
public:
    /// Raises nothing. What is shown now is led over to the clip within the fade.
    void Begin(SceneObject& object, Ref<AnimationClip> clip, double time = 0, double fade = 0);
    /// It changes what others move as well: places and numbers are added, sizes multiplied, turns start from what it
    /// has found. So several of them may run at once, and leave no trace when they end as they began.
    void SetAdditive(bool isAdditive) { _isAdditive = isAdditive; }
    /// To another time, raising nothing on the way.
    void Jump(double time);
    /// Stays as it is, and raises nothing more.
    void End();

    /// Seconds of the clip; backwards nothing is raised. What is left of them beyond the end of a clip that does not
    /// loop; none while it goes on, or when an event has put an end to it.
    std::optional<double> Advance(double seconds, bool loops, bool raisesEvents = true);
    /// Passes time of which nothing can be seen or heard.
    void Skip(double seconds, bool loops);
    void Show();

    const Ref<AnimationClip>& Clip() const { return _clip; }
    double Time() const { return _time; }
    double Length() const;
    /// The whole part counts the loops.
    double NormalizedTime() const;
    int Loops() const { return _loops; }
    /// At the end, and not looping.
    bool IsOver() const { return _isOver; }
    /// Whether time changes nothing that could be seen or heard.
    bool IsSilent() const;
    /// Grows with each Begin, Jump and End.
    int Jumps() const { return _jumps; }

private:
    /// One property that tracks move: a number of a field, or all three of a place, a turn or a size.
    struct Target {
        enum class What { Position, Rotation, Scale, Field } what;
        Ref<SceneObject> object;
        Ref<Component> component;  // of a field
        void* field = nullptr;
        const Kind* kind = nullptr;
        int tracks[3] = {-1, -1, -1};
        Vec3 start;                        // as the clip has found it
        mutable std::optional<Vec3> part;  // of what is there now, when it is additive
    };

    void Bind();
    void Bind(int track);
    static void BindField(const AnimationTrack& track, SceneObject& object, Target& target);
    void Show(const Target& target, float time, float weight) const;
    void ShowAdditive(const Target& target, float time) const;
    static Vec3 Read(const Target& target);
    static void Write(const Target& target, const Vec3& value);
    /// False when an event has put an end to it.
    bool RaiseUpTo(double time, bool raisesEvents);

    Ref<SceneObject> _object;
    Ref<AnimationClip> _clip;
    double _time = 0;
    size_t _nextEvent = 0;
    int _loops = 0;
    int _jumps = 0;
    bool _isOver = true;
    bool _isAdditive = false;
    double _fade = 0;
    double _faded = 0;
    int _boundVersion = 0;  // of the clip
    std::vector<Target> _targets;
};

/// Calls the event's action on the components of an object. A missing receiver is a warning, told once. A plain event
/// is then heard within the view that the object is a part of, or by nobody.
void SendEvent(SceneObject& object, const AnimationEvent& event, bool isPlain = false);
/// A warning that is told once, not each frame.
void WarnOnce(const Object* context, const std::string& text);

}  // namespace engine
