#pragma once
#include "base/Event.h"
#include "engine/input/Touches.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

class GestureRecognizer;
class Screen;

enum class GesturePhase { None = 0, Started = 1, Updated = 2, Ended = 3 };
ENUM_NAMES(GesturePhase, None, Started, Updated, Ended)
/// Recognized: the fingers make this gesture. Ended: they were lifted. Failed: they make another gesture, or a listener
/// has cancelled this one.
enum class GestureState { Possible, Recognized, Ended, Failed };
ENUM_NAMES(GestureState, Possible, Recognized, Ended, Failed)

/// A gesture in progress. Positions are in pixels from the bottom left.
class Gesture {
public:
    struct Finger {
        int index = 0;
        Vec2 position;
        Vec2 previousPosition;  // at the last event
    };

    GestureRecognizer* recognizer = nullptr;
    GesturePhase phase = GesturePhase::None;  // None for taps
    std::vector<Finger> fingers;
    Vec2 position;  // the centre of the fingers
    Vec2 startPosition;
    /// The movement since the last event. If the finger was still moving when a drag ended, the last event repeats the
    /// last movement, so that the dragged thing can coast.
    Vec2 delta;
    float pinchDelta = 0;  // change of the distance between the fingers, in pixels
    int taps = 0;
    Ref<SceneObject> selection;  // the object under a single finger, in the UI or in the scene

    GestureState State() const { return _state; }
    /// After Failed the gesture sends nothing more.
    void SetState(GestureState state) { _state = state; }

private:
    GestureState _state = GestureState::Possible;
};

/// Settings for all gestures. Drags and pinches also start on widgets; filters can prevent that.
struct GestureKit {
    using Filter = std::function<bool(int finger, Vec2 position)>;

    /// Returns false while the game quits.
    static bool Exists();
    /// Sets the owner's filter, which is removed when the owner is destroyed. Each filter is called when a finger goes
    /// down. All must return true, otherwise the finger is ignored until it lifts.
    static void SetFilter(const base::Object* owner, Filter filter);
    static void RemoveFilter(const base::Object* owner);
    /// In the order of their creation.
    static const std::vector<GestureRecognizer*>& Recognizers();
};

/// A finger that all filters have accepted.
struct GestureFinger {
    int index = 0;
    Vec2 position;
    Vec2 start;  // its position when the number of fingers last changed
    Ref<SceneObject> selection;
    std::shared_ptr<Touch> touch;  // null for the wheel
    double heardAt = 0;            // when it last went down or moved, in unscaled time

    /// A tap on a widget isn't meant for the scene.
    bool CanTap() const { return !touch->isOnUI && !touch->hasDragged; }
};
using GestureFingers = std::vector<GestureFinger>;

/// The base of the recognisers. It raises `gesture`, then sends an action to the target, which by default is its own
/// object.
class GestureRecognizer : public Component {
public:
    Event<Gesture&> gesture;

    /// The gestures in progress.
    const std::vector<Ptr<Gesture>>& Gestures() const { return _gestures; }

    void OnCreated() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    FIELDS(target)

protected:
    friend class GestureInput;

    /// Called when a finger goes down; it is the last one in the list.
    virtual void FingerDown(const GestureFingers& fingers) = 0;
    /// Called at most once per frame, for all moves in it.
    virtual void FingersMoved(const GestureFingers& fingers) = 0;
    virtual void FingerUp(const GestureFinger& lifted) = 0;
    /// Recognisers with a lower rank are called first.
    virtual int Rank() const { return 0; }

    Gesture& Begin(const GestureFingers& fingers, Vec2 start);
    /// Returns null if there is no gesture or if it has ended or failed.
    Gesture* Ongoing() const;
    /// Copies the positions of the fingers to the gesture. Returns false if none has moved.
    static bool Follow(Gesture& which, const GestureFingers& fingers);
    void Tell(std::string_view action);
    /// Sends the end of the gesture in progress, if there is one.
    void End(std::string_view action, Vec2 swing = {});
    /// Returns a tolerance in pixels of this screen. They are given for one of 160 pixels per inch.
    float OnScreen(float tolerance) const;
    /// Called when a gesture ends for another reason than a lifted finger.
    virtual void Stop() { _gestures.clear(); }

    std::vector<Ptr<Gesture>> _gestures;  // holds at most one

private:
    Service<Screen> _screen{this};
    Ref<SceneObject> target;
};

/// Sends OnTap, or OnDoubleTap for two taps. Single taps don't wait for a second one. They are sent first, so that a
/// listener can prevent the double tap.
class TapRecognizer : public GestureRecognizer {
public:
    int RequiredTaps() const { return requiredTaps; }
    void SetRequiredTaps(int count) { requiredTaps = count; }

    FIELDS_OF(GestureRecognizer, requiredTaps, maximumDuration, maximumDelay)

protected:
    void FingerDown(const GestureFingers& fingers) override;
    void FingersMoved(const GestureFingers& fingers) override;
    void FingerUp(const GestureFinger& lifted) override;
    int Rank() const override { return requiredTaps; }

private:
    int requiredTaps = 1;
    float maximumDuration = 1;   // longest time that the finger may be down, in seconds
    float maximumDelay = 0.35f;  // longest time between two taps, in seconds

    Vec2 _place;         // position of the last press
    double _change = 0;  // when the finger last went down or lifted
};
DESCRIBED_ONCE(TapRecognizer)

/// Sends OnDrag while one finger moves.
class DragRecognizer : public GestureRecognizer {
public:
    FIELDS_OF(GestureRecognizer, moveTolerance)

protected:
    void FingerDown(const GestureFingers& fingers) override;
    void FingersMoved(const GestureFingers& fingers) override;
    void FingerUp(const GestureFinger& lifted) override;
    void Stop() override;

private:
    float moveTolerance = 8;
    double _lastMove = 0;
};
DESCRIBED_ONCE(DragRecognizer)

/// Sends OnPinch while two fingers change their distance.
class PinchRecognizer : public GestureRecognizer {
public:
    FIELDS_OF(GestureRecognizer, moveTolerance)

protected:
    void FingerDown(const GestureFingers& fingers) override;
    void FingersMoved(const GestureFingers& fingers) override;
    void FingerUp(const GestureFinger& lifted) override;
    void Stop() override;

private:
    float moveTolerance = 4;
};
DESCRIBED_ONCE(PinchRecognizer)

/// Marks the object that holds the recognisers.
class TouchGestures : public Component {
public:
    FIELDS()
};
DESCRIBED_ONCE(TouchGestures)

}  // namespace engine
