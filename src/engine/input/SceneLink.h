#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

/// Leads to another scene, for buttons: "onClick": ["#:SceneLink.Open"].
class SceneLink final : public Component {
public:
    void Open();

    void OnFrame() override;

    FIELDS(scene, onEscape)
    ACTIONS(Open)

private:
    std::string scene;      // empty: the end of the game
    bool onEscape = false;  // the key does it too
};
DESCRIBED_ONCE(SceneLink)

}  // namespace engine
