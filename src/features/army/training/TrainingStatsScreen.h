#pragma once
#include "features/army/stats/RegimentStatsScreen.h"

namespace Diza {

/// What the drill sergeant shows of a regiment for one kind of card.
class ITrainingSubcategoryUnitScreen {
public:
    virtual ~ITrainingSubcategoryUnitScreen() = default;

    virtual const ::Diza::StatWidgets& StatWidgets() const = 0;
    /// Either may be none.
    virtual void ShowFor(const Ptr<IRegimentPresenter>& regiment, const Ptr<IUpgradePresenter>& card) = 0;
    virtual void Hide() = 0;
    virtual void Show() = 0;
    /// A type without a row is skipped.
    virtual void FlashStats(const std::vector<StatType>& types) = 0;
};

class TrainingStatsScreenView final : public DizaUIWidget {
public:
    Ref<engine::SceneObject> RegimentStatsPosition;

    FIELDS_OF(DizaUIWidget, RegimentStatsPosition)
};

/// The statistics of the regiment that is being trained.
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
