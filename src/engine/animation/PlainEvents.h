#pragma once
#include "base/OrderedMap.h"
#include "base/Value.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/Animator.h"
#include "engine/content/SettingsAsset.h"

namespace engine {

/// What is raised where no clip was authored, so that nothing waits for it forever:
/// content/assets/animation/PlainEvents.json. A row stands for a parameter, a state or a clip of its name. Whoever
/// writes a component that waits for an animation event adds its row.
class PlainEvents final : public SettingsAsset {
public:
    static PlainEvents& Current();

    /// Without a row: half a second in which nothing is raised.
    AnimationClip& ClipFor(NameKey name);
    /// For a number that has a row of its own; null when it has none, and when the number is not above 0.
    AnimationClip* ClipFor(const AnimatorParameter& parameter, float value);
    Ptr<AnimationClip> MakeClip(const std::string& name);
    /// One for each row: a plain animator has them all.
    const std::vector<AnimatorParameter>& Parameters() const { return _parameters; }

    void OnLoaded() override;

    /// "Interact": [[0.3, "OnHitEvent"], [0.6, "OnInteractAnimationEndEvent"]]. "OpenLid 1" is for that number alone.
    OrderedMap<std::string, std::vector<Value>> rows;
    /// How what has no clip moves at least, on top of where it is. By the same names.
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

/// [seconds, action, value]: the value is a number, a text, "@name" for an asset, or a record with text, number and
/// object.
AnimationEvent ReadEvent(const Value& written);

}  // namespace engine
