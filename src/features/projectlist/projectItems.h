#pragma once
#include "features/projectlist/ProjectType.h"
#include "meta/presenters/traits.h"
#include "model/config/DavorudadEventType.h"
#include "ui/kit/BindableField.h"
#include "ui/kit/viewContracts.h"

namespace Diza {

class IItemPresenter;
class IRegimentPresenter;
class IResourcesManager;
class ProjectListSettings;
struct ParsedShopProduct;

/// What one tile of the project list shows. Id, icon and end time are read from their sources each time. Each source
/// may be null.
struct BaseProjectListItem : base::Object, IViewDataContext {
    ::Diza::ProjectType ProjectType{};
    int OrderIndex = 0;
    Ptr<IId> Id;
    Ptr<IIcon> Icon;
    Ptr<IEndTime> EndTime;
    BindableField<int> TimeLeft;  // seconds

    void Dispose() override { TimeLeft.UnBindAll(); }
    /// Compares ids, else end times, else icons. Returns false for an item without any of them, even for the item
    /// itself.
    bool IsSameProject(const BaseProjectListItem& other) const;
    /// Sorts by the order of the kinds, then by end time. Items without an end time come first.
    bool ComesBefore(const BaseProjectListItem& other) const;
};

struct EventProjectListItem final : BaseProjectListItem {
    DavorudadEventType EventType{};
};

struct RecoveringRegimentItem final : BaseProjectListItem {
    Ptr<IRegimentPresenter> RegimentPresenter;
};

struct ShopBundleItem final : BaseProjectListItem {
    Ptr<ParsedShopProduct> Product;
};

struct SubscriptionItem final : BaseProjectListItem {
    bool ShowEffect = false;
};

struct UpgradingItem final : BaseProjectListItem {
    Ptr<IItemPresenter> Item;
};

struct ProjectListViewData final : IViewDataContext {
    Ref<ProjectListSettings> Settings;
    Ref<IResourcesManager> ResourcesManager;
    std::vector<Ptr<BaseProjectListItem>> Items;  // sorted

    void Dispose() override {}
};

/// Fired with the item's ProjectType as the signal's key.
struct ProjectListItemClickSignal {
    Ptr<BaseProjectListItem> DataContext;
};

}  // namespace Diza
