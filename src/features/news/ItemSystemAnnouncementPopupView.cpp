#include "features/news/ItemSystemAnnouncementPopupView.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UISprite.h"
#include "frame/naming/Assets.h"
#include "meta/presenters/ICostPresenter.h"
#include "meta/presenters/RewardResourcePresenter.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/rewards/tooltips/RewardTooltipWidget.h"
#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/utils/NumberDisplayHelper.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

std::string ItemSystemAnnouncementMaterialView::ItemId() const {
    const std::string prefix = NamingConventions::Assets::RewardIconPrefix("");
    const std::string& name = _sprite->SpriteName();
    return name.starts_with(prefix) ? name.substr(prefix.size()) : name;
}

void ItemSystemAnnouncementMaterialView::SetAmount(int amount) {
    _amount = amount;
    _amountLabel->SetText(NumberDisplayHelper::KiloFormat(amount));
}

void ItemSystemAnnouncementPopupView::OnStart() {
    using View = ItemSystemAnnouncementPopupView;
    _backButton->clicks.Add(this, &View::OnBackClick);
    _nextButton->clicks.Add(this, &View::OnNextClick);
    if (_closeButton) _closeButton->clicks.Add(this, &View::OnCloseClick);
    if (_videoLinkButton) _videoLinkButton->clicks.Add(this, &View::OnLinkClick);
    InitializeMaterialIcons();
    ShowPage(_currentPageIndex);
}

void ItemSystemAnnouncementPopupView::InitializeMaterialIcons() {
    if (_materialViews.empty()) return;
    const auto& compensation = _gameModel->User().State()->player->newItemSystemCompensationData;
    if (compensation.IsEmpty() && std::erase(_pages, _migrationCompensationPage)) return;
    for (const auto& icon : _materialViews) {
        icon->OnClicked.Add(this, &ItemSystemAnnouncementPopupView::MaterialClicked);
        const Ptr<ParsedResource> material = compensation.Get(icon->ItemId());
        SetActiveOf(icon, static_cast<bool>(material));
        if (material) icon->SetAmount(material->stock);
    }
}

void ItemSystemAnnouncementPopupView::ShowPage(int index) {
    _currentPageIndex = index;
    for (int page = 0; page < std::ssize(_pages); ++page) _pages[page]->SetActive(page == index);
    if (_forgeMaterialsGrid) _forgeMaterialsGrid->Reposition();
    _pageCountLabel->SetText(std::to_string(index + 1) + "/" + std::to_string(_pages.size()));
    _nextbuttonLabel->SetText(Localized(IsLastPage() ? "close" : "item_system_announcement_generic_btnnext"));
    SetActiveOf(_backButton, index != 0);
    _buttonGrid->Reposition();
}

void ItemSystemAnnouncementPopupView::OnBackClick() {
    if (_currentPageIndex > 0) ShowPage(_currentPageIndex - 1);
}

void ItemSystemAnnouncementPopupView::OnNextClick() {
    if (IsLastPage()) return OnCloseClick();
    ShowPage(_currentPageIndex + 1);
}

void ItemSystemAnnouncementPopupView::OnCloseClick() {
    _tooltipManager->HideCurrentTooltip();
    CallIfSet(OnClose);
}

void ItemSystemAnnouncementPopupView::MaterialClicked(const std::string& materialId, int amount,
                                                      const engine::Transform& position) {
    _tooltipManager->CreateTooltip<Ptr<IResourcePresenter>, RewardTooltipWidget>(
        Make<RewardResourcePresenter>(materialId, amount), position);
}

}  // namespace Diza
