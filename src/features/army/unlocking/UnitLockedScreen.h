#pragma once
#include "engine/scene/Routine.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UILabel.h"
#include "features/army/barracks/BarracksPanelScreen.h"
#include "frame/Callback.h"
#include "meta/presenters/observers.h"
#include "ui/screens/IUIStateHandler.h"
#include "ui/widgets/DizaUIWidget.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace Diza {

class ICrashlyticsService;
class IRegimentPresenter;
class IUIExecutor;
class IViewPresenter;
class ShopController;

class UnitLockedScreenView final : public DizaUIWidget {
public:
    Ref<ButtonWithCostWidget> Button;
    Ref<engine::UILabel> RequirementLabel;
    Ref<engine::SceneObject> Blocker;  // catches all taps during the purchase
    Callback OnPurchase;

    void Init();
    void ShowRegiment(const IRegimentPresenter& regiment);

    FIELDS_OF(DizaUIWidget, Button, RequirementLabel, Blocker)
};

/// Explains how to get a locked regiment, and sells it if it is on sale.
class UnitLockedScreen final : public BarracksPanelScreen<UnitLockedScreenView>,
                               public IUIStateHandler<Ptr<IRegimentPresenter>>,
                               public IRegimentPurchaseObserver {
public:
    UnitLockedScreen(IUIExecutor& executor, IViewPresenter& viewPresenter, ShopController& shopController,
                     ICrashlyticsService& crashlyticsService)
        : _executor(executor),
          _viewPresenter(viewPresenter),
          _shopController(shopController),
          _crashlyticsService(crashlyticsService) {}

    void OnEntry() override;
    void OnEntryWithArguments(Ptr<IRegimentPresenter> regiment) override;
    void OnExit(bool isReentry) override;
    void Dispose() override;

    void OnRegimentPurchase(const std::string& regimentId) override;

private:
    void OnPurchase();
    engine::Routine EnterBarracksInNextFrame(std::string regimentId);

    IUIExecutor& _executor;
    IViewPresenter& _viewPresenter;
    ShopController& _shopController;
    ICrashlyticsService& _crashlyticsService;
    Ptr<IRegimentPresenter> _regiment;
};

}  // namespace Diza
