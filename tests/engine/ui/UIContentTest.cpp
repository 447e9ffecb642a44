#include "support/UIStage.h"

using namespace engine;

TEST(Gallery, OpensAndNothingInItOverlaps) {
    for (const auto& [width, height] : {std::pair(1024, 768), {1334, 750}}) {
        SteppedEngine engine({.firstScene = "gallery", .width = width, .height = height});
        engine.Step(5);
        const SceneObject* page = SceneObject::Find("Page");
        ASSERT_TRUE(page);
        std::vector<std::pair<std::string, Bounds>> boxes;
        for (const SceneObject* card : page->Children()) {
            const Corners corners = card->Get<UIWidget>()->WorldCorners();
            const Bounds box = Bounds::FromMinMax(corners[0], corners[2]);
            for (const auto& [name, other] : boxes)
                EXPECT_FALSE(box.Intersects(other)) << card->Name() << " over " << name << " at " << width;
            boxes.emplace_back(card->Name(), box);
        }
        EXPECT_GT(boxes.size(), 7u);
    }
}
