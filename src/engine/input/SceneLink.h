#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

/// Opens another scene. Buttons call it with "onClick": ["#:SceneLink.Open"].
class SceneLink final : public Component {
public:
    void Open();

    void OnFrame() override;

    FIELDS(scene, onEscape)
    ACTIONS(Open)

private:
    std::string scene;      // an empty name quits the game
    bool onEscape = false;  // the escape key opens the scene too
};
DESCRIBED_ONCE(SceneLink)

}  // namespace engine
