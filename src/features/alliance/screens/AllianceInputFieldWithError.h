#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UIInput.h"
#include "features/alliance/model/allianceErrors.h"

namespace Diza {

class ITooltipManager;
struct ParsedTextLimitation;

/// An input that turns red and shows a marker when its text is refused. A tap on the marker tells why.
class AllianceInputFieldWithError final : public engine::UIInput {
public:
    using ErrorType = ParsedAllianceErrorDetails::ErrorType;

    ParsedAllianceInputFieldType FieldType() const { return inputFieldType; }
    /// By the last Validate.
    bool IsValid() const { return _isValid; }

    void SetCharacterLimitation(const ParsedTextLimitation& limitation);
    void SetTooltipManager(Ptr<ITooltipManager> tooltipManager) { _tooltipManager = std::move(tooltipManager); }
    /// Tidies the text, unless it is a description, and checks its length.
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
    std::optional<Color> _defaultColor;  // while the text is red
    Ptr<ITooltipManager> _tooltipManager;
};

}  // namespace Diza
