#pragma once
#include "ui/cards/displayOptions.h"
#include "ui/cards/items/ItemStatWidget.h"

namespace Diza {

class DailyLoginRewardPlaceholderPresenter;
class IConsumablePresenter;
class IItemPresenter;
class IMatchable;
class IMaterialPresenter;
class IResourcePresenter;
class IUpgradePresenter;

/// The panel with the details of one entry, in the inventory and the login calendar.
class DetailedRewardInformationWidget : public DizaUIWidget {
public:
    // Each of these replaces the default options for its kind.
    std::function<ItemDisplayOptions()> ItemDisplayOptionsDelegate;
    std::function<TrainingCardDisplayOptions()> TrainingCardDisplayOptionsDelegate;
    std::function<ConsumableDisplayOptions()> ConsumableDisplayOptionsDelegate;

    void Show(const Ptr<IItemPresenter>& item);
    void Show(const Ptr<IUpgradePresenter>& card);
    void Show(const Ptr<IResourcePresenter>& resource);
    void Show(const Ptr<IConsumablePresenter>& consumable);
    void Show(const Ptr<IMaterialPresenter>& material);
    void Show(const Ptr<DailyLoginRewardPlaceholderPresenter>& placeholder);
    /// Calls the Show for the object's type. Ignores any other type.
    void ShowGeneric(const Ptr<IMatchable>& thing);

    FIELDS_OF(DizaUIWidget, _nameLabel, _descriptionLabel, _rarityLabel, _levelLabel, _itemGroupLabel, _rewardPivot,
              _statWidgets, _statsContainer)

protected:
    virtual ItemDisplayOptions CreateItemDisplayOptions() const;
    virtual TrainingCardDisplayOptions CreateTrainingCardDisplayOptions() const;
    virtual ConsumableDisplayOptions CreateConsumableDisplayOptions() const;

private:
    /// Replaces the current widget, which may be null, and hides all optional parts.
    void Begin(Ref<DizaUIWidget> widget, std::string name, std::string description, int descriptionHeight);
    void ShowRarity(const std::string& rarity);
    void ShowStats(const StatPresenters& stats);

    Ref<engine::UILabel> _nameLabel, _descriptionLabel, _rarityLabel, _levelLabel, _itemGroupLabel;
    Ref<engine::SceneObject> _rewardPivot, _statsContainer;
    std::vector<Ref<ItemStatWidget>> _statWidgets;

    Ref<DizaUIWidget> _currentRewardWidget;
};

}  // namespace Diza
