#include "tutorial/steps/popupSteps.h"
#include "assets/settings/MasterAssetSettings.h"
#include "features/factions/story/FactionStoryMediator.h"
#include "model/regiments/IRegimentsModel.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/PopupFactory.h"
#include "ui/popups/popupRequests.h"
#include "ui/presenters/rewards/RewardRegimentPresenter.h"
#include "ui/tutorial/TutorialPopup.h"
#include "ui/tutorial/overlay.h"
#include "visuals/cinematics/CinematicController.h"
#include "visuals/cinematics/MovieSettings.h"

namespace Diza {

TutorialStepTerrainPopup::TutorialStepTerrainPopup(std::string id, TutorialType type)
    : ATutorialStep(std::move(id)),
      Sprite(Format("TerrainTip_{0}", {type})),
      Title(Format("PopupTutorial_{0}_Title", {type})),
      Description(Format("TerrainTutorial_{0}_Description", {type})),
      PopupTitle(Format("TerrainTutorial_{0}_PopupTitle", {type})) {}

bool TutorialStepTerrainPopup::Show() {
    auto& popup = ShowTutorialView<TutorialPopup>(UiUtils::Templates().TUTORIAL_POPUP);
    _popup = popup.Object();
    popup.Show(Sprite, Localized(Title), Localized(Description), Localized(PopupTitle),
               Guard(this, [this] { Finish(); }));
    return true;
}

void TutorialStepTerrainPopup::Hide() { UiUtils::Destroy(_popup.Get()); }

bool TutorialStepImageDialog::Show() {
    std::string content;
    for (const std::string& key : _contentTexts) content += Localized(key) + "\n";
    auto& dialog = ShowTutorialView<TutorialImageDialog>(UiUtils::Templates().TUTORIAL_IMAGE_DIALOG);
    _dialog = dialog.Object();
    dialog.Show(_spriteName, Localized(_titleText), content, Guard(this, [this] { Finish(); }));
    return true;
}

void TutorialStepImageDialog::Hide() { UiUtils::Destroy(_dialog.Get()); }

bool TutorialOpenAnnouncementPopup::Show() {
    _popups.ShowItemSystemAnnouncementPopup(_projectType);
    return true;
}

bool TutorialStepCinematic::Show() {
    Finish();
    if (!_cinematicId.empty()) PlayMovie();
    if (!_regimentId.empty()) PresentRegiment();
    return true;
}

void TutorialStepCinematic::PlayMovie() const {
    _cinematics.Play(_settings.MovieSettings->GetTutorialMovieByName(_cinematicId));
}

void TutorialStepCinematic::PresentRegiment() const {
    if (const auto regiment = RewardRegimentPresenter::For(_regimentId, _regiments))
        _popups.ShowUnlockUnitPopup(
            regiment, [] {}, false);
}

bool TutorialStepScrollToFactionStage::Show() {
    _story->HideBattleBriefingView();
    _story->SetMapPosition(_stageId);
    Finish();
    return true;
}

}  // namespace Diza
