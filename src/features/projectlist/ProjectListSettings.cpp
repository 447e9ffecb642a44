#include "features/projectlist/ProjectListSettings.h"

#include "assets/templates/PrefabEntryList.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/loggerTags.h"

namespace Diza {

void ProjectListSettings::OnLoaded() {
    ViewSettings::OnLoaded();
    std::string misplaced;
    for (const ProjectListItemSetting& item : _items)
        if (IsEventProjectType(item.Type))
            misplaced += (misplaced.empty() ? "" : ", ") + std::string(NameOf(item.Type));
    if (!misplaced.empty())
        CoreLogger::Error(LoggerDavorudad::Davorudad_ProjectList,
                          "The item list of the ProjectListSettings contains the following event items that belong "
                          "into the event items list instead: " +
                              misplaced);
}

std::vector<AssetReference> ProjectListSettings::Assets() const {
    std::vector<AssetReference> assets{_view};
    for (const ProjectListItemSetting& item : _items) assets.push_back(item.Template);
    return assets;
}

int ProjectListSettings::GetOrder(ProjectType type) const {
    const auto* item = FindRow(_items, &ProjectListItemSetting::Type, type);
    return item ? item->Order : 0;
}

AssetReference ProjectListSettings::GetItemTemplate(ProjectType type) const {
    const auto* item = FindRow(_items, &ProjectListItemSetting::Type, type);
    return item ? item->Template : PrefabAssetReference();
}

AssetReference ProjectListSettings::GetItemTemplate(ProjectType type, DavorudadEventType event) const {
    for (const ProjectListEventItemSetting& item : _eventItems)
        if (item.Type == type && item.EventType == event) return item.Template;
    return {};
}

}  // namespace Diza
