#pragma once
#include "engine/container/SignalBus.h"
#include "engine/scene/Routine.h"

namespace Diza {

class IPopupFactory;

/// Cleans up before the player sends the game to the background, then fires AppIsReadyForShutdown.
class CleanUpBeforeShutdownCommand final : public Object {
public:
    CleanUpBeforeShutdownCommand(IPopupFactory& popupFactory, engine::SignalBus& signalBus)
        : _popupFactory(popupFactory), _signalBus(signalBus) {}

    void Execute();

private:
    engine::Routine CleanUpAssets();

    IPopupFactory& _popupFactory;
    engine::SignalBus& _signalBus;
};

}  // namespace Diza
