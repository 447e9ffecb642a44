#pragma once
#include <cstdint>
#include <vector>

namespace engine {

class Camera;
class Collider;
class Renderer;
class UIPanel;
class UIRoot;

/// All objects that can be seen or touched now, in the order in which they were enabled. Components add themselves in
/// OnEnabled and remove themselves in OnDisabled. A part of the player; it needs no display.
class Stage {
public:
    static Stage& Current();

    std::vector<Camera*> cameras;
    std::vector<Renderer*> renderers;
    std::vector<UIPanel*> panels;
    std::vector<UIRoot*> roots;
    std::vector<Collider*> colliders;
    uint32_t atlasChanges = 0;  // grows with each change of any atlas, so that panels notice it

    template <class T>
    static void Enter(std::vector<T*>& list, T* one) {
        list.push_back(one);
    }
    template <class T>
    static void Leave(std::vector<T*>& list, T* one) {
        std::erase(list, one);
    }
};

}  // namespace engine
