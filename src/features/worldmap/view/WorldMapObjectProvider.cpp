#include "features/worldmap/view/WorldMapObjectProvider.h"

#include "engine/scene/SceneObject.h"

namespace Diza {

void WorldMapObjectProvider::OnCreated() {
    if (_instance)
        throw GameError("WorldMapObjectProvider::Awake: An instance of WorldMapObjectProvider already exists. Only one "
                        "instance is allowed at a time.");
    _instance = this;
}

engine::SceneObject* WorldMapObjectProvider::GetWorldMapObjectFor(WorldMapObject key) {
    return _instance ? _instance->_referenceMap.Get(key).Get() : nullptr;
}

void WorldMapObjectProvider::SetActive(WorldMapObject key, bool active) {
    if (engine::SceneObject* object = GetWorldMapObjectFor(key)) object->SetActive(active);
}

}  // namespace Diza
