#include "features/projectlist/ProjectListMediator.h"
#include "features/worldmap/MapGame.h"
#include "foundation/time/DizaTime.h"
#include "model/config/lotteryRecords.h"
#include "model/state/ParsedShopProduct.h"
#include "ui/presenters/time/endTimes.h"

namespace Diza {
namespace {

TEST(ProjectList, ATileStaysThroughRefreshesAndGoesWhenItsTimeIsUp) {
    MapGame game("map");
    const auto list = game.Meta<UIStateHandlerFactory>().GetStateHandler(State::ProjectList).As<ProjectListMediator>();
    list->OnEntry();
    list->Show();
    game.Provinces().UnlockProvince("C01_P34");
    game.Play("wait Project_Province");
    const Ref<engine::SceneObject> tile = engine::SceneObject::Find("Project_Province");
    list->Show();
    EXPECT_TRUE(tile);

    game.LookAt("C01_S102");
    game.Play("tap Project_Province\n wait \"Exploring\"\n wait \"Discover\"\n step 1");
    EXPECT_FALSE(tile);
}

TEST(ProjectList, OffersAndAnnouncementsBecomeSortedItems) {
    MapGame game("map");
    const auto kindsOf = [&](const ProjectListParsedData& data) {
        std::vector<ProjectType> kinds;
        const Ptr<ProjectListViewData> list = game.Meta<ProjectListDataMapper>().MapData(data);
        for (const auto& item : list->Items) kinds.push_back(item->ProjectType);
        return kinds;
    };
    ProjectListParsedData data;
    EXPECT_THAT(kindsOf(data), testing::IsEmpty());

    data.Desert13Announcement = true;
    data.ShopBundle = data.StarterBundle = data.ShipVoucher = Make<ParsedShopProduct>();
    data.ShipVoucher->uiSalesType = "SaleGatcha_zerud_event_currency";
    data.Booster = BoosterWrapper();
    using enum ProjectType;
    EXPECT_THAT(kindsOf(data), testing::ElementsAre(Booster, ShopBundle, Desert13Announcement));
    data.ShopBundle->uiType = ParsedShopItemType::StarterBundle;
    EXPECT_THAT(kindsOf(data), testing::ElementsAre(Booster, StarterBundle, Desert13Announcement));
}

}  // namespace
}  // namespace Diza
