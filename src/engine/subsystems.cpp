#include "engine/subsystems.h"

namespace engine {

void OpenView(Player& player) {
    OpenInput(player);
    OpenAnimation(player);
    OpenUI(player);
    OpenDrawing(player);
    OpenSound(player);
}

}  // namespace engine
