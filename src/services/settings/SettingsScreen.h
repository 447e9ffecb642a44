#pragma once
#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"

namespace Diza {

class GameModel;
class IDeviceInformationService;
class INetworkService;
class ITutorialService;
class MetaData;
class SettingsScreenView;
struct SettingsScreenRequest;

/// The settings of the game. The popup factory keeps a single instance. Its view is created once, and then shown and
/// hidden.
class SettingsScreen final : public Object, public IPopup {
public:
    static Held<IPopup> Open(const SettingsScreenRequest& request, engine::Container& container);

    SettingsScreen(const MetaData& build, ITutorialService& tutorials, const INetworkService& network,
                   const GameModel& gameModel, IDeviceInformationService& device)
        : _build(build), _tutorials(tutorials), _network(network), _gameModel(gameModel), _device(device) {}

    void Show();
    void Hide();
    void OnClose() { Hide(); }

    /// Leads back from the list of languages, and else closes the screen.
    void Close() override;
    bool IsShown() const override;

    /// Shows or hides the ids of the player and the device. It updates all texts, including the version, in both cases.
    void ShowId(bool show);
    void ShowCheatButton(bool show);

private:
    void CreateViewIfNull();

    const MetaData& _build;
    ITutorialService& _tutorials;
    const INetworkService& _network;
    const GameModel& _gameModel;
    IDeviceInformationService& _device;
    Ref<SettingsScreenView> _view;
};

}  // namespace Diza
