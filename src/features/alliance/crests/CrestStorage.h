#pragma once
#include "engine/scene/SceneObject.h"

namespace Diza {

/// The templates of the requested crests, by crest id.
class CrestStorage {
public:
    /// Ignored when there is a template for this id already.
    void Add(const std::string& crestId, Ref<engine::SceneObject> prefab) { _crests.emplace(crestId, prefab); }
    /// Returns null for a crest that could not be loaded.
    Ref<engine::SceneObject> GetPrefab(const std::string& crestId) const;

private:
    std::map<std::string, Ref<engine::SceneObject>> _crests;
};

/// Replaces the contents of the anchor with a copy of the crest. Without a template the anchor is left empty.
Ref<engine::SceneObject> ShowCrest(engine::SceneObject& anchor, const Ref<engine::SceneObject>& prefab,
                                   float scale = 1);

/// Sets the sort order of the first renderer in a crest or a row. Most have no renderer.
void SetVfxSortOrder(const Ref<engine::SceneObject>& object, int order);

}  // namespace Diza
