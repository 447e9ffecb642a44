#pragma once
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UIWidget.h"
#include "meta/presenters/traits.h"
#include "ui/table/IUITableViewCell.h"
#include "ui/widgets/ISelectable.h"
#include "ui/widgets/UIWidget.h"

namespace Diza {

/// A row of the inventory with four widgets, each an ISelectable and an IHasPresenter<TPresenter>. The layout of the
/// row arranges them.
template <class TCell, class TWidget, class TPresenter>
class BaseInventoryTableCell : public UIWidget<TCell>, public IUITableViewCell, public IWidgetClickObserver<TWidget> {
public:
    static constexpr size_t WidgetsPerRow = 4;

    std::string ReuseIdentifier() const override { return std::string(engine::ClassNameOf<TCell>()); }
    engine::UIWidget* Widget() const override { return this->template Get<engine::UIWidget>(); }

    /// Creates the widgets. The observer is notified of taps on them.
    void Init(Ref<IWidgetClickObserver<TWidget>> clickObserver) {
        _clickObserver = clickObserver;
        for (Ref<TWidget>& widget : _widgets) {
            widget = UiUtils::ResourcesManager().GetInstance<TWidget>(this->Object(), Vec3());
            InitWidget(*widget);
        }
    }

    /// Hides the widgets whose presenter is null.
    void ShowItems(const std::vector<Ptr<TPresenter>>& presenters, const std::vector<Ptr<IMatchable>>& selected = {}) {
        for (size_t i = 0; i < presenters.size(); ++i) {
            const Ptr<TPresenter>& presenter = presenters[i];
            TWidget& widget = *_widgets.at(i);
            static_cast<engine::Component&>(widget).Object().SetActive(static_cast<bool>(presenter));
            if (!presenter) continue;
            ShowWidget(widget, presenter);
            const bool isSelected =
                std::ranges::any_of(selected, [&](const auto& entry) { return presenter->IsMatched(entry); });
            isSelected ? widget.Select() : widget.Deselect();
        }
    }

    /// Calls the action with the first widget whose presenter matches.
    void ActionOnMatchedItem(const Ptr<IMatchable>& presenter, const std::function<void(TWidget&)>& action) {
        for (const Ref<TWidget>& widget : _widgets)
            if (const auto shown = widget->Presenter(); shown && shown->IsMatched(presenter)) return action(*widget);
    }
    void SelectItem(const Ptr<IMatchable>& presenter) {
        ActionOnMatchedItem(presenter, [](TWidget& widget) { widget.Select(); });
    }
    void DeselectAll() {
        for (const Ref<TWidget>& widget : _widgets) widget->Deselect();
    }

    using UIWidget<TCell>::HandleOnClicked;
    void HandleOnClicked(TWidget& widget) override {
        if (_clickObserver) _clickObserver->HandleOnClicked(widget);
    }

protected:
    /// Called once for each widget.
    virtual void InitWidget(TWidget&) {}
    virtual void ShowWidget(TWidget& widget, const Ptr<TPresenter>& presenter) = 0;

private:
    std::array<Ref<TWidget>, WidgetsPerRow> _widgets;
    Ref<IWidgetClickObserver<TWidget>> _clickObserver;
};

}  // namespace Diza
