#include "features/news/AnnouncementItemPopup.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/container/Container.h"
#include "features/news/ItemSystemAnnouncementPopupView.h"
#include "frame/tutorial/ITutorialService.h"
#include "net/support/webPages.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/popupRequests.h"
#include "ui/utils/teardown.h"

namespace Diza {

Held<IPopup> AnnouncementItemPopup::Open(const ItemSystemAnnouncementPopupRequest& request,
                                         engine::Container& container) {
    const Held<IPopup> popup = request.reused ? request.reused : container.Create<AnnouncementItemPopup>();
    popup.As<AnnouncementItemPopup>()->Show();
    return popup;
}

void AnnouncementItemPopup::Show() {
    if (_view) return _view->Init();
    const auto show = [this](Ref<ItemSystemAnnouncementPopupView> source) {
        if (!_view) _view = UiUtils::DuplicateIntoUIRoot(*source);
        _view->Init();
        _view->Object().SetActive(true);
        _view->OnClose = Guard(this, [this] { Close(); });
        _view->OnVideoLinkClick = OnVideoLinkClick;
    };
    UiUtils::ResourcesManager().LoadAsync<ItemSystemAnnouncementPopupView>(
        UiUtils::Templates().ITEM_SYSTEM_COMPENSATION_ANNOUNCEMENT, Guard(this, show));
}

void AnnouncementItemPopup::Close() {
    DestroyView(_view);
    _tutorials.FinishTutorial("Item_System_Released");
}

void AnnouncementItemPopup::OnVideoLinkClick() {
    OpenWebPage(Localized("item_system_announcement_item_announcement_video_link"));
}

}  // namespace Diza
