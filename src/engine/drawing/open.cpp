#include "engine/Player.h"
#include "engine/view.h"

namespace engine {

void OpenDrawing(Player&) {}

} // namespace engine
