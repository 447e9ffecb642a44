#pragma once
#include "base/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

class GestureRecognizer;

enum class GesturePhase { None = 0, Started = 1, Updated = 2, Ended = 3 };
ENUM_NAMES(GesturePhase, None, Started, Updated, Ended)
/// Recognized: it is this gesture. Ended: its fingers have lifted. Failed: it is not, or is no longer wanted.
enum class GestureState { Possible, Recognized, Ended, Failed };
ENUM_NAMES(GestureState, Possible, Recognized, Ended, Failed)

/// One gesture as it goes on. Positions are pixels from the bottom left.
class Gesture {
public:
    struct Finger {
        int index = 0;
        Vec2 position;
        Vec2 previousPosition;  // at the last event
    };

    GestureRecognizer* recognizer = nullptr;
    GesturePhase phase = GesturePhase::None;  // taps have none
    std::vector<Finger> fingers;
    Vec2 position;  // the middle of the fingers
    Vec2 startPosition;
    /// Since the last event. A drag that ends in full swing repeats its last move, so that what it moved can glide on.
    Vec2 delta;
    float pinchDelta = 0;  // pixels; apart is positive
    int taps = 0;
    Ref<SceneObject> selection;  // under a single finger, in the UI or in the scene

    GestureState State() const { return _state; }
    /// Failed ends it: nothing more comes of it.
    void SetState(GestureState state) { _state = state; }

private:
    GestureState _state = GestureState::Possible;
};

/// Knows gestures of any number of fingers. It lets taps on widgets through; the game's filters keep them away.
struct GestureKit {
    using Filter = std::function<bool(int finger, Vec2 position)>;

    /// False while the game quits.
    static bool Exists();
    /// One for each owner, ending with it. Every filter is asked once when a finger goes down; all must agree, and the
    /// answer holds until the finger lifts.
    static void SetFilter(const base::Object* owner, Filter filter);
    static void RemoveFilter(const base::Object* owner);
    /// In order of creation.
    static const std::vector<GestureRecognizer*>& Recognizers();
};

/// A finger that the filters have let through.
struct GestureFinger {
    int index = 0;
    Vec2 position;
    Vec2 start;  // where it was when the last finger came or went
    Ref<SceneObject> selection;
};
using GestureFingers = std::vector<GestureFinger>;

/// Raises its event and then sends an action to its object, or to an authored target.
class GestureRecognizer : public Component {
public:
    Event<Gesture&> gesture;

    /// Those that go on now.
    const std::vector<Ptr<Gesture>>& Gestures() const { return _gestures; }

    void OnCreated() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    FIELDS(target)

protected:
    friend class GestureInput;

    /// The last of them has come.
    virtual void FingerDown(const GestureFingers& fingers) = 0;
    /// Once a frame, for all that has moved in it.
    virtual void FingersMoved(const GestureFingers& fingers) = 0;
    virtual void FingerUp(const GestureFinger& lifted) = 0;
    /// Lower ones are told first.
    virtual int Rank() const { return 0; }

    Gesture& Begin(const GestureFingers& fingers, Vec2 start);
    /// Null when there is none, and when it has failed.
    Gesture* Ongoing() const;
    /// Takes over where its fingers are; false when none of them has moved.
    static bool Follow(Gesture& which, const GestureFingers& fingers);
    void Tell(std::string_view action);
    /// Tells the end of the one that goes on, if there is one.
    void End(std::string_view action, Vec2 swing = {});
    /// An end that was not the player's.
    virtual void Stop() { _gestures.clear(); }

    std::vector<Ptr<Gesture>> _gestures;  // at most one

private:
    Ref<SceneObject> target;
};

/// OnTap, or OnDoubleTap for two. A single tap does not wait for a double one, and is told first: it may stop it.
class TapRecognizer : public GestureRecognizer {
public:
    int RequiredTaps() const { return requiredTaps; }
    void SetRequiredTaps(int count) { requiredTaps = count; }

    FIELDS_OF(GestureRecognizer, requiredTaps, moveTolerance, maximumDuration, maximumDelay)

protected:
    void FingerDown(const GestureFingers& fingers) override;
    void FingersMoved(const GestureFingers& fingers) override;
    void FingerUp(const GestureFinger& lifted) override;
    int Rank() const override { return requiredTaps; }

private:
    int requiredTaps = 1;
    float moveTolerance = 20;      // pixels
    float maximumDuration = 0.5f;  // seconds that the finger may rest
    float maximumDelay = 0.35f;    // seconds between taps

    Vec2 _place;         // of the last press
    double _change = 0;  // when the finger last went down or lifted
};
DESCRIBED_ONCE(TapRecognizer)

/// OnDrag, for one finger.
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

/// OnPinch, for two.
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

/// Marks the object that content has put the kit on.
class TouchGestures : public Component {
public:
    FIELDS()
};
DESCRIBED_ONCE(TouchGestures)

}  // namespace engine
