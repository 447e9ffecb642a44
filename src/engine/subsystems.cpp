#include "engine/subsystems.h"
#include "engine/content/Assets.h"

namespace engine {

void OpenView(Player& player) {
    Scenes::AddSource(BuildPackagedScene);
    Scenes::AddSource(BuildScene);
    OpenInput(player);
    OpenAnimation(player);
    OpenUI(player);
    OpenDrawing(player);
    OpenSound(player);
}

}  // namespace engine
