#pragma once
#include "meta/commands/ICommand.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class FeaturesUnlockController;
class GameModel;
class ItemFusionController;
class ItemsController;
class RegimentsController;

/// Reloads items, regiments and unlocks from the player's state, then fires ControllersReloadedSignal.
class ReloadSafeControllersCommand final : public ICommand {
public:
    ReloadSafeControllersCommand(GameModel& gameModel, ItemsController& items, RegimentsController& regiments,
                                 ItemFusionController& itemFusion, FeaturesUnlockController& features,
                                 engine::SignalBus& signals)
        : _gameModel(gameModel),
          _items(items),
          _regiments(regiments),
          _itemFusion(itemFusion),
          _features(features),
          _signals(signals) {}

    bool Execute() override;

private:
    GameModel& _gameModel;
    ItemsController& _items;
    RegimentsController& _regiments;
    ItemFusionController& _itemFusion;
    FeaturesUnlockController& _features;
    engine::SignalBus& _signals;
};

}  // namespace Diza
