#include "ui/popups/generic/GenericPopupBase.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/screenSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UIAtlas.h"
#include "frame/routines/ICoroutineService.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/popupCalls.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

/// Localises a text key. A finished text is returned unchanged.
std::string TextOrKey(const std::string& text) {
    return LocalizationManager::LocalizationExists(text) || !Contains(text, " ") ? Localized(text) : text;
}

}  // namespace

void GenericPopupBase::Show() {
    _container = Get<GenericPopupContainer>();
    SetActiveOf(_container->RightButton, EnableRightButton());
    SetActiveOf(_container->LeftButton, EnableLeftButton());
    _container->RightButton->SetNormalSprite(GetRightButtonSpriteID());
    _container->LeftButton->SetNormalSprite(GetLeftButtonSpriteID());
    RefreshLabels();
    _container->RightButton->clicks.Replace(this, &GenericPopupBase::OnRightButtonClicked);
    _container->LeftButton->clicks.Replace(this, &GenericPopupBase::OnLeftButtonClicked);
    Track("open", {});
    FollowScreen();
}

void GenericPopupBase::RefreshLabels() {
    _container->Title->SetText(TextOrKey(Title()));
    _container->Description->SetText(TextOrKey(Description()));
    _container->Description->SetAlignment(SetDescriptionLabelAlignment());
    SetTextOf(_container->UuidLabel, UUID());
    SetActiveOf(_container->UuidLabel, EnableUUIDLabel() && !UUID().empty());
    _container->LeftButtonLabel->SetText(TextOrKey(GetLeftButtonLabel()));
    _container->RightButtonLabel->SetText(TextOrKey(GetRightButtonLabel()));
}

void GenericPopupBase::SetCustomDescription(std::string description) {
    _container->Description->SetText(std::move(description));
}

void GenericPopupBase::Track(const std::string& action, const std::string& element) const {
    TrackPopup(WindowName(), action, element);
}

void GenericPopupBase::Close() {
    if (IsDestroyed()) return;
    Track("closed", {});
    UiUtils::Destroy(&Object());
    CallIfSet(std::exchange(OnClosed, nullptr));
}

void GenericPopupWithIllustration::Show() {
    GenericPopupBase::Show();
    if (IllustrationAtlasPath()) _routines->StartCoroutine(LoadIllustration());
}

const IAssetReference& GenericPopupWithIllustration::IllustrationAtlasPath() const {
    return _settings->GenericPopupSettings->DefaultIllustrationAtlas;
}

engine::Routine GenericPopupWithIllustration::LoadIllustration() {
    const AssetCallback<engine::UIAtlas> show = Guard(this, [this](Ref<engine::UIAtlas> atlas) {
        const Ref<engine::UISprite> picture = PopupContainer().Illustration;
        if (!atlas || !picture) return;
        picture->SetAtlas(atlas);
        picture->SetSpriteName(atlas->Sprites().empty() ? "" : atlas->Sprites().front()->name);
        picture->Object().SetActive(true);
    });
    co_yield UiUtils::ResourcesManager().LoadAsyncEnum<engine::UIAtlas>(IllustrationAtlasPath(), show);
}

}  // namespace Diza
