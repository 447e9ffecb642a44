#pragma once
#include "engine/scene/SceneObject.h"

namespace Diza {

/// The templates of the crests that somebody has asked for, by crest id.
class CrestStorage {
public:
    /// The first template for an id stays.
    void Add(const std::string& crestId, Ref<engine::SceneObject> prefab) { _crests.emplace(crestId, prefab); }
    /// None for a crest that could not be loaded.
    Ref<engine::SceneObject> GetPrefab(const std::string& crestId) const;

private:
    std::map<std::string, Ref<engine::SceneObject>> _crests;
};

/// Puts a copy of the crest in place of whatever the anchor holds. Without a template the anchor stays empty.
Ref<engine::SceneObject> ShowCrest(engine::SceneObject& anchor, const Ref<engine::SceneObject>& prefab,
                                   float scale = 1);

/// Gives the first renderer of a crest or a row its place among the panels. Most have none.
void SetVfxSortOrder(const Ref<engine::SceneObject>& object, int order);

}  // namespace Diza
