#include "features/projectlist/ProjectListView.h"

#include "assets/IResourcesManager.h"
#include "features/projectlist/ProjectListSettings.h"

namespace Diza {

void ProjectListView::OnDataContextUpdate(const Ptr<ProjectListViewData>& data) {
    Object().SetActive(true);
    std::vector<Ref<BaseProjectListItemView>> unclaimed = std::exchange(_items, {});
    for (const Ptr<BaseProjectListItem>& item : data->Items) {
        const auto same = std::ranges::find_if(
            unclaimed, [&](const auto& tile) { return tile && tile->DataContext()->IsSameProject(*item); });
        const auto tile = same == unclaimed.end() ? CreateItem(item) : std::exchange(*same, nullptr);
        if (!tile) continue;
        tile->Object().SetSiblingIndex(static_cast<int>(_items.size()));
        tile->SetDataContext(item);
        _items.push_back(tile);
    }
    for (const auto& tile : unclaimed)
        if (tile) tile->Object().Destroy();
    Rearrange();
}

Ref<BaseProjectListItemView> ProjectListView::CreateItem(const Ptr<BaseProjectListItem>& item) const {
    const ProjectListSettings& settings = *DataContext()->Settings;
    const auto event = settings.IsEventProjectType(item->ProjectType) ? item.As<EventProjectListItem>() : nullptr;
    const AssetReference source = event ? settings.GetItemTemplate(item->ProjectType, event->EventType)
                                        : settings.GetItemTemplate(item->ProjectType);
    if (!source) return nullptr;
    const auto tile =
        DataContext()->ResourcesManager->CreateInstanceFromPath<BaseProjectListItemView>(source, _grid->Object());
    tile->Object().SetName("Project_" + std::string(NameOf(item->ProjectType)));
    return tile;
}

void ProjectListView::Rearrange() {
    _grid->RepositionLater();
    _scrollView->UpdateBounds();
}

}  // namespace Diza
