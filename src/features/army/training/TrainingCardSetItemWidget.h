#pragma once
#include "meta/presenters/observers.h"
#include "ui/cards/TrainingCardPortraitWidget.h"
#include "ui/widgets/time/WaitingProgressWidget.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class IUpgradeFinderService;
class IUserResourcePresenter;
class IViewPresenter;
struct RegimentUpgradeSuccessfullSignal;

/// One slot of a set. Its card is grey until it is applied, and marked while the player can apply it.
class TrainingCardSetItemWidget final : public UIWidget<TrainingCardSetItemWidget>,
                                        public IWidgetClickObserver<TrainingCardPortraitWidget>,
                                        public IRegimentUpgradeObserver,
                                        public IUserResourceChangeObserver {
public:
    using SetItem = Ptr<IRegimentUpgradeSetItemPresenter>;

    void Init(IViewPresenter& presenter);
    void Show(Ptr<IRegimentPresenter> regiment, SetItem item,
              IWidgetClickObserver<TrainingCardSetItemWidget>& clickObserver);
    const SetItem& UpgradeSetItem() const { return _item; }
    void ShowUpgradeFinishedAnimation();

    void HandleOnClicked() override;
    void HandleOnClicked(TrainingCardPortraitWidget&) override { HandleOnClicked(); }

    void UpgradeStarted(const Ptr<IRegimentPresenter>& regiment, const SetItem& item) override;
    void UpgradeFinished(const Ptr<IRegimentPresenter>& regiment, const SetItem& item) override;
    void UpgradeApplied(const Ptr<IRegimentPresenter>&) override {}
    void ResourceChanged(int amount) override;
    void ResourceGranted(std::optional<Vec3>) override {}

    void OnFrame() override;
    void OnDestroyed() override;

    FIELDS_OF(DizaUIWidget, WaitingProgressContainer, WaitingProgress, _cardPlace, _nameLabel)

private:
    bool Shows(const IRegimentPresenter& regiment, const IRegimentUpgradeSetItemPresenter& item) const;
    bool IsMissingAndFindable() const;
    void ApplyState(const IRegimentUpgradeSetItemPresenter& item);
    void RefreshMarkers();
    void ShowMarkers(bool isAffordable);
    void OnUpgradeConfirmed(const RegimentUpgradeSuccessfullSignal&) { RefreshMarkers(); }

    engine::Service<IUpgradeFinderService> _finder{this};
    engine::Service<engine::SignalBus> _signals{this};
    Ref<engine::SceneObject> WaitingProgressContainer;
    Ref<WaitingProgressWidget> WaitingProgress;
    Ref<engine::SceneObject> _cardPlace;
    Ref<engine::UILabel> _nameLabel;

    Ref<IViewPresenter> _presenter;
    Ref<TrainingCardPortraitWidget> _portrait;
    SetItem _item;
    Ptr<IRegimentPresenter> _regiment;
    Ptr<IUserResourcePresenter> _gold;
    bool _isDropInPending = false;
};

}  // namespace Diza
