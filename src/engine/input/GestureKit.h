#pragma once
#include "base/Event.h"
#include "engine/Component.h"
#include "engine/described.h"

namespace engine {

class GestureRecognizer;

enum class GesturePhase { None = 0, Started = 1, Updated = 2, Ended = 3 };
ENUM_NAMES(GesturePhase, None, Started, Updated, Ended)
enum class GestureState { Possible, Recognized, Failed };
ENUM_NAMES(GestureState, Possible, Recognized, Failed)

/// One gesture as it goes on. Positions are pixels from the bottom left.
class Gesture {
public:
    struct Finger {
        int index = 0;
        Vec2 position;
        Vec2 previousPosition;
    };

    GestureRecognizer* recognizer = nullptr;
    GesturePhase phase = GesturePhase::None;
    std::vector<Finger> fingers;
    Vec2 position; // the middle of the fingers
    Vec2 startPosition;
    Vec2 delta;           // since the last event
    float pinchDelta = 0; // pixels; apart is positive
    int taps = 0;
    Ref<SceneObject> selection; // under a single finger, in the UI or in the scene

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

/// Raises its event and then sends an action to its object, or to an authored target.
class GestureRecognizer : public Component {
public:
    Event<Gesture&> gesture;

    /// Those that go on now.
    const std::vector<Ptr<Gesture>>& Gestures() const { return _gestures; }

    void OnCreated() override;
    void OnDestroyed() override;

    FIELDS(target)

protected:
    friend class GestureInput;

    void Tell(const Ptr<Gesture>& which, std::string_view action);

    std::vector<Ptr<Gesture>> _gestures;

private:
    Ref<SceneObject> target;
};

/// OnTap, or OnDoubleTap for two. A single tap does not wait for a double one.
class TapRecognizer : public GestureRecognizer {
public:
    int RequiredTaps() const { return requiredTaps; }
    void SetRequiredTaps(int count) { requiredTaps = count; }

    FIELDS_OF(GestureRecognizer, requiredTaps, moveTolerance, maximumDuration, maximumDelay)

private:
    friend class GestureInput;
    int requiredTaps = 1;
    float moveTolerance = 20;      // pixels
    float maximumDuration = 0.5f;  // seconds that the finger may rest
    float maximumDelay = 0.35f;    // seconds between taps
};
DESCRIBED_ONCE(TapRecognizer)

/// OnDrag, for one finger.
class DragRecognizer : public GestureRecognizer {
public:
    FIELDS_OF(GestureRecognizer, moveTolerance)

private:
    friend class GestureInput;
    float moveTolerance = 8;
};
DESCRIBED_ONCE(DragRecognizer)

/// OnPinch, for two.
class PinchRecognizer : public GestureRecognizer {
public:
    FIELDS_OF(GestureRecognizer, moveTolerance)

private:
    friend class GestureInput;
    float moveTolerance = 4;
};
DESCRIBED_ONCE(PinchRecognizer)

/// Marks the object that content has put the kit on.
class TouchGestures : public Component {
public:
    FIELDS()
};
DESCRIBED_ONCE(TouchGestures)

} // namespace engine
