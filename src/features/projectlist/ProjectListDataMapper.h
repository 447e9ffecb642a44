#pragma once
#include "features/projectlist/ProjectListService.h"
#include "features/projectlist/projectItems.h"
#include "ui/kit/DataMapper.h"

namespace Diza {

class GameModel;
class IRegimentsModel;

/// Makes the sorted items of the project list.
class ProjectListDataMapper final : public DataMapper<const ProjectListParsedData&, Ptr<ProjectListViewData>> {
public:
    ProjectListDataMapper(MasterAssetSettings& settings, IResourcesManager& resourcesManager,
                          IRegimentsModel& regiments, IEventService& events, GameModel& gameModel, IShopService& shop)
        : _settings(settings),
          _resourcesManager(resourcesManager),
          _regiments(regiments),
          _events(events),
          _gameModel(gameModel),
          _shop(shop) {}

    Ptr<ProjectListViewData> MapData(const ProjectListParsedData& data) override;

private:
    void AddEvents(ProjectListViewData& list, const ProjectListParsedData& data) const;
    void AddOffers(ProjectListViewData& list, const ProjectListParsedData& data) const;
    void AddShipVoucher(ProjectListViewData& list, const ParsedShopProduct& product) const;
    void AddBundle(ProjectListViewData& list, ProjectType type, const Ptr<ParsedShopProduct>& product) const;
    std::string BundleIcon(const ParsedShopProduct& product) const;

    MasterAssetSettings& _settings;
    IResourcesManager& _resourcesManager;
    IRegimentsModel& _regiments;
    IEventService& _events;
    GameModel& _gameModel;
    IShopService& _shop;
};

}  // namespace Diza
