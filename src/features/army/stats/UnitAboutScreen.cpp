#include "features/army/stats/UnitAboutScreen.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void UnitAboutScreenView::Hide() {
    DizaUIWidget::Hide();
    if (CharacterIllustration) CharacterIllustration->SetAtlas(nullptr);
}

void UnitAboutScreen::OnEntry() {
    ShowView();
    if (!_view) LoadTemplate();
}

void UnitAboutScreen::LoadTemplate() {
    UiUtils::ResourcesManager().LoadAsync<engine::SceneObject>(
        UiUtils::Templates().BARRACKS_UNITABOUT_PANEL,
        Guard(this, [this](Ref<engine::SceneObject> source) { OnTemplateLoaded(source); }));
}

void UnitAboutScreen::OnEntryWithArguments(Ptr<IRegimentPresenter> regiment) {
    ShowRegiment(std::move(regiment));
    OnEntry();
}

void UnitAboutScreen::ShowRegiment(Ptr<IRegimentPresenter> regiment) {
    _regiment = std::move(regiment);
    UpdateView();
}

void UnitAboutScreen::ShowView() {
    _isWanted = true;
    UpdateView();
}

void UnitAboutScreen::HideView() {
    _isWanted = false;
    UpdateView();
}

void UnitAboutScreen::OnTemplateLoaded(const Ref<engine::SceneObject>& source) {
    if (_view || !_isWanted) return;
    _view = UiUtils::DuplicateIntoUIRoot(*source).Get<UnitAboutScreenView>();
    _view->OnInfoClickedAction = Guard(this, [this] { CallIfSet(OnInfoClickedAction); });
    UpdateView();
}

void UnitAboutScreen::UpdateView() {
    if (!_view) return;
    if (!_isWanted) return _view->Hide();
    _view->Enable();
    if (!_regiment) return;
    SetTextOf(_view->Title, Localized(_regiment->Name()));
    SetTextOf(_view->Narrative, Localized(_regiment->Narrative()));
}

}  // namespace Diza
