#include "frame/IGameFlow.h"
#include "engine/scene/Component.h"

namespace Diza {

Ref<IGameFlow> IGameFlow::Instance() {
    if (!_instance) _instance = engine::FindComponent<IGameFlow>();
    return _instance;
}

}  // namespace Diza
