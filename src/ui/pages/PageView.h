#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/views/BaseScreenView.h"

namespace Diza {

/// The view of a PageScreen.
class PageView : public ScreenViewAggregate {
public:
    void OnBackClicked();

    FIELDS_OF(BaseScreenView)
    ACTIONS(OnBackClicked)

protected:
    /// Highlights the selected tab, and no other.
    static void SelectTab(const std::vector<Ref<engine::UIButton>>& tabs, size_t selected);
};

}  // namespace Diza
