#include "visuals/hexmap/mapMarkers.h"
#include "visuals/motion.h"

namespace Diza {

void PropTileSetup::SetDefaultGroup(bool active) { SetActiveIfSet(DefaultPropGroup, active); }

void PropTileSetup::SelectPropForSetup(std::string_view continent, std::string_view visualSwapId) {
    bool isExchanged = false;
    for (const Ref<engine::SceneObject>& group : ExchangedPropGroups) {
        const TilePropData* data = group && !visualSwapId.empty() ? group->Get<TilePropData>() : nullptr;
        const bool matches = data && data->Continent == continent && data->VisualSwapID == visualSwapId;
        SetActiveIfSet(group, matches);
        isExchanged |= matches;
    }
    SetDefaultGroup(!isExchanged);
}

void TerrainParticleData::SetData(float minTime, float maxTime, std::vector<std::string> particles, float chance) {
    _minTime = minTime;
    _maxTime = maxTime;
    _particles = std::move(particles);
    _chance = chance;
}

PlayableAreaCollisionList&
PlayableAreaCollisionList::CreatePlayableAreaCollisionList(engine::SceneObject& collisionGroup) {
    auto& list = engine::SceneObject::Make("PlayableAreaCollisionList").AddComponent<PlayableAreaCollisionList>();
    list.InsertCollisions(collisionGroup.Children());
    list.Object().SetParent(&collisionGroup);
    return list;
}

void PlayableAreaCollisionList::InsertCollisions(const std::vector<engine::SceneObject*>& collisions) {
    Width = Height = 1;
    for (const engine::SceneObject* object : collisions)
        if (const auto* cell = object->Get<PlayableAreaCollision>()) {
            Width = std::max(Width, cell->X + 1);
            Height = std::max(Height, cell->Z + 1);
        }
    Collisions.assign(static_cast<size_t>(Width) * Height, nullptr);
    for (engine::SceneObject* object : collisions)
        if (const auto* cell = object->Get<PlayableAreaCollision>()) At(Collisions, cell->X + cell->Z * Width) = object;
}

}  // namespace Diza
