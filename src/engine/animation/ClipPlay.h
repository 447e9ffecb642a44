#pragma once
#include "base/vectors.h"
#include "engine/animation/AnimationClip.h"

namespace engine {

class Component;

/// Plays a clip on an object. Each event is raised exactly once and in order, with the object in the pose of that
/// moment, however long the frame is. Events at the very end of the clip are raised too.
class ClipPlay {
public:
    /// Starts the clip without raising events. With a fade, the object blends from its current pose into the clip.
    void Begin(SceneObject& object, Ref<AnimationClip> clip, double time = 0, double fade = 0);
    /// An additive clip is combined with other changes of the same properties: positions and numbers are added, scales
    /// are multiplied, rotations are added to the initial one. Several can run at once, and a clip that ends as it
    /// began leaves no trace.
    void SetAdditive(bool isAdditive) { _isAdditive = isAdditive; }
    /// Shows only so many poses in a second; 0 for every frame. While the clip fades in, it is smooth.
    void SetRate(float posesPerSecond) { _rate = posesPerSecond; }
    /// Jumps to a time without raising events.
    void Jump(double time);
    /// Stops the clip and leaves the object as it is.
    void End();

    /// Advances the clip. Going backwards raises no events. When a clip that doesn't loop ends, this returns the
    /// seconds that remain after its end. Returns nothing if the clip continues or an event has stopped it.
    std::optional<double> Advance(double seconds, bool loops, bool raisesEvents = true);
    /// Advances through time in which nothing is visible and no event is raised.
    void Skip(double seconds, bool loops);
    void Show();

    const Ref<AnimationClip>& Clip() const { return _clip; }
    double Time() const { return _time; }
    double Length() const;
    /// The integer part is the number of completed loops.
    double NormalizedTime() const;
    int Loops() const { return _loops; }
    /// Whether a clip that doesn't loop has reached its end.
    bool IsOver() const { return _isOver; }
    /// Whether advancing the clip has no effect, because it is over or has neither tracks nor events.
    bool IsSilent() const;
    /// Grows with each call of Begin, Jump and End.
    int Jumps() const { return _jumps; }

private:
    /// A property that tracks animate: one number of a field, or the whole position, rotation or scale.
    struct Target {
        enum class What { Position, Rotation, Scale, Field } what;
        Ref<SceneObject> object;
        Ref<Component> component;  // the component with the field
        void* field = nullptr;
        const Kind* kind = nullptr;
        int tracks[3] = {-1, -1, -1};
        Vec3 start;                        // value when the clip began
        mutable std::optional<Vec3> part;  // for additive clips: their share in the current value
    };

    void Bind();
    void Bind(int track);
    static void BindField(const AnimationTrack& track, SceneObject& object, Target& target);
    void Show(const Target& target, float time, float weight) const;
    void ShowAdditive(const Target& target, float time) const;
    static Vec3 Read(const Target& target);
    static void Write(const Target& target, const Vec3& value);
    /// Raises the events up to a time. Returns false if one of them has stopped or restarted the clip.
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
    float _rate = 0;
    int64_t _pose = -1;     // the number of the pose that is shown
    int _boundVersion = 0;  // the clip's version for which _targets were made
    std::vector<Target> _targets;
};

/// Calls the event's action on the components of an object. If there is no receiver, this warns once. Plain events are
/// also sent to other objects of the same view, and may have no receiver.
void SendEvent(SceneObject& object, const AnimationEvent& event, bool isPlain = false);
/// Gives each warning only once, instead of in every frame.
void WarnOnce(const Object* context, const std::string& text);

}  // namespace engine
