#pragma once
#include <string>

namespace engine {
class SceneObject;
}

namespace Diza {

/// Helpers for modules that build their service.
class ModularityUtils {
public:
    /// Returns false when no engine is running, as in a tool.
    static bool IsCodeExecutedInTessanContext();
    /// Makes a scene object that a native library can send its answers to.
    static engine::SceneObject& CreateModularityChild(std::string name);
    /// The path by which a library addresses such an object: "(singleton) Modularity/PaymentModule/".
    static std::string GetModuleObjectPath(const engine::SceneObject& object);
};

}  // namespace Diza
