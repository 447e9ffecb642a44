/*
 * Plays one clip on one object: it advances the time, raises the events it passes and writes the
 * values of the tracks. Begin sets the clip, the fade and the start time; then Advance goes
 * through the events with RaiseUpTo, which shows the pose of an event's moment before SendEvent
 * calls the receivers. Tracks are bound to transforms or fields once per version of the clip, and
 * Show evaluates their curves for these targets. An event's action may restart or end the same
 * playback, so _jumps counts such calls, and a step in progress gives up when the count has
 * changed.
 */
#include "engine/animation/ClipPlay.h"
#include "engine/Errors.h"
#include "engine/Log.h"
#include "engine/Player.h"
#include "engine/animation/Animator.h"
#include "engine/scene/references.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIWidget.h"
#include <unordered_set>

namespace engine {
namespace {

/// Rounding errors, in seconds, that may add up over many frames.
constexpr double Tolerance = 1e-4;
/// The largest number of loops in one frame. Only a fault, or a step of several hours, leads to more.
constexpr int MostLoops = 1000;

/// The warnings that were already given. A part of the player.
struct Warnings {
    std::unordered_set<std::string> told;
};

/// Returns the value that an action gets from an event.
Value ValueFor(const AnimationEvent& event, ActionParameter wanted) {
    switch (wanted) {
    case ActionParameter::None:
        return {};
    case ActionParameter::Bool:
        return event.number != 0;
    case ActionParameter::Int:
        return static_cast<int>(Truncate(event.number));
    case ActionParameter::Float:
        return event.number;
    case ActionParameter::Text:
        return event.text;
    case ActionParameter::Object:
        return event.object;
    case ActionParameter::Record:
        return Make<AnimationEvent>(event);
    }
    return {};
}

std::vector<Ref<Component>> ReceiversOn(const SceneObject& object, std::string_view action) {
    std::vector<Ref<Component>> receivers;  // Refs, because an action may destroy components
    for (Component* component : object.Components())
        if (component->GetClass().FindAction(action)) receivers.emplace_back(component);
    return receivers;
}

/// Searches the descendants for receivers. Those with an Animator of their own get only its events.
std::vector<Ref<Component>> ReceiversBelow(const SceneObject& view, std::string_view action) {
    auto receivers = ReceiversOn(view, action);
    // Depth first: the first object with a receiver ends the search, and inactive children are
    // left out with everything below them.
    for (size_t i = 0; i < view.Children().size() && receivers.empty(); ++i)
        if (const SceneObject& child = *view.Children()[i]; child.IsActive() && !child.Get<Animator>())
            receivers = ReceiversBelow(child, action);
    return receivers;
}

/// A generated view may have its animator beside the component that waits for the event. So this searches below the
/// nearest component of the game.
std::vector<Ref<Component>> ReceiversInView(const SceneObject& object, std::string_view action) {
    const auto isOfGame = [](const Component* component) {
        return !component->GetClass().FullName().starts_with("engine::");
    };
    for (const SceneObject* above = object.Parent(); above && !above->Get<Animator>(); above = above->Parent())
        if (std::ranges::any_of(above->Components(), isOfGame)) return ReceiversBelow(*above, action);
    return {};
}

}  // namespace

// insert reports whether the text is new. The text is passed as an argument, so braces in it
// aren't read as placeholders.
void WarnOnce(const Object* context, const std::string& text) {
    if (Player::Current().Part<Warnings>().told.insert(text).second) Warn(context, "{0}", text);
}

void SendEvent(SceneObject& object, const AnimationEvent& event, bool isPlain) {
    if (!object.IsActiveInHierarchy()) return;
    auto receivers = ReceiversOn(object, event.action);
    if (receivers.empty() && isPlain) receivers = ReceiversInView(object, event.action);
    if (receivers.empty() && !isPlain)
        WarnOnce(&object, object.Name() + " has nobody for the animation event " + event.action);
    for (const Ref<Component>& receiver : receivers) {
        Component* component = receiver.Get();
        // An earlier receiver may have destroyed it.
        if (!component) continue;
        const FoundAction action{component, component->GetClass().FindAction(event.action)};
        Errors::Try(component, [&] {
            if (!action.Call(ValueFor(event, action.action->parameter)))
                WarnOnce(component, std::string(component->ClassName()) + '.' + event.action +
                                        " wants another kind of value than its animation event has");
        });
    }
}

// Playing

void ClipPlay::Begin(SceneObject& object, Ref<AnimationClip> clip, double time, double fade) {
    if (_clip != clip || _object != &object) {
        _boundVersion = 0;
        _targets.clear();
    }
    _object = object;
    _clip = std::move(clip);
    _fade = fade;
    _faded = 0;
    // Pose numbers aren't negative, so the rate doesn't hold back the first Show.
    _pose = -1;
    // A fade starts from what the object shows now, not from the start of the last playback.
    for (Target& target : _targets) target.start = Read(target);
    // Bound at once, so that the start values are read before other clips or events change them.
    if (fade > 0) Bind();
    Jump(time);
}

void ClipPlay::Jump(double time) {
    ++_jumps;
    _loops = 0;
    _time = std::max(time, 0.0);
    _isOver = !_clip;
    _nextEvent = 0;
    // Events up to the new time count as passed. With events at 0, 0.5 and 1 s, a jump to 0.5
    // leaves the last one, while a jump to 0 leaves all three.
    if (_clip && _time > 0)
        while (_nextEvent < _clip->Events().size() && _clip->Events()[_nextEvent].time <= _time + Tolerance)
            ++_nextEvent;
}

void ClipPlay::End() {
    ++_jumps;
    _isOver = true;
}

double ClipPlay::Length() const { return _clip ? _clip->Length() : 0; }

double ClipPlay::NormalizedTime() const {
    // After 2 loops, 0.5 s in a clip of 2 s gives 2.25. A clip of length 0 adds 0, or 1 once it is
    // over.
    return _loops + (Length() > 0 ? std::min(_time / Length(), 1.0) : _isOver ? 1 : 0);
}

bool ClipPlay::IsSilent() const { return _isOver || !_clip || (_clip->Events().empty() && _clip->Tracks().empty()); }

// Returns the time left over if the clip ends in this step, and nothing if it goes on, was already
// over or was interrupted by an event. Going backwards raises no events.
std::optional<double> ClipPlay::Advance(double seconds, bool loops, bool raisesEvents) {
    if (_isOver || !_clip) return std::nullopt;
    const int jumps = _jumps;
    const double length = Length();
    _faded += std::abs(seconds);
    double target = _time + seconds;
    if (seconds < 0) {
        if (target < 0) {
            _isOver = !loops || length <= Tolerance;
            // Adds whole lengths until the time is in range again. In a clip of 2 s, -0.5 becomes
            // 1.5, and -4.5 needs three lengths and gives 1.5 too.
            target = _isOver ? 0 : target + length * std::ceil(-target / length);
        }
        _time = target;
        // Finds the first event that isn't before the new time, so that a later turn forwards
        // raises events from there.
        _nextEvent = 0;
        while (_nextEvent < _clip->Events().size() && _clip->Events()[_nextEvent].time < _time) ++_nextEvent;
        Show();
        return _isOver ? std::optional(0.0) : std::nullopt;
    }
    // Each pass covers one run of the clip. A looping clip of 1 s that stands at 0.9 s and moves
    // by 0.35 s has the target 1.25: it raises events up to 1, counts a loop and goes on from 0 to
    // 0.25.
    for (int loop = 0;; ++loop) {
        if (!RaiseUpTo(std::min(target, length), raisesEvents) || _jumps != jumps) return std::nullopt;
        // A step that ends a rounding error short of the end counts as reaching it.
        if (target < length - Tolerance) {
            _time = target;
            Show();
            return std::nullopt;
        }
        target = std::max(target - length, 0.0);
        // A clip of almost no length ends even if it loops, since the target would hardly shrink
        // with each pass.
        if (!loops || length <= Tolerance) {
            _time = length;
            _isOver = true;
            Show();
            return target;
        }
        // Cuts what is left to less than one length, so that the passes come to an end.
        if (loop == MostLoops) target = std::fmod(target, length);
        ++_loops;
        _time = 0;
        _nextEvent = 0;
    }
}

// Neither raises events nor shows a pose. In a looping clip of 2 s, 5 s on from 1.5 s makes 6.5,
// which is three loops and 0.5 s. Without looping the time stops at the length, and _isOver stays
// unset.
void ClipPlay::Skip(double seconds, bool loops) {
    const double length = Length();
    if (_isOver || length <= 0 || seconds <= 0) return;
    const double target = _time + seconds;
    const double passed = loops ? std::floor(target / length) : 0;
    _loops += static_cast<int>(std::min(passed, 1e9));
    _time = std::min(target - passed * length, length);
}

bool ClipPlay::RaiseUpTo(double time, bool raisesEvents) {
    const int jumps = _jumps;
    // Clip and event are held locally, because the action may begin another clip or call Set on
    // this one.
    const Ref<AnimationClip> clip = _clip;
    while (clip && _nextEvent < clip->Events().size()) {
        const AnimationEvent event = clip->Events()[_nextEvent];
        if (event.time > time + Tolerance) break;
        // Moved on before the call, so a nested step doesn't raise the same event again.
        ++_nextEvent;
        if (!raisesEvents || !_object) continue;
        // The action finds the object as it is at the event's moment. An event slightly behind,
        // within the tolerance, doesn't turn the time back.
        _time = std::max<double>(_time, event.time);
        Show();
        SendEvent(*_object, event, clip->IsPlain());
        if (_jumps != jumps) return false;
    }
    return true;
}

// Tracks

void ClipPlay::Show() {
    if (!_clip || !_object || _clip->Tracks().empty()) return;
    // Counted on the game's clock and not on the clip's, so that clips of the same rate change
    // together. At rate 10, 1.23 s and 1.29 s both belong to pose 12.
    const auto pose = static_cast<int64_t>(Player::Clock().Time() * _rate);
    if (_rate > 0 && std::exchange(_pose, pose) == pose && _faded >= _fade) return;
    Bind();
    const float weight = _faded < _fade ? static_cast<float>(_faded / _fade) : 1;
    for (const Target& target : _targets) Show(target, static_cast<float>(_time), weight);
}

void ClipPlay::Bind() {
    if (!_clip || !_object || _boundVersion == _clip->Version()) return;
    // Noted first, so a track that can't be bound isn't searched for again until the clip changes.
    _boundVersion = _clip->Version();
    _targets.clear();
    for (int track = 0; track < static_cast<int>(_clip->Tracks().size()); ++track) Bind(track);
    // Waits for all tracks, because those for x, y and z share one target.
    for (Target& target : _targets) target.start = Read(target);
}

void ClipPlay::Bind(int index) {
    const AnimationTrack& track = _clip->Tracks()[static_cast<size_t>(index)];
    SceneObject* object = track.path.empty() ? _object.Get() : _object->Child(track.path);
    const auto fault = [&](std::string_view what) {
        WarnOnce(_object.Get(), "the clip " + _clip->Name() + " moves " + track.path + ':' + track.field + ", and " +
                                    _object->Name() + " has no such " + std::string(what));
    };
    if (!object) return fault("child");

    Target target{Target::What::Field, *object};
    constexpr std::pair<std::string_view, Target::What> Parts[] = {
        {"Transform.localPosition.", Target::What::Position},
        {"Transform.localRotation.", Target::What::Rotation},
        {"Transform.localEulerAngles.", Target::What::Rotation},
        {"Transform.localScale.", Target::What::Scale}};
    for (const auto& [name, what] : Parts) {
        if (!track.field.starts_with(name)) continue;
        const size_t axis = std::string_view("xyz").find(track.field.substr(name.size()));
        // find also accepts an empty text, or a longer one such as "xy", so the length is checked
        // as well.
        if (axis == std::string_view::npos || track.field.size() != name.size() + 1) return fault("field");
        // Axes of one property are gathered in one target and written together: localPosition.x
        // and localPosition.y fill its tracks 0 and 1.
        const auto known =
            std::ranges::find_if(_targets, [&](const Target& one) { return one.what == what && one.object == object; });
        target.what = what;
        (known == _targets.end() ? _targets.emplace_back(std::move(target)) : *known).tracks[axis] = index;
        return;
    }
    BindField(track, *object, target);
    // BindField sets kind last, so null means that some part of the path wasn't found or isn't a
    // number.
    if (!target.kind) return fault("field");
    target.tracks[0] = index;
    _targets.push_back(std::move(target));
}

/// Resolves a path such as "UISprite.color.a": a class, a field, and one number within it.
void ClipPlay::BindField(const AnimationTrack& track, SceneObject& object, Target& target) {
    std::string_view rest = track.field;
    const auto next = [&rest] {
        const size_t dot = std::min(rest.find('.'), rest.size());
        const std::string_view name = rest.substr(0, dot);
        rest.remove_prefix(std::min(dot + 1, rest.size()));
        return name;
    };
    const Class* wanted = Class::Find(next());
    const auto component = std::ranges::find_if(
        object.Components(), [&](const Component* one) { return wanted && one->GetClass().IsA(wanted->Type()); });
    if (component == object.Components().end()) return;
    const Class& which = (*component)->GetClass();
    const Field* field = which.FindField(next());
    if (!field) return;
    // Points into the component, so it holds only while that lives. This is why Show and Read
    // check the component first.
    void* at = field->In(which.Self(**component));
    const Kind* kind = &field->kind();
    while (!rest.empty()) {
        const std::string_view name = next();
        std::string_view parts;
        switch (kind->form) {
        case Form::Record: {
            const auto& fields = kind->fields();
            const auto inner = std::ranges::find(fields, name, &Field::name);
            if (inner == fields.end()) return;
            at = inner->In(at);
            kind = &inner->kind();
            continue;
        }
        case Form::Vec2:
        case Form::Vec3:
            parts = kind->form == Form::Vec2 ? "xy" : "xyz";
            break;
        case Form::Color:
            parts = "rgba";
            break;
        default:
            return;
        }
        const size_t part = parts.find(name);
        if (name.size() != 1 || part == parts.npos) return;
        // The parts are taken as consecutive floats, so "color.a" lies at offset 3.
        at = static_cast<float*>(at) + part;
        kind = &KindOf<float>();
    }
    if (kind->form != Form::Float && kind->form != Form::Int && kind->form != Form::Bool && kind->form != Form::Enum)
        return;
    target.component = *component;
    target.field = at;
    target.kind = kind;
}

void ClipPlay::Show(const Target& target, float time, float weight) const {
    if (!target.object || (target.kind && !target.component)) return;
    if (_isAdditive) return ShowAdditive(target, time);
    const Vec3 before = Read(target);
    // Reading a rotation back may give other Euler angles for it, so angles without a track come from the start.
    Vec3 value = target.what == Target::What::Rotation ? target.start : before;
    for (int axis = 0; axis < 3; ++axis)
        if (const int track = target.tracks[axis]; track >= 0)
            (&value.x)[axis] = _clip->Tracks()[static_cast<size_t>(track)].curve.Evaluate(time);
    if (weight < 1 && target.what == Target::What::Rotation)
        value = Lerp(Quat::Euler(target.start), Quat::Euler(value), weight).EulerAngles();
    else if (weight < 1)
        value = Lerp(target.start, value, weight);
    // Write marks widgets and panels as changed, so equal values are left alone.
    if (value.x != before.x || value.y != before.y || value.z != before.z) Write(target, value);
}

// Puts the clip's change since its first moment on top of the present value, in place of what it
// added last time. The weight of a fade has no part in this.
void ClipPlay::ShowAdditive(const Target& target, float time) const {
    const bool isSize = target.what == Target::What::Scale, isTurn = target.what == Target::What::Rotation;
    const Vec3 neutral = isSize ? Vec3::One : Vec3();
    Vec3 part = neutral;
    for (int axis = 0; axis < 3; ++axis)
        if (const int track = target.tracks[axis]; track >= 0) {
            const Curve& curve = _clip->Tracks()[static_cast<size_t>(track)].curve;
            // A position curve that goes from 2 to 5 gives 3, and a scale curve that goes from 2
            // to 3 gives 1.5.
            const float first = curve.Evaluate(0), now = curve.Evaluate(time);
            (&part.x)[axis] = !isSize                  ? now - first
                              : first != 0 && now != 0 ? now / first
                                                       : 1;  // a size of 0 can't be scaled
        }
    const Vec3 last = target.part.value_or(neutral);
    if (part.x == last.x && part.y == last.y && part.z == last.z) return;
    target.part = part;
    // Angles are added to the start, because reading them back may give other angles for the same
    // rotation.
    const Vec3 now = isTurn ? target.start : Read(target);
    // If a position is now 10, with 3 added last time and 4 this time, it becomes 11.
    Write(target, isTurn   ? now + part
                  : isSize ? Vec3(now.x / last.x * part.x, now.y / last.y * part.y, now.z / last.z * part.z)
                           : now - last + part);
}

Vec3 ClipPlay::Read(const Target& target) {
    if (!target.object || (target.kind && !target.component)) return {};
    const Transform& transform = target.object->Transform();
    switch (target.what) {
    case Target::What::Position:
        return transform.LocalPosition();
    case Target::What::Rotation:
        return transform.LocalEulerAngles();
    case Target::What::Scale:
        return transform.LocalScale();
    case Target::What::Field:
        break;
    }
    if (target.kind->form == Form::Bool) return {*static_cast<const bool*>(target.field) ? 1.0f : 0.0f, 0};
    return {static_cast<float>(target.kind->form == Form::Float
                                   ? ReadFloat(*target.kind, target.field)
                                   : static_cast<double>(ReadInt(*target.kind, target.field))),
            0};
}

void ClipPlay::Write(const Target& target, const Vec3& value) {
    Transform& transform = target.object->Transform();
    switch (target.what) {
    case Target::What::Position:
        return transform.SetLocalPosition(value);
    case Target::What::Rotation:
        return transform.SetLocalEulerAngles(value);
    case Target::What::Scale:
        return transform.SetLocalScale(value);
    case Target::What::Field:
        break;
    }
    // Curves give fractions: a bool is true from 0.5 on, and whole numbers are rounded, so 2.5
    // becomes 3.
    if (target.kind->form == Form::Bool)
        *static_cast<bool*>(target.field) = value.x >= 0.5f;
    else if (target.kind->form == Form::Float)
        WriteFloat(*target.kind, target.field, value.x);
    else
        WriteInt(*target.kind, target.field, static_cast<int64_t>(std::lround(value.x)));
    // The field was written directly in memory, so the widget or panel has to be told.
    if (auto* widget = dynamic_cast<UIWidget*>(target.component.Get()))
        widget->MarkChanged();
    else if (auto* panel = dynamic_cast<UIPanel*>(target.component.Get()))
        panel->MarkChanged();
}

}  // namespace engine
