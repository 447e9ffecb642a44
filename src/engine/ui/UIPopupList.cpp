/*
 * Lets the player pick one of several texts from a list that opens over the rest of the UI.
 * OnClick toggles it: Open builds a new tree of objects from the current items, and Close destroys
 * it, with _list telling whether one exists. A tap on a row closes the list and then goes through
 * SetValue, which updates the label and runs the callbacks.
 */
#include "engine/ui/UIPopupList.h"
#include "engine/drawing/Camera.h"
#include "engine/ui/Style.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UIScrollView.h"
#include "engine/ui/UISprite.h"

namespace engine {

DESCRIBE(UIPopupList)

namespace {

constexpr int RowHeight = 44;
constexpr int Inset = 10;
constexpr int MostRows = 7;  // longer lists scroll

}  // namespace

void UIPopupList::SetItems(std::vector<std::string> all) {
    items = std::move(all);
    // Rows are built only in Open, so an open list would go on showing the old items.
    Close();
}

void UIPopupList::SetValue(std::string item) {
    // Picking the current value again runs no callbacks. The value isn't checked against the
    // items; if it is none of them, no row is highlighted.
    if (value == item) return;
    value = std::move(item);
    if (label) label->SetText(value);
    changes.Run(this);
}

void UIPopupList::SetLabel(Ref<UILabel> shows) {
    label = std::move(shows);
    if (label) label->SetText(value);
}

/// Opens the list in front of everything else, and always completely on the screen. A tap beside it closes it.
void UIPopupList::Open() {
    if (_list || items.empty()) return;
    const auto* own = Get<UIWidget>();
    const auto* root = Object().GetInParents<UIRoot>(Search::All);
    SceneObject& top = root ? root->Object() : Object().Root();
    SceneObject& list = UIKit::AddChild(top, "PopupList");
    // AddChild gave the list the root's layer. This must be set before anything is added below,
    // because children take their layer from the list.
    list.SetLayer(Object().Layer());
    _list = list;
    auto& panel = list.AddComponent<UIPanel>();
    const auto* around = Object().GetInParents<UIPanel>(Search::All);
    // Normally 1000, but a button within a panel of depth 1500 gets a list at 1501.
    panel.SetDepth(std::max(1000, around ? around->Depth() + 1 : 0));

    auto& blocker = UIKit::AddChild<UIWidget>(list, "Blocker");
    blocker.SetSize(4096, 4096);
    blocker.Object().AddComponent<UIButton>().clicks.Add(this, &UIPopupList::Close);

    const int width = std::max(own ? own->Width() : 0, 160);
    const int rows = std::min(static_cast<int>(items.size()), MostRows);
    // Ten items show 7 rows and need 7 * 44 + 20 = 328 units; three items need 152.
    const int height = rows * RowHeight + 2 * Inset;
    auto& sheet = UIKit::AddSprite(list, "Sheet", "popup", width, height, 1);
    // Without a collider, a tap on the sheet's border or between two rows would reach the blocker
    // and close the list.
    UIKit::AddCollider(&sheet);

    // The list opens below the button, or above it if there isn't enough room.
    const Vec2 screen =
        root ? Vec2(static_cast<float>(root->Width()), static_cast<float>(root->Height())) : Vec2(1e6f, 1e6f);
    // This is how far the sheet's centre may lie from the middle of the screen. For a sheet larger
    // than the screen it is 0, which centres the sheet and keeps the limits of the clamp in order.
    const float roomX = std::max((screen.x - static_cast<float>(width)) / 2, 0.0f),
                roomY = std::max((screen.y - static_cast<float>(height)) / 2, 0.0f);
    const Corners corners = own ? own->WorldCorners() : Corners{Transform().Position(), Transform().Position()};
    const Vec3 low = list.Transform().PointToLocal(corners[0]),
               high = list.Transform().PointToLocal(corners[own ? 2 : 1]);
    // On a screen 720 high, a sheet of 328 has 196 units of room. Below a button whose lower edge
    // is at -100 its centre would be at -268, so it opens above; with the upper edge at -60 that
    // is 108.
    const float below = low.y - 4 - static_cast<float>(height) / 2, above = high.y + 4 + static_cast<float>(height) / 2;
    sheet.Transform().SetLocalPosition(
        {std::clamp((low.x + high.x) / 2, -roomX, roomX), std::clamp(below > -roomY ? below : above, -roomY, roomY)});

    SceneObject* holder = &sheet.Object();
    const bool isScrolled = rows < static_cast<int>(items.size());
    if (isScrolled) {
        // The rows get a clipping panel of their own, so that the sheet and its border aren't
        // clipped with them.
        holder = &UIKit::AddChild(*holder, "Window");
        auto& window = holder->AddComponent<UIPanel>();
        window.SetDepth(panel.Depth() + 1);
        window.SetClipping(PanelClipping::Soft);
        window.SetBaseRegion({}, {static_cast<float>(width - 2 * Inset), static_cast<float>(rows * RowHeight)});
        holder->AddComponent<UIScrollView>();
    }
    const float top0 = static_cast<float>(rows * RowHeight) / 2;
    for (size_t i = 0; i < items.size(); ++i) {
        const std::string& item = items[i];
        const bool isChosen = item == value;
        auto& row = UIKit::AddSprite(*holder, item, "card", width - 2 * Inset, RowHeight - 2, 2);
        // Rows are placed downwards around the holder's centre: with 7 rows the first is at 154 -
        // 22 = 132 and the next at 88.
        row.Transform().SetLocalPosition({0, top0 - (static_cast<float>(i) + 0.5f) * RowHeight});
        row.Object().AddComponent<UIButton>().clicks.Add(this, [this, item] {
            // The list is closed first, so that a callback run by SetValue finds it closed and may
            // open it again or set new items.
            Close();
            SetValue(item);
        });
        if (isScrolled) row.Object().AddComponent<UIDragScrollView>();
        auto& text = UIKit::AddLabel(row.Object(), "Text", item, width - 2 * Inset - 24, RowHeight - 10, 3);
        text.SetAlignment(TextAlignment::Left);
        if (isChosen) text.SetColor(Style::Gold);
    }
}

void UIPopupList::Close() {
    if (_list) _list->Destroy();
    _list = nullptr;
}

void UIPopupList::OnClick() {
    if (IsEnabled()) IsOpen() ? Close() : Open();
}

void UIPopupList::OnCreated() {
    UIKit::AddCollider(Get<UIWidget>());
    changes.Bind(*this, onChange);
    // Without a value the label keeps the text it already has.
    if (label && !value.empty()) label->SetText(value);
}

// The list hangs below the root and not below this object, so it wouldn't vanish along with it.
void UIPopupList::OnDisabled() { Close(); }

}  // namespace engine
