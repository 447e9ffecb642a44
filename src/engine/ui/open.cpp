#include "engine/Player.h"
#include "engine/view.h"

namespace engine {

void OpenUI(Player&) {}

} // namespace engine
