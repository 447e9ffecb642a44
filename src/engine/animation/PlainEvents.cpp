/*
 * Turns written rows of events and named motions into short clips, for states and parameters that
 * have no clip of their own. OnLoaded builds them all: one for each row, with the motion of the
 * same name if there is one, one for each motion without a row, and a silent one for unknown
 * names. It must run before any lookup, so Current calls it itself when it has to make an empty
 * PlainEvents.
 */
#include "engine/animation/PlainEvents.h"
#include "base/text.h"
#include "engine/Errors.h"
#include "engine/Player.h"
#include "engine/content/Assets.h"

namespace engine {
namespace {

constexpr float PlainLength = 0.5f;  // seconds

struct Loaded {
    Ref<PlainEvents> events;
    Ptr<PlainEvents> none;  // used if content has no such file
};

/// Returns the root of a template with this name, or any other asset.
Ref<engine::Object> FindObject(std::string_view name) {
    if (const Ref<SceneObject> object = Assets::Load<SceneObject>(name)) return object;
    return Assets::Load<engine::Object>(name);
}

// The type of a value decides which field it fills. A map fills several fields of one event by
// calling this again for each of its parts.
void ReadEventValue(const Value& value, AnimationEvent& event) {
    if (const auto number = value.Number()) {
        event.number = static_cast<float>(*number);
    } else if (const bool* flag = value.Find<bool>()) {
        event.number = *flag;
    } else if (const auto* text = value.Find<std::string>()) {
        if (text->starts_with('@'))
            event.object = FindObject(*text);
        else
            event.text = *text;
    } else if (const auto* record = value.Find<Value::Map>()) {
        for (const auto& [key, part] : *record)
            if (key == "text" || key == "number" || key == "object")
                ReadEventValue(part, event);
            else
                throw GameError("an animation event has no \"" + key + '"');
    }
}

}  // namespace

AnimationEvent ReadEvent(const Value& written) {
    const auto* parts = written.Find<Value::List>();
    // Stays empty unless the list has two or three parts, so the second part is read only if it
    // exists.
    const auto time = parts && parts->size() >= 2 && parts->size() <= 3 ? parts->front().Number() : std::nullopt;
    const auto* action = time ? parts->at(1).Find<std::string>() : nullptr;
    if (!action)
        throw GameError("an animation event is written as [seconds, \"Action\"] or [seconds, \"Action\", value]");
    AnimationEvent event{static_cast<float>(*time), *action};
    if (parts->size() == 3) ReadEventValue(parts->at(2), event);
    return event;
}

PlainEvents& PlainEvents::Current() {
    Loaded& loaded = Player::Current().Part<Loaded>();
    if (!loaded.events) {
        // If loading fails, the empty PlainEvents takes its place for good, so it isn't tried
        // again with each call.
        Errors::Try(nullptr, [&] { loaded.events = Assets::Load<PlainEvents>("animation/PlainEvents"); });
        if (!loaded.events) {
            loaded.none = Make<PlainEvents>();
            loaded.none->OnLoaded();
            loaded.events = loaded.none;
        }
    }
    return *loaded.events;
}

void PlainEvents::OnLoaded() {
    _silence = MakeRow("Plain", {});
    const auto add = [this](const std::string& written, const std::vector<Value>& events) {
        const size_t space = written.find(' ');
        const std::string name = written.substr(0, space);
        // "Attack 2" becomes the name "Attack" with the value 2. Without a space the row has no
        // value and fits any above 0.
        Row row{NameHash(name), std::nullopt, MakeRow(name, events)};
        if (space != written.npos) row.value = std::strtof(written.c_str() + space, nullptr);
        // Asked before the row is added, so several rows of one name give a single parameter.
        if (!Find(row.nameHash)) _parameters.emplace_back(name, AnimatorParameterKind::Bool);
        _rows.push_back(std::move(row));
    };
    for (const auto& [name, events] : rows) add(name, events);
    for (const auto& [name, tracks] : motions)
        if (!Find(NameHash(name))) add(name, {});
}

Ptr<AnimationClip> PlainEvents::MakeRow(const std::string& name, const std::vector<Value>& written) const {
    std::vector<AnimationEvent> events;
    float length = 0;
    // The clip lasts until its latest event or the end of its longest track: events at 0.2 and 0.8
    // give 0.8. If all that is 0, PlainLength is used.
    for (const Value& event : written) length = std::max(length, events.emplace_back(ReadEvent(event)).time);
    const auto* tracks = motions.Find(name);
    for (size_t i = 0; tracks && i < tracks->size(); ++i) length = std::max(length, (*tracks)[i].curve.Duration());
    auto clip = Make<AnimationClip>();
    clip->SetName(name);
    clip->Set(length > 0 ? length : PlainLength, false, tracks ? *tracks : std::vector<AnimationTrack>(),
              std::move(events), true);
    return clip;
}

const PlainEvents::Row* PlainEvents::Find(int nameHash) const {
    const auto row = std::ranges::find(_rows, nameHash, &Row::nameHash);
    return row == _rows.end() ? nullptr : &*row;
}

// Takes the first row of the name, whatever its value.
AnimationClip& PlainEvents::ClipFor(NameKey name) {
    const Row* row = Find(name.Hash());
    return row ? *row->clip : *_silence;
}

AnimationClip* PlainEvents::ClipFor(const AnimatorParameter& parameter, float value) {
    if (value <= 0) return nullptr;
    // The first fitting row wins, so one without a value hides those of the same name after it.
    for (const Row& row : _rows)
        if (row.nameHash == parameter.nameHash && (!row.value || *row.value == value)) return row.clip.Get();
    return nullptr;
}

Ptr<AnimationClip> PlainEvents::MakeClip(const std::string& name) {
    const AnimationClip& like = ClipFor(name);
    // A new clip, because the one found is shared and must keep its own name.
    auto clip = Make<AnimationClip>();
    clip->SetName(name);
    clip->Set(like.Length(), false, like.Tracks(), like.Events(), true);
    return clip;
}

}  // namespace engine
