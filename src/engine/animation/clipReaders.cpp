/*
 * Builds animation clips and animator controllers from JSON. ReadClip and ReadController go
 * through the members of their object and hand nested parts to a helper each, which returns a
 * finished track, event, state or transition. The loops over members report an unknown key on its
 * own node, so that a misspelt one doesn't pass unnoticed. Keys may come in any order, so whatever
 * depends on several of them waits until the loop is over: the length of a clip, the place of the
 * top-level layer, and the check of names that refer to each other.
 */
#include "engine/animation/clipReaders.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/ClipPlay.h"
#include "engine/animation/PlainEvents.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentReader.h"

namespace engine {
namespace {

template <class T>
T ReadAs(JsonNode node) {
    T value{};
    ContentReader().Read(node, KindOf<T>(), &value);
    return value;
}

// Keys that the readers of clips and controllers let pass without using them. Both handle "name"
// in an earlier branch, so in effect this is for "kind" and "guid".
bool IsOfEveryAsset(std::string_view key) { return key == "kind" || key == "guid" || key == "name"; }

AnimationTrack ReadTrack(JsonNode json) {
    AnimationTrack track;
    for (const auto& [key, value] : json.Members()) {
        if (key == "path")
            track.path = value.Text();
        else if (key == "field")
            track.field = value.Text();
        else if (key == "keys")
            track.curve = ReadAs<Curve>(value);
        else
            value.Fail("a track has no \"" + std::string(key) + '"');
    }
    return track;
}

AnimationEvent ReadEventAt(JsonNode json) {
    try {
        // The event is first read as a plain Value and then interpreted by ReadEvent. A JsonError
        // goes on unchanged, while another GameError is reported again through the event's node,
        // with the same message.
        return ReadEvent(ReadAs<Value>(json));
    } catch (const JsonError&) {
        throw;
    } catch (const GameError& error) {
        json.Fail(error.Message());
    }
}

// Returns the first value and sets the kind from the way it is written: 3 gives an Int that starts
// at 3, 0.5 a Float that starts at 0.5, and "trigger" a Trigger that starts at 0. The caller must
// pass Bool as the kind, because the case for true and false leaves it alone. A Float that starts
// at 0 can be written as "float".
float ReadParameter(JsonNode value, AnimatorParameterKind& kind) {
    switch (value.GetType()) {
    case JsonNode::Type::Bool:
        return value.Bool();
    case JsonNode::Type::Int:
        kind = AnimatorParameterKind::Int;
        return static_cast<float>(value.Int());
    case JsonNode::Type::Float:
        kind = AnimatorParameterKind::Float;
        return static_cast<float>(value.Float());
    default:
        break;
    }
    constexpr std::pair<std::string_view, AnimatorParameterKind> Kinds[] = {{"bool", AnimatorParameterKind::Bool},
                                                                            {"trigger", AnimatorParameterKind::Trigger},
                                                                            {"int", AnimatorParameterKind::Int},
                                                                            {"float", AnimatorParameterKind::Float}};
    const auto found = std::ranges::find(Kinds, value.Text(), [](const auto& one) { return one.first; });
    if (found == std::end(Kinds))
        value.Fail("a parameter is \"bool\", \"trigger\", \"int\", \"float\", or its first value");
    // Fail must have left the function by an exception if no word fits, since found would point
    // past the end of the table here.
    kind = found->second;
    return 0;
}

// The type has to be looked up before the other keys, because the class decides which fields they
// can fill. A class that is no asset, or an asset of another base, ends in the same error.
Ptr<StateBehaviour> ReadBehaviour(JsonNode json) {
    const JsonNode type = json.Find("type");
    if (!type) json.Fail("a behaviour needs its \"type\"");
    const Class& which = FindClass(type.Text(), type);
    const auto behaviour = which.IsAsset() ? which.NewAsset().As<StateBehaviour>() : nullptr;
    if (!behaviour) type.Fail(which.Name() + " is no behaviour of a state");
    ContentReader().ReadFields(json, which, which.Self(*behaviour), {"type"});
    return behaviour;
}

AnimatorState ReadState(JsonNode json) {
    AnimatorState state;
    for (const auto& [key, value] : json.Members()) {
        // The key "speed" has two meanings: a text names the parameter that gives the speed, and a
        // number is the speed itself. The test for text must therefore come before the plain one.
        if (key == "name")
            state.name = value.Text();
        else if (key == "clip")
            state.clip = ReadAs<Ref<AnimationClip>>(value);
        else if (key == "loop")
            state.loop = value.Bool();
        else if (key == "rate")
            state.rate = static_cast<float>(value.Float());
        else if (key == "speed" && value.IsText())
            state.speedParameter = value.Text();
        else if (key == "speed")
            state.speed = static_cast<float>(value.Float());
        else if (key == "behaviours")
            for (const JsonNode behaviour : value.Elements()) state.behaviours.push_back(ReadBehaviour(behaviour));
        else
            value.Fail("a state has no \"" + std::string(key) + '"');
    }
    if (state.name.empty()) json.Fail("a state needs its \"name\"");
    return state;
}

AnimatorTransition ReadTransition(JsonNode json) {
    AnimatorTransition way;
    // Each member of "if" becomes one condition. Wanted values are kept as floats like those of
    // the parameters, so {"Open": true, "Speed": 0.5} gives Open with 1 and Speed with 0.5.
    for (const auto& [key, value] : json.Members()) {
        if (key == "from")
            way.from = value.Text();
        else if (key == "to")
            way.to = value.Text();
        else if (key == "fade")
            way.fade = static_cast<float>(value.Float());
        else if (key == "if")
            for (const auto& [parameter, wanted] : value.Members())
                way.conditions.push_back({std::string(parameter), wanted.GetType() == JsonNode::Type::Bool
                                                                      ? static_cast<float>(wanted.Bool())
                                                                      : static_cast<float>(wanted.Float())});
        else
            value.Fail("a transition has no \"" + std::string(key) + '"');
    }
    return way;
}

/// Returns false for a key that isn't part of a layer.
bool ReadLayerPart(std::string_view key, JsonNode value, AnimatorLayer& layer) {
    // Serves both the entries of "layers" and the top level of a controller, which can hold a
    // layer's keys directly. Unknown keys are left to the caller, as the two places allow
    // different ones besides.
    if (key == "start")
        layer.start = value.Text();
    else if (key == "states")
        for (const JsonNode state : value.Elements()) layer.states.push_back(ReadState(state));
    else if (key == "transitions")
        for (const JsonNode way : value.Elements()) layer.transitions.push_back(ReadTransition(way));
    else
        return false;
    return true;
}

/// Warns of missing states and parameters. Transitions that refer to them are never taken.
void Check(const AnimatorController& controller, std::string_view place) {
    const auto missing = [&](std::string_view what, const std::string& name) {
        WarnOnce(nullptr, std::string(place) + ": there is no " + std::string(what) + " \"" + name + '"');
    };
    for (const AnimatorLayer& layer : controller.layers) {
        // States are looked up within their own layer, so a transition can't lead to a state of
        // another one. Parameters belong to the whole controller.
        const auto hasState = [&](const std::string& name) {
            return std::ranges::find(layer.states, name, &AnimatorState::name) != layer.states.end();
        };
        if (!layer.start.empty() && !hasState(layer.start)) missing("state", layer.start);
        for (const AnimatorTransition& way : layer.transitions) {
            // The word "any" stands for no particular state, so it needs no entry in the layer.
            if (way.from != "any" && !hasState(way.from)) missing("state", way.from);
            if (!hasState(way.to)) missing("state", way.to);
            for (const AnimatorCondition& condition : way.conditions)
                if (std::ranges::find(controller.parameters, condition.parameter, &AnimatorParameter::name) ==
                    controller.parameters.end())
                    missing("parameter", condition.parameter);
        }
    }
}

}  // namespace

Ptr<Asset> ReadClip(const AssetFile&, JsonNode json) {
    auto clip = Make<AnimationClip>();
    // Stays empty unless the file gives a length, so that a written 0 differs from none.
    std::optional<float> length;
    bool loops = false;
    std::vector<AnimationTrack> tracks;
    std::vector<AnimationEvent> events;
    for (const auto& [key, value] : json.Members()) {
        if (key == "length")
            length = static_cast<float>(value.Float());
        else if (key == "loop")
            loops = value.Bool();
        else if (key == "tracks")
            for (const JsonNode track : value.Elements()) tracks.push_back(ReadTrack(track));
        else if (key == "events")
            for (const JsonNode event : value.Elements()) events.push_back(ReadEventAt(event));
        else if (key == "name")
            clip->SetName(std::string(value.Text()));
        else if (!IsOfEveryAsset(key))
            value.Fail("a clip has no \"" + std::string(key) + '"');
    }
    // Without a written length, the clip lasts until its latest track or event ends: a curve with
    // a duration of 0.8 and an event at 1.2 give 1.2. A written length is kept even if it is
    // shorter than that.
    if (!length) {
        length = 0;
        for (const AnimationTrack& track : tracks) length = std::max(*length, track.curve.Duration());
        for (const AnimationEvent& event : events) length = std::max(*length, event.time);
    }
    clip->Set(*length, loops, std::move(tracks), std::move(events));
    return clip;
}

Ptr<Asset> ReadController(const AssetFile& file, JsonNode json) {
    auto controller = Make<AnimatorController>();
    AnimatorLayer base;
    for (const auto& [key, value] : json.Members()) {
        if (key == "parameters") {
            for (const auto& [name, written] : value.Members()) {
                AnimatorParameterKind kind = AnimatorParameterKind::Bool;
                const float first = ReadParameter(written, kind);
                controller->parameters.emplace_back(std::string(name), kind, first);
            }
        } else if (key == "layers") {
            for (const JsonNode layer : value.Elements()) {
                // The reference holds while the members are read, because no other layer is added
                // until the next round.
                AnimatorLayer& added = controller->layers.emplace_back();
                for (const auto& [part, content] : layer.Members())
                    if (part == "name")
                        added.name = content.Text();
                    else if (!ReadLayerPart(part, content, added))
                        content.Fail("a layer has no \"" + std::string(part) + '"');
            }
        } else if (key == "name") {
            controller->SetName(std::string(value.Text()));
        } else if (!ReadLayerPart(key, value, base) && !IsOfEveryAsset(key)) {
            // ReadLayerPart has already stored "start", "states" and "transitions" in base by the
            // time this is reached, so only keys that fit nowhere fail.
            value.Fail("a controller has no \"" + std::string(key) + '"');
        }
    }
    // The layer written at the top level becomes the first one, wherever its keys stand in the
    // file, and moves those from "layers" back by one. Without states it isn't added.
    if (!base.states.empty()) controller->layers.insert(controller->layers.begin(), std::move(base));
    // Transitions may be written before the states and parameters they name, so names can be
    // checked only now. Missing ones cause a warning, and the controller is still returned.
    Check(*controller, file.place);
    return controller;
}

}  // namespace engine
