#pragma once
#include "features/army/stats/RegimentStatsScreen.h"

namespace Diza {

/// The part of the training ground that shows a regiment for one kind of card.
class ITrainingSubcategoryUnitScreen {
public:
    virtual ~ITrainingSubcategoryUnitScreen() = default;

    virtual const ::Diza::StatWidgets& StatWidgets() const = 0;
    /// Either argument may be null.
    virtual void ShowFor(const Ptr<IRegimentPresenter>& regiment, const Ptr<IUpgradePresenter>& card) = 0;
    virtual void Hide() = 0;
    virtual void Show() = 0;
    /// Ignores types without a row.
    virtual void FlashStats(const std::vector<StatType>& types) = 0;
};

class TrainingStatsScreenView final : public DizaUIWidget {
public:
    Ref<engine::SceneObject> RegimentStatsPosition;

    FIELDS_OF(DizaUIWidget, RegimentStatsPosition)
};

/// Shows the statistics of the regiment that is being trained.
class TrainingStatsScreen final : public base::Object, public ITrainingSubcategoryUnitScreen {
public:
    explicit TrainingStatsScreen(Ref<TrainingStatsScreenView> view);

    const ::Diza::StatWidgets& StatWidgets() const override { return _statsScreen.StatWidgets(); }
    void ShowFor(const Ptr<IRegimentPresenter>& regiment, const Ptr<IUpgradePresenter>& card) override;
    void Hide() override;
    void Show() override;
    void FlashStats(const std::vector<StatType>& types) override;

private:
    Ref<TrainingStatsScreenView> _view;
    RegimentStatsScreen _statsScreen;
};

}  // namespace Diza
