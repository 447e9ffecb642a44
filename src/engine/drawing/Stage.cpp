#include "engine/drawing/Stage.h"
#include "engine/Player.h"

namespace engine {

Stage& Stage::Current() { return Player::Current().Part<Stage>(); }

}  // namespace engine
