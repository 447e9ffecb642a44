#include "features/army/inventory/inventoryCells.h"
#include "support/game/FramedGame.h"
#include "ui/table/TableSeparatorCell.h"

namespace Diza {

namespace {

class InventoryCells : public FramedGame {
protected:
    template <class T>
    static void ExpectRow(const std::string& name) {
        const Ref<T> cell = UiUtils::ResourcesManager().GetInstance<T>();
        EXPECT_EQ(cell->ReuseIdentifier(), name);
        ASSERT_TRUE(cell->Widget()) << name;
        EXPECT_GE(cell->Widget()->Width(), 400) << name;
        EXPECT_GE(cell->Widget()->Height(), 100) << name;
    }
};

TEST_F(InventoryCells, EachKindHasItsOwnIdentifierAndItsSizeAtOnce) {
    ExpectRow<ItemsTableCell>("ItemsTableCell");
    ExpectRow<UpgradesTableCell>("UpgradesTableCell");
    ExpectRow<ConsumablesTableCell>("ConsumablesTableCell");
    ExpectRow<MaterialsTableCell>("MaterialsTableCell");
    ExpectRow<ShardsTableCell>("ShardsTableCell");

    const Ref separator = UiUtils::ResourcesManager().GetInstance<TableSeparatorCell>();
    ASSERT_TRUE(separator->Widget());
    EXPECT_EQ(separator->Widget()->Height(), 48);
}

TEST_F(InventoryCells, WhatIsPutIntoARowStandsSideBySideFromTheLeft) {
    const Ref cell = UiUtils::ResourcesManager().GetInstance<ShardsTableCell>();
    const Ref first = UiUtils::ResourcesManager().GetInstance<TableSeparatorCell>(cell->Object(), Vec3());
    const Ref second = UiUtils::ResourcesManager().GetInstance<TableSeparatorCell>(cell->Object(), Vec3());
    for (const auto& entry : {first, second}) entry->Widget()->SetWidth(88);
    game.Play("step 0.1");
    const float left = first->Transform().LocalPosition().x, right = second->Transform().LocalPosition().x;
    EXPECT_GE(right - left, 88);
    EXPECT_LT(right, 0) << "two of four fill the left half";
}

}  // namespace

}  // namespace Diza
