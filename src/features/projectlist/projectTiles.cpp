#include "features/projectlist/projectTiles.h"

#include "engine/container/SignalBus.h"
#include "foundation/StringUtils.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void BaseProjectListItemView::OnButtonClick() {
    _signals->Fire(DataContext()->ProjectType, ProjectListItemClickSignal{DataContext()});
}

void BaseProjectListItemView::OnDataContextUpdate(const Ptr<BaseProjectListItem>& item) {
    if (item->Icon) SetSpriteOf(_sprite, item->Icon->IconName());
    if (item->EndTime) item->TimeLeft.Bind(this, &BaseProjectListItemView::UpdateTime, true);
    if (!FixedText().empty()) SetTextOf(_timeLabel, StringUtils::GetLocalizedString(FixedText()));
}

void BaseProjectListItemView::UpdateTime(const int& seconds, const int&) {
    constexpr int Day = 86400;
    SetTextOf(_timeLabel, seconds <= Day ? StringUtils::TransformSecondsIntoTimeString(seconds)
                                         : StringUtils::TransformSecondsIntoTimeString2(seconds));
}

void SubscriptionItemView::OnDataContextUpdate(const Ptr<BaseProjectListItem>& item) {
    BaseProjectListItemView::OnDataContextUpdate(item);
    const auto subscription = item.As<SubscriptionItem>();
    _effect->SetActive(subscription && subscription->ShowEffect);
}

std::string_view SubscriptionItemView::FixedText() const {
    if (DataContext()->EndTime) return {};
    return DataContext().As<SubscriptionItem>()->ShowEffect ? "offer_badge" : "Subscription_Tile_Finished";
}

}  // namespace Diza
