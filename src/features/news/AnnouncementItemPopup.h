#pragma once

#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"

namespace Diza {

class ITutorialService;
struct ItemSystemAnnouncementPopupRequest;
class ItemSystemAnnouncementPopupView;

/// Opens the announcement of the item system. Only its own buttons close it, so it never counts as shown.
class AnnouncementItemPopup final : public base::Object, public IPopup {
public:
    static Held<IPopup> Open(const ItemSystemAnnouncementPopupRequest& request, engine::Container& container);

    explicit AnnouncementItemPopup(ITutorialService& tutorials) : _tutorials(tutorials) {}

    /// The pages are the same for every kind of project.
    void Show();
    void Close() override;
    bool IsShown() const override { return false; }
    bool CanCloseWithBackButton() const override { return false; }
    bool EndsWithScreen() const override { return false; }

private:
    static void OnVideoLinkClick();

    ITutorialService& _tutorials;
    Ref<ItemSystemAnnouncementPopupView> _view;
};

}  // namespace Diza
