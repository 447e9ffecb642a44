#include "features/alliance/screens/CreateOrEditAllianceView.h"
#include "features/alliance/screens/allianceLooks.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "model/config/ParsedTextLimitation.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/utils/optionalParts.h"
#include "ui/widgets/tabs.h"

namespace Diza {

void CreateOrEditAllianceView::Initialize(CreateOrEditAllianceViewData viewData) {
    _opened = std::move(viewData);
    titleLable->SetText(_opened.ViewTitle);
    SetActiveOf(leaveButton, _opened.IsInEditMode);
    for (const auto& highlight : {crestHighlight, nameHighlight, tagHighlight})
        highlight->SetActive(_opened.IsInEditMode);
    SetLanguage(_opened.CurrentLangCode);
    ChangeAllianceStatus(_opened.Status);
    InitializeInput(*allianceNameInputField, *nameTextLimitationLabel, _opened.Name);
    InitializeInput(*allianceTagInputField, *tagTextLimitationLabel, _opened.Tag);
    InitializeInput(*allianceDescriptionInputField, *descriptionTextLimitationLabel, _opened.Description);
    UpdateCrest(_opened.CrestStorage, _opened.CrestId, _opened.CrestVfxSortOrder);
}

void CreateOrEditAllianceView::InitializeInput(AllianceInputFieldWithError& input, engine::UILabel& limitationLabel,
                                               const std::string& text) {
    const ParsedTextLimitation& limitation = *_opened.AllowedTextLengths.at(input.FieldType());
    input.SetCharacterLimitation(limitation);
    limitationLabel.SetText(StringUtils::SafeFormat("{0} - {1}", limitation.min, limitation.max));
    input.SetValue(_opened.IsInEditMode ? text : "");
    if (!_opened.IsInEditMode) input.SetPlaceholder(text);
}

std::array<Ref<AllianceInputFieldWithError>, 3> CreateOrEditAllianceView::Inputs() const {
    return {allianceNameInputField, allianceTagInputField, allianceDescriptionInputField};
}

void CreateOrEditAllianceView::SetTooltipManager(const Ptr<ITooltipManager>& tooltipManager) {
    for (const auto& input : Inputs()) input->SetTooltipManager(tooltipManager);
}

void CreateOrEditAllianceView::Show() {
    Object().SetActive(true);
    for (const auto& input : Inputs()) input->HideOrReset(true);
}

void CreateOrEditAllianceView::Hide() {
    OnHide.Raise(_opened.IsInEditMode);
    SetActiveOf(languageSettingsView, false);
    Object().SetActive(false);
}

void CreateOrEditAllianceView::UpdateCrest(const CrestStorage& crestStorage, const std::string& crestId,
                                           int vfxSortOrder) {
    _selectedCrestId = crestId;
    RefreshConfirmButton();
    SetVfxSortOrder(ShowCrest(*crestIconAnchor, crestStorage.GetPrefab(crestId)), vfxSortOrder);
}

void CreateOrEditAllianceView::RefreshConfirmButton() {
    const bool hasPrice = !_opened.IsInEditMode || WasNameChanged() || WasTagChanged() || WasCrestChanged();
    SetActiveOf(currencyIcon, hasPrice);
    currencyIcon->SetSpriteName(NamingConventions::Assets::SupplyIcon(_opened.Cost->resource));
    creationButtonCostLabel->SetText(hasPrice ? std::to_string(_opened.Cost->amount)
                                              : Localized("alliance_creation_screen_create_button_edit"));
}

void CreateOrEditAllianceView::ChangeAllianceStatus(EAllianceStatus status) {
    _selectedStatus = status;
    allianceCondtionInfoLabel->SetText(Localized(LookOfAllianceStatus(status).descriptionKey));
    for (const auto& [choice, button, mark] : {std::tuple{EAllianceStatus::open, openCondtionButton, openVfx},
                                               {EAllianceStatus::application, appOnlyCondtionButton, applyVfx},
                                               {EAllianceStatus::closed, closedCondtionButton, closeVfx}}) {
        ShowAsChosen(*button, choice == status, OptionLook);
        mark->SetActive(choice == status);
    }
}

void CreateOrEditAllianceView::SetLanguage(const std::string& langCode) {
    _selectedLangCode = langCode;
    languageButtonLabel->SetText(Localized(NamingConventions::Localization::LanguageName(langCode)));
}

void CreateOrEditAllianceView::ChooseLanguage() {
    const auto close = [this] { SetActiveOf(languageSettingsView, false); };
    const auto choose = [this, close](const std::string& langCode) {
        close();
        SetLanguage(langCode);
    };
    SetActiveOf(languageSettingsView, true);
    languageSettingsView->Show(LocalizationManager::AllLanguageCodes(), close, choose, false, false);
}

void CreateOrEditAllianceView::ValidateInputData() {
    for (const auto& input : Inputs()) input->Validate();
    if (!std::ranges::all_of(Inputs(), [](const auto& input) { return input->IsValid(); })) return;

    const auto payload = Make<CreateOrEditAlliancePayload>();
    if (WasNameChanged()) payload->name = allianceNameInputField->Value();
    if (WasTagChanged()) payload->tag = allianceTagInputField->Value();
    if (WasCrestChanged() || !_opened.IsInEditMode) payload->iconId = _selectedCrestId;
    payload->description = allianceDescriptionInputField->Value();
    payload->language = _selectedLangCode;
    payload->status = NameOf(_selectedStatus);
    (_opened.IsInEditMode ? OnEditAlliance : OnCreateAlliance).Raise(payload);
}

void CreateOrEditAllianceView::HighlightErroneousFields(ParsedAllianceErrorType errorType,
                                                        const std::vector<Ptr<ParsedAllianceErrorDetails>>& details) {
    if (errorType != ParsedAllianceErrorType::invalid_input) return;
    for (const auto& detail : details)
        for (const auto& input : Inputs())
            if (input->FieldType() == detail->field) input->ShowError(detail->error);
}

}  // namespace Diza
