#include "engine/content/Assets.h"
#include "engine/content/PlainTemplate.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UIScrollView.h"
#include "engine/ui/UITable.h"
#include "engine/ui/UITexture.h"
#include "engine/ui/UIToggle.h"
#include "support/UIStage.h"

using namespace engine;

namespace {

struct Cost : Component {
    Ref<UILabel> amountLabel;
    Ref<UISprite> currency;
    FIELDS(amountLabel, currency)
};

/// Every kind of field, and more of them than fit at full size.
struct MarketView : Component {
    Ref<UILabel> titleLabel, textLabel, errorLabel, _labelTotal, _labelRest, _labelHint;
    Ref<UISprite> icon, frame;
    Ref<UITexture> picture;
    Ref<UIButton> buyButton, sellButton, helpButton, _buttonTapOutside, moreButton;
    Ref<UIToggle> onlyMineToggle;
    Ref<UIInput> searchInput;
    Ref<UIProgressBar> stockBar;
    Ref<UISlider> amountSlider;
    Ref<UIGrid> goodsGrid, offersGrid;
    Ref<UITable> table;
    Ref<UIScrollView> list;
    Ref<SceneObject> lockedContainer;
    Ref<UIWidget> _mainWidget;
    Ref<Cost> cost;
    std::vector<Ref<Cost>> costs;
    std::vector<Ref<UISprite>> stars;
    void OnCloseClicked() {}
    FIELDS(titleLabel, textLabel, errorLabel, _labelTotal, _labelRest, _labelHint, icon, frame, picture, buyButton,
           sellButton, helpButton, _buttonTapOutside, moreButton, onlyMineToggle, searchInput, stockBar, amountSlider,
           goodsGrid, offersGrid, table, list, lockedContainer, _mainWidget, cost, costs, stars)
    ACTIONS(OnCloseClicked)
};

/// Six cells wide: more than a small list, less than a large one.
struct Army : Component {
    Ref<UILabel> a, b, c, d, e, f, g, h, i, j, k, l, m, n, o;
    FIELDS(a, b, c, d, e, f, g, h, i, j, k, l, m, n, o)
};

struct CampView : Component {
    Ref<UILabel> titleLabel;
    Ref<Army> army;
    Ref<UIGrid> tents;
    FIELDS(titleLabel, army, tents)
};

class PlainLooks : public UIStage {
protected:
    /// Pairs of neighbours, anywhere below the object, that lie over each other or stick out of the screen.
    static std::string Overlaps(const SceneObject& object, const SceneObject& space) {
        std::string found;
        std::vector<std::pair<const SceneObject*, Bounds>> boxes;
        for (const SceneObject* child : object.Children()) {
            if (!child->IsActive() || !child->GetInChildren<UIWidget>() || child->Get<UIPanel>()) continue;
            const Bounds box = UIKit::BoundsOf(*child, space);
            for (const auto& [other, at] : boxes) {
                const Vec3 common = (at.extents + box.extents) -
                                    Vec3(std::abs(at.center.x - box.center.x), std::abs(at.center.y - box.center.y));
                if (common.x > 1 && common.y > 1) found += child->Name() + " over " + other->Name() + "; ";
            }
            boxes.emplace_back(child, box);
            if (box.Min().x < -512 || box.Max().x > 512 || box.Min().y < -384 || box.Max().y > 384)
                found += child->Name() + " off the screen; ";
        }
        return found;
    }
};

TEST_F(PlainLooks, NothingOverlapsInAPlainTemplate) {
    Class::List(Class::Of<Cost>());
    Class::List(Class::Of<MarketView>());
    const Ptr<Template> market = MakePlainTemplate("MarketView");
    auto* view = UIKit::AddChild(root.Object(), market->Root().Get<MarketView>());
    engine.Step(2);
    SceneObject& object = view->Object();
    // What takes goods at run time lies on its area, and the heading of a part on its surface.
    for (SceneObject* child : object.Children())
        if (child->Name().ends_with("Area"))
            for (SceneObject* caption : child->Children()) caption->SetActive(false);
    std::string found;
    object.Walk(Search::Active, [&](const SceneObject& one) {
        if (!one.Get<UIButton>() && !one.Get<UIToggle>() && !one.Get<UIProgressBar>() && !one.Get<UIPanel>())
            found += Overlaps(one, root.Object());
        return true;
    });
    found += Overlaps(object, root.Object());
    EXPECT_EQ(found, "");

    EXPECT_EQ(view->buyButton->Get<UISprite>()->SpriteName(), "button_gold");
    EXPECT_EQ(object.Child("_labelTotal/Caption")->Get<UILabel>()->Text(), "Total");
    const Vec3 window = root.Transform().PointToLocal(view->list->Panel()->WorldCorners()[1]);
    EXPECT_EQ(view->list->Transform().LocalPosition(), Vec3()) << "position 0 is its resting place";
    EXPECT_LT(Distance(root.Transform().PointToLocal(view->list->Transform().Position()), window), 1)
        << "content starts at the window's corner";

    for (int i = 0; i < 7; ++i) AddWidget<UISprite>(Add("Good", view->goodsGrid->Object()), 240, 300);
    engine.Step(2);
    EXPECT_EQ(Overlaps(view->goodsGrid->Object(), root.Object()), "");
    const Bounds goods = UIKit::BoundsOf(view->goodsGrid->Object(), root.Object());
    const Bounds area = UIKit::BoundsOf(*object.Child("goodsGridArea"), root.Object());
    EXPECT_TRUE(area.Contains(goods.Min()) && area.Contains(goods.Max()));
}

TEST_F(PlainLooks, ALargePartStandsBesideAList) {
    Class::List(Class::Of<Army>());
    Class::List(Class::Of<CampView>());
    const Ptr<Template> camp = MakePlainTemplate("CampView");
    auto* view = UIKit::AddChild(root.Object(), camp->Root().Get<CampView>());
    engine.Step(2);
    EXPECT_EQ(Overlaps(view->Object(), root.Object()), "");
}

TEST_F(PlainLooks, ARowOfAListHoldsItsPartsSideBySide) {
    Class::List(Class::Of<Cost>());
    const Ptr<Template> cost = MakePlainTemplate("Cost");
    auto* view = UIKit::AddChild(root.Object(), cost->Root().Get<Cost>());
    auto* widget = view->Get<UIWidget>();
    for (const auto& [width, height] : {std::pair(400, 60), {120, 130}}) {
        widget->SetRect(-200, 100, static_cast<float>(width), static_cast<float>(height));
        engine.Step(2);
        EXPECT_EQ(Overlaps(view->Object(), root.Object()), "");
        const Bounds row =
            Bounds::FromMinMax({-200, 100}, {-200 + static_cast<float>(width), 100 + static_cast<float>(height)});
        for (const UIWidget* part :
             {static_cast<UIWidget*>(view->amountLabel.Get()), static_cast<UIWidget*>(view->currency.Get())}) {
            const Bounds box = UIKit::BoundsOf(part->Object(), root.Object());
            EXPECT_TRUE(row.Contains(box.Min()) && row.Contains(box.Max())) << part->Name() << " at " << width;
        }
        const float line = root.Transform().PointToLocal(view->amountLabel->WorldCenter()).y;
        EXPECT_EQ(std::abs(line - root.Transform().PointToLocal(view->currency->WorldCenter()).y) < 1, width == 400);
    }
}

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

}  // namespace
