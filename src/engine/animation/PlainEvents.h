#pragma once
#include "base/OrderedMap.h"
#include "base/Value.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/Animator.h"
#include "engine/content/SettingsAsset.h"

namespace engine {

/// The events that are raised when a clip is missing, so that code which waits for them doesn't wait forever. They are
/// listed in content/assets/animation/PlainEvents.json. Each row is named after a parameter, a state or a clip. Add a
/// row for each new component that waits for an animation event.
class PlainEvents final : public SettingsAsset {
public:
    static PlainEvents& Current();

    /// Returns the clip for a name. Without a row it lasts half a second and raises no events.
    AnimationClip& ClipFor(NameKey name);
    /// Returns the clip for a parameter's new value. Returns null if no row fits, or if the value isn't above 0.
    AnimationClip* ClipFor(const AnimatorParameter& parameter, float value);
    Ptr<AnimationClip> MakeClip(const std::string& name);
    /// One parameter for each row. Every plain animator has all of them.
    const std::vector<AnimatorParameter>& Parameters() const { return _parameters; }

    void OnLoaded() override;

    /// Such as "Interact": [[0.3, "OnHitEvent"], [0.6, "OnInteractAnimationEndEvent"]]. A row "OpenLid 1" counts only
    /// for the value 1.
    OrderedMap<std::string, std::vector<Value>> rows;
    /// Simple motions for missing clips, by the same names. They are added to the object's current pose.
    OrderedMap<std::string, std::vector<AnimationTrack>> motions;
    FIELDS(rows, motions)

private:
    struct Row {
        int nameHash;
        std::optional<float> value;
        Ptr<AnimationClip> clip;
    };
    const Row* Find(int nameHash) const;
    Ptr<AnimationClip> MakeRow(const std::string& name, const std::vector<Value>& events) const;

    std::vector<Row> _rows;
    std::vector<AnimatorParameter> _parameters;
    Ptr<AnimationClip> _silence;
};

/// Reads an event written as [seconds, action, value]. The value is a number, a text, "@name" for an asset, or a record
/// with text, number and object.
AnimationEvent ReadEvent(const Value& written);

}  // namespace engine
