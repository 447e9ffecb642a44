#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/views/BaseScreenView.h"

namespace Diza {

class IUIExecutor;

/// The view of a PageScreen.
class PageView : public ScreenViewAggregate {
public:
    void OnBackClicked();

    FIELDS_OF(BaseScreenView)
    ACTIONS(OnBackClicked)

private:
    engine::Service<IUIExecutor> _screens{this};
};

}  // namespace Diza
