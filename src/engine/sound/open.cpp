#include "engine/Player.h"
#include "engine/view.h"

namespace engine {

void OpenSound(Player&) {}

} // namespace engine
