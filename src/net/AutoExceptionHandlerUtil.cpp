#include "net/AutoExceptionHandlerUtil.h"
#include "engine/container/SignalBus.h"
#include "frame/GameModule.h"
#include "net/exceptions.h"

namespace Diza {

bool AutoExceptionHandlerUtil::TryAutoHandleException(const Ptr<GameError>& exception) {
    if (exception.As<UpdateMandatoryException>()) {
        _signals.Fire(ChangeGameModuleSignal{GameModule::ForceUpdate});
        return true;
    }
    // The name input listens to the signal itself and says why the name was refused.
    return bool(exception.As<UpdatePlayerNameFailedException>());
}

}  // namespace Diza
