#include "ui/cards/stats/ARegimentStatWidget.h"
#include "engine/animation/Animator.h"
#include "foundation/StringUtils.h"
#include "ui/cards/cardLooks.h"
#include "ui/cards/stats/EquipmentStatViewData.h"
#include "ui/utils/UIElementsHelper.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void ARegimentStatWidget::SetContent(std::string value, std::string title, std::string description,
                                     std::string spriteName, ComparisionType benefit) {
    SetTextOf(Value, std::move(value));
    SetTextOf(Title, std::move(title));
    SetTextOf(Description, std::move(description));
    SetSpriteOf(Icon, std::move(spriteName));
    SetCompareTriangle(benefit);
}

void ARegimentStatWidget::SetContent(const EquipmentStatViewData& stat) {
    using enum ComparisionType;
    const float value = static_cast<float>(stat.Value) / (ItemStatUtils::IsPercentageStat(stat.Type) ? 100.0f : 1.0f);
    SetContent(ItemStatUtils::FormatValue(stat.Type, value, false), stat.Name, {}, stat.IconName,
               stat.ValueChange > 0   ? Positive
               : stat.ValueChange < 0 ? Negative
                                      : Neutral);
}

void ARegimentStatWidget::SetContent(const IStatPresenter& stat) {
    SetContent("+" + std::to_string(stat.Value() - stat.PrevValue()) + (stat.IsPercentage() ? "%" : ""),
               stat.ShortTitle(), stat.Description(), stat.IconName(), stat.Comparision());
}

void ARegimentStatWidget::SetCompareTriangle(ComparisionType benefit) {
    HideCompareTriangle();
    const bool isBetter = benefit == ComparisionType::Positive;
    if (!CompareTriangle || (!isBetter && benefit != ComparisionType::Negative)) return;
    CompareTriangle->SetFlip(isBetter ? engine::UIFlip::None : engine::UIFlip::Vertical);
    CompareTriangle->SetColor(isBetter ? Color::FromBytes(0, 160, 20) : Color::FromBytes(213, 27, 27));
}

void ARegimentStatWidget::HideCompareTriangle() { SetActiveOf(CompareTriangle, false); }
void ARegimentStatWidget::ShowStatUpdatedAnimation() { PulseFlag(*this, Get<engine::Animator>(), "Jitter"); }
void ARegimentStatWidget::ShowStatDiffAnimation() { PulseFlag(*this, Get<engine::Animator>(), "Scale"); }

void ARegimentStatWidget::ShowFlash() {
    if (!FlashTween) return;
    UITweenerExtensions::ResetToForwardBeginning(*FlashTween);
    FlashTween->PlayForward();
}

void ARegimentStatWidget::ShowStatColor(const Color& color) {
    if (!Value) return;
    auto* tween = Value->Get<engine::ColorTween>();
    if (!tween) return Value->SetText(Format("[{0}]{1}[-]", {color.ToHtmlRgb(), Value->Text()}));
    tween->ResetToBeginning();
    tween->from = Value->Color();
    tween->to = color;
    tween->SetEnabled(true);
}

}  // namespace Diza
