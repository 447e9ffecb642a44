#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UIInput.h"
#include "model/alliance/allianceErrors.h"

namespace Diza {

class ITooltipManager;
struct ParsedTextLimitation;

/// An input field that turns red and shows a marker when its text is invalid. A tap on the marker explains the reason.
class AllianceInputFieldWithError final : public engine::UIInput {
public:
    using ErrorType = ParsedAllianceErrorDetails::ErrorType;

    ParsedAllianceInputFieldType FieldType() const { return inputFieldType; }
    /// The result of the last Validate.
    bool IsValid() const { return _isValid; }

    void SetCharacterLimitation(const ParsedTextLimitation& limitation);
    void SetTooltipManager(Ptr<ITooltipManager> tooltipManager) { _tooltipManager = std::move(tooltipManager); }
    /// Removes superfluous white space, unless the text is a description, and checks the length.
    void Validate();
    void ShowError(ErrorType errorType);
    void HideOrReset(bool resetColor);

    void OnCreated() override;
    void OnWarningTapped();

    FIELDS_OF(engine::UIInput, warningSpriteButton, inputFieldType)
    ACTIONS(OnClick, OnWarningTapped)

private:
    Ref<engine::UIButton> warningSpriteButton;
    ParsedAllianceInputFieldType inputFieldType = ParsedAllianceInputFieldType::name;
    bool _isValid = false;
    size_t _minChars = 0;
    ErrorType _errorType{};
    std::optional<Color> _defaultColor;  // set while the text is red
    Ptr<ITooltipManager> _tooltipManager;
};

}  // namespace Diza
