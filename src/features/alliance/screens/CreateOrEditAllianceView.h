#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "features/alliance/crests/CrestStorage.h"
#include "features/alliance/screens/AllianceInputFieldWithError.h"
#include "model/alliance/allianceRecords.h"
#include "model/config/ParsedCost.h"
#include "ui/localization/LanguageSettingsView.h"

namespace Diza {

struct CreateOrEditAllianceViewData {
    std::string ViewTitle;
    ::Diza::CrestStorage CrestStorage;
    std::string CrestId;
    int CrestVfxSortOrder = 0;
    Ptr<ParsedCost> Cost;
    std::string CurrentLangCode;
    std::string Name, Tag, Description;  // the placeholders when an alliance is founded
    std::string AllianceId;
    EAllianceStatus Status = EAllianceStatus::open;
    bool IsInEditMode = false;
    std::map<ParsedAllianceInputFieldType, Ptr<ParsedTextLimitation>> AllowedTextLengths;
};

/// The form with which a player founds an alliance, or its leader edits it.
class CreateOrEditAllianceView final : public engine::Component {
public:
    Event<const Ptr<CreateOrEditAlliancePayload>&> OnCreateAlliance, OnEditAlliance;
    /// The argument is whether the form was in edit mode.
    Event<bool> OnHide;
    Event<> OnShowAllianceCrestSelectionView;
    Event<const std::string&> OnLeave;

    void Initialize(CreateOrEditAllianceViewData viewData);
    void SetTooltipManager(const Ptr<ITooltipManager>& tooltipManager);
    void Show();
    void Hide();
    void UpdateCrest(const CrestStorage& crestStorage, const std::string& crestId, int vfxSortOrder);
    void HighlightErroneousFields(ParsedAllianceErrorType errorType,
                                  const std::vector<Ptr<ParsedAllianceErrorDetails>>& details);

    void ValidateInputData();
    /// An edit costs something only if it changes the name, the tag or the crest.
    void RefreshConfirmButton();
    void ChooseLanguage();
    void ChooseOpen() { ChangeAllianceStatus(EAllianceStatus::open); }
    void ChooseApplication() { ChangeAllianceStatus(EAllianceStatus::application); }
    void ChooseClosed() { ChangeAllianceStatus(EAllianceStatus::closed); }
    void OnCrestTapped() { OnShowAllianceCrestSelectionView.Raise(); }
    void OnLeaveTapped() { OnLeave.Raise(_opened.AllianceId); }

    FIELDS(languageSettingsView, crestIconAnchor, currencyIcon, languageButtonLabel, allianceCondtionInfoLabel,
           nameTextLimitationLabel, tagTextLimitationLabel, descriptionTextLimitationLabel, creationButtonCostLabel,
           titleLable, leaveButton, openCondtionButton, appOnlyCondtionButton, closedCondtionButton, openVfx, applyVfx,
           closeVfx, crestHighlight, nameHighlight, tagHighlight, allianceNameInputField, allianceTagInputField,
           allianceDescriptionInputField)
    ACTIONS(Hide, ValidateInputData, RefreshConfirmButton, ChooseLanguage, ChooseOpen, ChooseApplication, ChooseClosed,
            OnCrestTapped, OnLeaveTapped)

private:
    std::array<Ref<AllianceInputFieldWithError>, 3> Inputs() const;
    bool WasNameChanged() const { return allianceNameInputField->Value() != _opened.Name; }
    bool WasTagChanged() const { return allianceTagInputField->Value() != _opened.Tag; }
    bool WasCrestChanged() const { return _selectedCrestId != _opened.CrestId; }

    void InitializeInput(AllianceInputFieldWithError& input, engine::UILabel& limitationLabel, const std::string& text);
    void ChangeAllianceStatus(EAllianceStatus status);
    void SetLanguage(const std::string& langCode);

    Ref<LanguageSettingsView> languageSettingsView;
    Ref<engine::SceneObject> crestIconAnchor;
    Ref<engine::UISprite> currencyIcon;
    Ref<engine::UILabel> languageButtonLabel, allianceCondtionInfoLabel, creationButtonCostLabel, titleLable;
    Ref<engine::UILabel> nameTextLimitationLabel, tagTextLimitationLabel, descriptionTextLimitationLabel;
    Ref<engine::UIButton> leaveButton, openCondtionButton, appOnlyCondtionButton, closedCondtionButton;
    Ref<engine::SceneObject> openVfx, applyVfx, closeVfx;
    Ref<engine::SceneObject> crestHighlight, nameHighlight, tagHighlight;  // mark the changes that cost something
    Ref<AllianceInputFieldWithError> allianceNameInputField, allianceTagInputField, allianceDescriptionInputField;

    CreateOrEditAllianceViewData _opened;  // the initial contents of the form
    EAllianceStatus _selectedStatus = EAllianceStatus::open;
    std::string _selectedCrestId, _selectedLangCode;
};

}  // namespace Diza
