#pragma once
#include "engine/ui/UILabel.h"
#include "ui/kit/BaseView.h"

namespace Diza {

/// A tooltip with one text.
class PlainTextTooltipWidget : public DisposableView, public IBaseView<std::string> {
public:
    Ref<engine::UILabel> textLabel;

    void SetDataContext(std::string text) override { textLabel->SetText(std::move(text)); }

    FIELDS_OF(DisposableView, textLabel)
};

/// A tooltip that says what a player did, and how long ago.
class GeneralTextTooltipWidget final : public PlainTextTooltipWidget {
public:
    Ref<engine::UILabel> subTextLabel;
    Vec3 Offset;

    /// The time stamp is in Unix seconds.
    void Show(const Vec3& itemPosition, int timeStamp, const std::string& sourceName,
              const std::string& descriptionKey);
    void SetSubText(std::string text) { subTextLabel->SetText(std::move(text)); }
    void Hide() { Object().SetActive(false); }

    FIELDS_OF(PlainTextTooltipWidget, subTextLabel, Offset)
};

struct SimpleTextTooltipDisplay {
    /// Colours a text in the dark ink of tooltips.
    static std::string InInk(std::string_view text);
    static void Show(std::string_view text, PlainTextTooltipWidget& tooltip) { tooltip.SetDataContext(InInk(text)); }
};

}  // namespace Diza
