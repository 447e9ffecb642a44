#pragma once

#include "foundation/Pair.h"
#include "frame/Callback.h"
#include "ui/kit/BaseView.h"

namespace engine {
class UIButton;
class UIGrid;
class UISprite;
}  // namespace engine

namespace Diza {

class GameModel;
class IAutoFitTooltipManager;

/// One material that the player has received in exchange for old items.
class ItemSystemAnnouncementMaterialView final : public engine::Component {
public:
    Event<const std::string&, int, const engine::Transform&> OnClicked;

    /// Derives the material's id from the name of the sprite.
    std::string ItemId() const;
    void SetAmount(int amount);
    void Clicked() { OnClicked.Raise(ItemId(), _amount, Transform()); }

    FIELDS(_sprite, _amountLabel)
    ACTIONS(Clicked)

private:
    Ref<engine::UISprite> _sprite;
    Ref<engine::UILabel> _amountLabel;
    int _amount = 0;
};

/// The pages that present the item system.
class ItemSystemAnnouncementPopupView final : public BaseView {
public:
    Callback OnClose, OnVideoLinkClick;

    /// Turns to the first page.
    void Init() { ShowPage(0); }

    FIELDS_OF(BaseView, _backButton, _nextButton, _closeButton, _videoLinkButton, _nextbuttonLabel, _pageCountLabel,
              _pages, _migrationCompensationPage, _buttonGrid, _forgeMaterialsGrid, _materialViews)

private:
    void OnStart() override;
    /// Removes the page about compensation if the player gets none.
    void InitializeMaterialIcons();
    void ShowPage(int index);
    bool IsLastPage() const { return _currentPageIndex >= std::ssize(_pages) - 1; }
    void OnBackClick();
    void OnNextClick();
    void OnCloseClick();
    void OnLinkClick() { CallIfSet(OnVideoLinkClick); }
    void MaterialClicked(const std::string& materialId, int amount, const engine::Transform& position);

    engine::Service<GameModel> _gameModel{this};
    engine::Service<IAutoFitTooltipManager> _tooltipManager{this};
    Ref<engine::UIButton> _backButton, _nextButton, _closeButton, _videoLinkButton;
    Ref<engine::UILabel> _nextbuttonLabel, _pageCountLabel;
    std::vector<Ref<engine::SceneObject>> _pages;
    Ref<engine::SceneObject> _migrationCompensationPage;  // one of `_pages`, but not the first
    Ref<engine::UIGrid> _buttonGrid, _forgeMaterialsGrid;
    std::vector<Ref<ItemSystemAnnouncementMaterialView>> _materialViews;
    int _currentPageIndex = 0;
};

}  // namespace Diza
