#pragma once

#include "foundation/Pair.h"
#include "frame/Callback.h"

namespace engine {
class UISprite;
class UITexture;
}  // namespace engine

namespace Diza {

class ButtonWithCostWidget;
class IDailyOfferModel;
class IRegimentsModel;
class MasterAssetSettings;
class TimerWidget;

/// The day's offer: shards of one regiment, their price and the time that is left.
class DailyOfferScreenView final : public engine::Component {
public:
    Callback OnClose, OnBuy;

    void Init();
    void BuyOffer() { CallIfSet(OnBuy); }
    void Hide() { CallIfSet(OnClose); }

    Ref<engine::UILabel> ShardAmountText, RewardText;
    Ref<engine::UISprite> ShardIcon;
    Ref<engine::UITexture> RegimentBackground;
    Ref<TimerWidget> EndTimer;
    Ref<ButtonWithCostWidget> Button;

    FIELDS(ShardAmountText, RewardText, ShardIcon, RegimentBackground, EndTimer, Button)
    ACTIONS(BuyOffer, Hide)

private:
    void UpdateIllustration(const std::string& regimentId);

    engine::Service<MasterAssetSettings> _settings{this};
    engine::Service<IRegimentsModel> _regiments{this};
    engine::Service<IDailyOfferModel> _offer{this};
};

/// Confirms the shards that the player has bought.
class DailyOfferResultView final : public engine::Component {
public:
    Callback OnClose;

    /// Takes the values of the offer that was bought, since the model may contain the next offer already.
    void Init(const std::string& shardId, int shardAmount);
    void Hide() { CallIfSet(OnClose); }

    Ref<engine::UILabel> ShardAmountText, ExplanationText;
    Ref<engine::UISprite> ShardIcon;

    FIELDS(ShardAmountText, ExplanationText, ShardIcon)
    ACTIONS(Hide)
};

}  // namespace Diza
