#pragma once
#include <string>

namespace engine {
class SceneObject;
}

namespace Diza {

/// For modules that build their service.
class ModularityUtils {
public:
    /// False when nobody runs the game, as in a tool.
    static bool IsCodeExecutedInTessanContext();
    /// An object that a native library can answer to.
    static engine::SceneObject& CreateModularityChild(std::string name);
    /// How the library addresses it: "(singleton) Modularity/PaymentModule/". An error for any other object.
    static std::string GetModuleObjectPath(const engine::SceneObject& object);
};

}  // namespace Diza
