#pragma once
#include <cstdint>
#include <vector>

namespace engine {

class Camera;
class Collider;
class Renderer;
class UIPanel;
class UIRoot;

/// All that can be seen or touched now, in the order in which it was enabled. A part of the player; components enter it
/// in OnEnabled and leave it in OnDisabled. Needs no display.
class Stage {
public:
    static Stage& Current();

    std::vector<Camera*> cameras;
    std::vector<Renderer*> renderers;
    std::vector<UIPanel*> panels;
    std::vector<UIRoot*> roots;
    std::vector<Collider*> colliders;
    uint32_t atlasChanges = 0;  // counts the changes of all atlases, so that panels notice one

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
