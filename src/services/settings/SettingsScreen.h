#pragma once
#include "ui/Held.h"
#include "ui/popups/IPopup.h"

namespace Diza {

class SettingsScreenView;
struct SettingsScreenRequest;

/// The game's options. The popup factory keeps one; its view is made once, then shown and hidden.
class SettingsScreen final : public Object, public IPopup {
public:
    static Held<IPopup> Open(const SettingsScreenRequest& request);

    void Show();
    void Hide();
    void OnClose() { Hide(); }

    void Close() override { OnClose(); }
    bool IsShown() const override;
    bool CanCloseWithBackButton() const override { return true; }

    /// Fills the lines of version, player and device, also when it hides the last two.
    void ShowId(bool show);
    void ShowCheatButton(bool show);

private:
    void CreateViewIfNull();

    Ref<SettingsScreenView> _view;
};

}  // namespace Diza
