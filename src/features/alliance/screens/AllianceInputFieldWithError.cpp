#include "features/alliance/screens/AllianceInputFieldWithError.h"
#include "base/text.h"
#include "engine/ui/UILabel.h"
#include "model/config/ParsedTextLimitation.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/utils/ColorConstants.h"

namespace Diza {

void AllianceInputFieldWithError::OnCreated() {
    UIInput::OnCreated();
    changes.Add(this, [this] { HideOrReset(true); });
    submits.Add(this, [this] { HideOrReset(true); });
}

void AllianceInputFieldWithError::SetCharacterLimitation(const ParsedTextLimitation& limitation) {
    _minChars = std::max(limitation.min, 0);
    SetLimit(limitation.max);
}

void AllianceInputFieldWithError::Validate() {
    if (inputFieldType != ParsedAllianceInputFieldType::description) {
        std::string text(Trim(Value()));
        std::erase_if(text, [](char letter) { return letter == '\t' || letter == '\n' || letter == '\r'; });
        SetValue(std::move(text));
    }
    _isValid = Length(Value()) >= _minChars;
    _isValid ? HideOrReset(false) : ShowError(ErrorType::not_enough_chars);
}

void AllianceInputFieldWithError::ShowError(ErrorType errorType) {
    _errorType = errorType;
    warningSpriteButton->Object().SetActive(true);
    if (!_defaultColor) _defaultColor = TextColor();
    SetTextColor(ColorConstants::ErrorRed);
    Label()->SetEffect(engine::LabelEffect::Shadow);
    Label()->SetEffectColor(Color::Black);
}

void AllianceInputFieldWithError::HideOrReset(bool resetColor) {
    warningSpriteButton->Object().SetActive(false);
    Label()->SetEffect(engine::LabelEffect::None);
    Label()->SetEffectColor(Color::White);
    if (resetColor && _defaultColor) SetTextColor(*std::exchange(_defaultColor, std::nullopt));
}

void AllianceInputFieldWithError::OnWarningTapped() {
    const std::string key =
        "alliance_error_" + std::string(NameOf(inputFieldType)) + "_" + std::string(NameOf(_errorType));
    _tooltipManager->CreateTooltipIfNecessary(Localized(key), Transform().Position(), "");
}

}  // namespace Diza
