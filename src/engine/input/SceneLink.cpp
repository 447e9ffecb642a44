#include "engine/input/SceneLink.h"
#include "engine/Player.h"
#include "engine/input/Keys.h"
#include "engine/scene/Scenes.h"

namespace engine {

DESCRIBE(SceneLink)

void SceneLink::Open() {
    if (scene.empty())
        Player::Current().Quit();
    else
        Scenes::LoadAsync(scene);
}

void SceneLink::OnFrame() {
    if (onEscape && Keys::Take(Key::Escape)) Open();
}

}  // namespace engine
