#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "features/alliance/quests/cards/cardViewData.h"
#include "ui/kit/BaseView.h"

namespace Diza {

/// Explains a bonus objective and its rewards.
class AllianceQuestCardBonusObjectiveTooltip final : public DisposableView,
                                                     public IBaseView<AllianceQuestCardBonusObjectiveViewData> {
public:
    void SetDataContext(AllianceQuestCardBonusObjectiveViewData data) override {
        _descriptionLabel->SetText(data.Description());
        _titleLabel->SetText(data.Title());
        _icon->SetSpriteName(data.SpriteName());
        _pointValueLabel->SetText(std::to_string(data.BasePointAmount));
        _goldValueLabel->SetText(std::to_string(data.BaseGoldAmount));
    }

    FIELDS_OF(DisposableView, _descriptionLabel, _titleLabel, _pointValueLabel, _goldValueLabel, _icon)

private:
    Ref<engine::UILabel> _descriptionLabel, _titleLabel, _pointValueLabel, _goldValueLabel;
    Ref<engine::UISprite> _icon;
};

}  // namespace Diza
