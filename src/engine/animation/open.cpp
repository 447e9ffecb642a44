#include "engine/Player.h"
#include "engine/view.h"

namespace engine {

void OpenAnimation(Player&) {}

} // namespace engine
