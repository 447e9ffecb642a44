#include "features/army/unlocking/RegimentUnlockScreenWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "foundation/logging/CoreLogger.h"
#include "frame/naming/Paths.h"
#include "ui/cards/RegimentIllustration.h"
#include "ui/cards/portraits/RegimentPortraitWidget.h"
#include "ui/cards/stats/armyDescriptions.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/popupRequests.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/stats/IStatPresenter.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/teardown.h"
#include "visuals/cinematics/CinematicController.h"
#include "visuals/cinematics/MovieSettings.h"

namespace Diza {

Held<IPopup> RegimentUnlockScreenWidget::Open(const UnlockUnitPopupRequest& request) {
    const auto popup = UiUtils::ResourcesManager().GetInstance<RegimentUnlockScreenWidget>();
    popup->Show(request.regiment, request.onClosed, request.playCinematic);
    return popup;
}

void RegimentUnlockScreenWidget::Show(const Ptr<IRegimentPresenter>& regiment, Callback onWidgetClosed,
                                      bool playCinematic) {
    _isShown = true;
    _onWidgetClosed = std::move(onWidgetClosed);
    DisposeAll(_widgets);

    if (playCinematic) _cinematics->Play(_settings->MovieSettings->GetUnlockMovieByName(regiment->Id()));

    ShowPortrait(regiment);
    RegimentNameLabel->SetText(Localized(regiment->Name()));
    ClassLabel->SetText(Localized("Barracks_UnitUnlockScreen_Class", Localized(regiment->ClassName())));
    DescriptionLabel->SetText(Localized(regiment->Description()));
    ShowDecimateTargets(*regiment);
    LoadBackground(*regiment);
}

void RegimentUnlockScreenWidget::Dispose() {
    _isShown = false;
    ASkippableScreen::Dispose();
}

void RegimentUnlockScreenWidget::Close() {
    const Callback onClosed = std::exchange(_onWidgetClosed, nullptr);
    Dispose();
    CallIfSet(onClosed);
}

void RegimentUnlockScreenWidget::ShowPortrait(const Ptr<IRegimentPresenter>& regiment) {
    const auto portrait = UiUtils::ResourcesManager().GetInstance<RegimentPortraitWidget>(PortraitPivot, Vec3());
    portrait->Show(regiment, {.DisableCollider = true, .KeepImprovementHidden = true});
    portrait->SetState(RegimentVisualState::Active);
    _widgets.push_back(portrait);
}

void RegimentUnlockScreenWidget::ShowDecimateTargets(const IRegimentPresenter& regiment) {
    for (const Ptr<IDecimatePresenter>& target : regiment.DecimateTargets()) {
        const auto row =
            UiUtils::ResourcesManager().GetInstance<DecimateTargetDescriptionWidget>(DecimationTable->Object(), Vec3());
        row->Show(*target);
        _widgets.push_back(row);
    }
    DecimationTable->Reposition();
}

void RegimentUnlockScreenWidget::LoadBackground(const IRegimentPresenter& regiment) {
    if (!RegimentBackground) return;
    SetActiveOf(RegimentBackground, false);
    RegimentIllustration::Load(*RegimentBackground, regiment.RegimentAtlasPath(), [this](Ref<engine::Texture> texture) {
        if (texture) return ShowBackground(texture);
        CoreLogger::Error(LoggerDavorudad::Davorudad_Debug, "defaulting to empty texture");
        const std::string name = NamingConventions::Paths::RegimentGenericSprite();
        RegimentIllustration::Load(*RegimentBackground, TextureAssetReference(name),
                                   [this, name](Ref<engine::Texture> placeholder) {
                                       if (placeholder) return ShowBackground(placeholder);
                                       CoreLogger::ErrorFormat(LoggerDavorudad::Davorudad_Debug, nullptr,
                                                               "Could not load asset with id {0} ", {name});
                                   });
    });
}

void RegimentUnlockScreenWidget::ShowBackground(Ref<engine::Texture> texture) {
    SetActiveOf(RegimentBackground, true);
    RegimentIllustration::ShowTexture(*RegimentBackground, std::move(texture));
}

}  // namespace Diza
