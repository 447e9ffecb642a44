#include "engine/Player.h"
#include "engine/view.h"

namespace engine {

void OpenInput(Player&) {}

} // namespace engine
