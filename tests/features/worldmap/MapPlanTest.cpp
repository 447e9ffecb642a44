#include "features/worldmap/scenery/MapPlan.h"
#include <gtest/gtest.h>

namespace Diza {
namespace {

TEST(MapPlan, EveryShireHasItsOwnPlaceOnTheRoadAndHarboursLieByTheSea) {
    for (const int count : {1, 2, 9, 55, 500}) {
        SCOPED_TRACE(count);
        std::vector<MapPlan::Place> places(count);
        for (int place = 0; place < count; place += 7) places[place].site = PointOfInterestType::Harbour;
        const MapPlan plan(places);
        for (int place = 0; place < count; ++place) {
            const MapPlan::Cell heart = plan.HeartOf(place);
            ASSERT_EQ(plan.OwnerOf(heart), place);
            int roads = 0;
            for (int side = 0; side < 6; ++side) roads += plan.HasRoad(heart, side);
            EXPECT_EQ(roads, (place > 0) + (place + 1 < count)) << place;
            if (places[place].site) EXPECT_TRUE(plan.ShoreOf(place)) << place;
        }
    }
}

}  // namespace
}  // namespace Diza
