#pragma once
#include "engine/ui/UILabel.h"
#include "ui/table/IUITableViewCell.h"
#include "ui/widgets/UIWidget.h"

namespace Diza {

/// A row with a title, between the groups of a list.
class TableSeparatorCell final : public UIWidget<TableSeparatorCell>, public IUITableViewCell {
public:
    static constexpr const char* ClassReuseIdentifier = "TableSeparatorCell";

    Ref<engine::UILabel> TitleLabel;

    std::string ReuseIdentifier() const override { return ClassReuseIdentifier; }
    engine::UIWidget* Widget() const override { return Get<engine::UIWidget>(); }
    void ShowTitle(std::string title) { TitleLabel->SetText(std::move(title)); }

    FIELDS_OF(DizaUIWidget, TitleLabel)
};

}  // namespace Diza
