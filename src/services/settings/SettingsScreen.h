#pragma once
#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"

namespace Diza {

class SettingsScreenView;
struct SettingsScreenRequest;

/// The settings of the game. The popup factory keeps a single instance. Its view is created once, and then shown and
/// hidden.
class SettingsScreen final : public Object, public IPopup {
public:
    static Held<IPopup> Open(const SettingsScreenRequest& request);

    void Show();
    void Hide();
    void OnClose() { Hide(); }

    /// Leads back from the list of languages, and else closes the screen.
    void Close() override;
    bool IsShown() const override;
    bool CanCloseWithBackButton() const override { return true; }

    /// Shows or hides the ids of the player and the device. It updates all texts, including the version, in both cases.
    void ShowId(bool show);
    void ShowCheatButton(bool show);

private:
    void CreateViewIfNull();

    Ref<SettingsScreenView> _view;
};

}  // namespace Diza
