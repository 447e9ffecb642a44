#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"
#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"
#include "ui/widgets/DizaUIWidget.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class GameConfig;
class IInvasionService;
class INetworkService;
struct NameInputPopupRequest;
struct NetworkExceptionSignal;

/// Shows the name after the server has accepted it.
class NameConfirmedWidget final : public DizaUIWidget {
public:
    void Show(const std::string& title, const std::string& description, const std::string& name,
              const std::string& confirmText, std::function<void()> onConfirm, std::function<void()> onCancel);

    void HandleOnConfirm() { Leave(OnConfirm); }
    void HandleOnCancel() { Leave(OnCancel); }

    Ref<engine::UILabel> TitleLabel, DescriptionLabel, NameLabel, ConfirmButtonLabel;

    FIELDS_OF(DizaUIWidget, TitleLabel, DescriptionLabel, NameLabel, ConfirmButtonLabel)
    ACTIONS(HandleOnConfirm, HandleOnCancel)

private:
    void Leave(const std::function<void()>& then);

    std::function<void()> OnConfirm;
    std::function<void()> OnCancel;
};

/// Lets the player enter a public name, sends it to the game server and shows the result.
class NameInputWidget final : public DizaUIWidget, public IPopup {
public:
    /// In UTF-16 code units, both inclusive.
    struct Lengths {
        int minimum = 0;
        int maximum = 0;
    };

    static Held<IPopup> Open(const NameInputPopupRequest& request);

    void Init(Lengths nameValidation, std::function<void()> onContinueCallback, std::function<void()> onCancelCallback,
              std::string confirmButtonText);

    /// Returns the character, or 0 if it isn't allowed in names.
    static char32_t Validate(const std::string& text, int position, char32_t character);
    /// Shows an error message if the length is invalid.
    bool ValidateAll(const std::string& text);
    void UpdateValidityIndicator();
    void OnInputFinished() { ValidateAll(InputField->Value()); }
    void OnConfirmPressed();

    void Close() override;
    bool IsShown() const override { return _isShow; }

    void OnDestroyed() override { HideNetworkBusyBlocker(); }

    Ref<engine::UIInput> InputField;
    Ref<engine::UILabel> InformationLabel;
    Ref<engine::SceneObject> Valid, Validating, Invalid;
    Ref<engine::UIButton> ConfimButton;

    FIELDS_OF(DizaUIWidget, InputField, InformationLabel, Valid, Validating, Invalid, ConfimButton)
    ACTIONS(OnInputFinished, OnConfirmPressed, Close)

private:
    void OnNameAccepted(const std::string& name);
    void OnNetworkException(const NetworkExceptionSignal& signal);
    void OnNotAvailable() { Refuse("WorldMap_PlayerInput_Validation_IsAlreadyTaken"); }
    void OnNotAllowed() { Refuse("WorldMap_PlayerInput_Validation_IsBlacklisted"); }
    void OnInternalError() { Refuse("WorldMap_PlayerInput_Validation_Error"); }
    void Refuse(const char* reasonKey, int bound = 0);
    void ShowConfirmedPopup(const std::string& name, const std::string& confirmText) const;
    void ShowNetworkBusyBlocker();
    void HideNetworkBusyBlocker();

    engine::Service<GameConfig> _gameConfig{this};
    engine::Service<IInvasionService> _invasions{this};
    engine::Service<INetworkService> _network{this};
    engine::Service<engine::SignalBus> _signals{this};
    Lengths _nameValidation;
    std::function<void()> _onContinueCallback;
    std::function<void()> _onCancelCallback;
    std::string _confirmButtonText;
    Ref<engine::SceneObject> _networkBusyBlocker;
    bool _isShow = false;
};

}  // namespace Diza
