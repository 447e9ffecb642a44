#pragma once
#include "features/army/promotion/PromotionInformation.h"
#include "features/army/promotion/RegimentPromotionScreenView.h"
#include "meta/presenters/observers.h"
#include "ui/screens/BaseUI.h"
#include "ui/screens/IUIStateHandler.h"

namespace Diza {

class IRegimentPresenter;
class IUIExecutor;
class RegimentsController;

/// Requests a promotion, and shows its results once the server has confirmed it. Each promotion has its own view,
/// because the previous view may still be animating.
class RegimentPromotionScreen final : public BaseUI,
                                      public IUIStateHandler<Ptr<PromotionInformation>>,
                                      public IRegimentPromotionObserver {
public:
    RegimentPromotionScreen(IUIExecutor& executor, RegimentsController& regimentsController)
        : _executor(executor), _regimentsController(regimentsController) {}

    void OnEntryWithArguments(Ptr<PromotionInformation> info) override;
    void OnExit(bool isReentry) override;
    void Dispose() override;

    void PromotionFinished(const Ptr<IRegimentPresenter>& regiment) override;

private:
    IUIExecutor& _executor;
    RegimentsController& _regimentsController;
    std::vector<Ref<RegimentPromotionScreenView>> _views;  // the last one belongs to the current promotion
    Ptr<PromotionInformation> _info;
};

}  // namespace Diza
