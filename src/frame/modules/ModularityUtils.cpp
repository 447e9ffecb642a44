#include "frame/modules/ModularityUtils.h"
#include "engine/Player.h"
#include "engine/scene/SceneObject.h"
#include "frame/modules/ModularityService.h"

namespace Diza {

bool ModularityUtils::IsCodeExecutedInTessanContext() { return engine::Player::Exists(); }

engine::SceneObject& ModularityUtils::CreateModularityChild(std::string name) {
    return engine::SceneObject::Make(std::move(name), ModularityService::ModularityGO());
}

std::string ModularityUtils::GetModuleObjectPath(const engine::SceneObject& object) {
    const engine::SceneObject* root = ModularityService::ModularityGO();
    std::string path;
    bool isBelowRoot = false;
    for (const engine::SceneObject* level = &object; level; level = level->Parent()) {
        path = level->Name() + "/" + path;
        isBelowRoot |= root && level->Name() == root->Name();
    }
    if (!isBelowRoot) throw GameError("The path " + path + " is not found in the modularity hierarchy.");
    return path;
}

}  // namespace Diza
