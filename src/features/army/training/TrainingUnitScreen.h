#pragma once
#include "features/army/training/TrainingStatsScreen.h"
#include "meta/presenters/observers.h"
#include "ui/cards/portraits/RegimentPortraitGridWidget.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

class TrainingUnitScreenView final : public DizaUIWidget {
public:
    static constexpr RegimentDisplayOptions Options = {
        .ProgressBar = true, .ImprovementType = RegimentImprovementType::Upgrade, .HideQuest = true};

    Ref<RegimentPortraitGridWidget> RegimentGrid;
    Ref<engine::SceneObject> UnitSpecificCardInfo;  // the parent of the sub-screen
    Ref<engine::SceneObject> UnitSelectedState;

    FIELDS_OF(DizaUIWidget, RegimentGrid, UnitSpecificCardInfo, UnitSelectedState)
};

/// The training ground's list of regiments, with the statistics of the selected one.
class TrainingUnitScreen final : public base::Object, public IRegimentUpgradeObserver {
public:
    explicit TrainingUnitScreen(Ref<TrainingUnitScreenView> view);

    void LoadRegiments(RegimentPresenters regiments);
    void ClearView() { _view->RegimentGrid->Clear(); }
    void TeleportScrollViewTo(const Ptr<IRegimentPresenter>& regiment, bool teleport) {
        _view->RegimentGrid->TeleportScrollViewTo(regiment, teleport);
    }
    void UpdatePortraitOfRegiment(const Ptr<IRegimentPresenter>& regiment) {
        _view->RegimentGrid->UpdateWidgetOf(regiment);
    }
    template <class T>
    void RegisterToGrid(T* owner, void (T::*onClick)(RegimentPortraitWidget&)) {
        _view->RegimentGrid->RegisterClickObserver(owner, onClick);
    }
    template <class T>
    void UnregisterFromGrid(T* owner, void (T::*onClick)(RegimentPortraitWidget&)) {
        _view->RegimentGrid->UnregisterClickObserver(owner, onClick);
    }

    void SelectRegiment(Ptr<IRegimentPresenter> regiment);
    void UnselectRegiment();
    /// Must be called at the end, because the selected regiment keeps this screen alive. Works without a view.
    void StopListening();
    /// Sets the card in focus; may be null.
    void SelectUpgrade(Ptr<IUpgradePresenter> card);
    void UnselectUpgrade();
    void ShowStats();
    void Close();

    const ::Diza::StatWidgets& StatWidgets() const { return _subScreen->StatWidgets(); }
    void FlashChangedStats(const IStatsPresenter& before, const IStatsPresenter& after);

    void UpgradeStarted(const Ptr<IRegimentPresenter>&, const Ptr<IRegimentUpgradeSetItemPresenter>&) override {}
    void UpgradeFinished(const Ptr<IRegimentPresenter>&, const Ptr<IRegimentUpgradeSetItemPresenter>&) override {
        ShowStats();
    }
    void UpgradeApplied(const Ptr<IRegimentPresenter>&) override { UnselectUpgrade(); }

private:
    Ref<TrainingUnitScreenView> _view;
    Ptr<ITrainingSubcategoryUnitScreen> _subScreen;  // one sub-screen is used for cards of every kind
    Ptr<IRegimentPresenter> _regiment;
    Ptr<IUpgradePresenter> _upgrade;
};

}  // namespace Diza
