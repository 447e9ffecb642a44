#pragma once
#include "base/Object.h"
#include "engine/container/parameters.h"

namespace engine {
class Device;
class SignalBus;
}  // namespace engine

namespace Diza {

class IAssetDownloadService;
class ICoroutineService;
class IFeatureController;
class IPopupFactory;

struct ShowAssetDownloadConfirmationPopupSignal {};

/// Starts the forced download. If the store's rules require it, asks the player first.
class ShowAssetDownloadConfirmationPopupCommand final : public base::Object {
public:
    ShowAssetDownloadConfirmationPopupCommand(engine::SignalBus& signalBus, IFeatureController& features,
                                              engine::Lazy<IPopupFactory> popupFactory, ICoroutineService& coroutines,
                                              IAssetDownloadService& downloadService, engine::Device& device)
        : _signalBus(signalBus),
          _features(features),
          _popupFactory(popupFactory),
          _coroutines(coroutines),
          _downloadService(downloadService),
          _device(device) {}

    void Execute();

private:
    engine::SignalBus& _signalBus;
    IFeatureController& _features;
    engine::Lazy<IPopupFactory> _popupFactory;
    ICoroutineService& _coroutines;
    IAssetDownloadService& _downloadService;
    engine::Device& _device;
};

}  // namespace Diza
