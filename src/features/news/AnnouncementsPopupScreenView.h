#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIScrollView.h"
#include "engine/ui/UISprite.h"
#include "features/navigation/ParticleFlyer.h"
#include "frame/Callback.h"

namespace Diza {

class GameModel;
class INetworkPopupSender;
class IUIExecutor;
struct ParsedAnnouncement;

/// An announcement with its first reward and its link. The first press of either button accepts it.
class AnnouncementsPopupScreenView final : public engine::Component {
public:
    Ref<engine::UILabel> TitleLabel, ResourceAmount, ClaimButtonLabel, WithRewardContentLabel, NoRewardContentLabel,
        LinkLabel;
    Ref<engine::UISprite> ResourceIcon;
    Ref<engine::UIButton> ClaimButton;
    Ref<Diza::ParticleFlyer> ParticleFlyer;
    Ref<engine::SceneObject> TextboxSmallWithReward, TextboxLargeNoReward, LinkButtonGO;
    Ref<engine::UIScrollView> WithRewardScrollView, NoRewardScrollView;

    void Show(Ptr<ParsedAnnouncement> announcement);
    void OnClaimRewards() { Accept({}); }
    void OnOkay() { Accept({}); }
    void OnLinkButtonClick();

    FIELDS(TitleLabel, ResourceIcon, ResourceAmount, ClaimButton, ClaimButtonLabel, ParticleFlyer,
           TextboxSmallWithReward, WithRewardContentLabel, WithRewardScrollView, TextboxLargeNoReward,
           NoRewardContentLabel, NoRewardScrollView, LinkButtonGO, LinkLabel, _linkButton)
    ACTIONS(OnLinkButtonClick)

private:
    bool HasRewards() const;
    void ShowFirstReward();
    /// Accepts the announcement. The state closes when the server has answered and the reward animation has finished.
    void Accept(Callback then);

    engine::Service<GameModel> _gameModel{this};
    engine::Service<IUIExecutor> _screens{this};
    engine::Service<INetworkPopupSender> _sender{this};
    Ref<engine::UIButton> _linkButton;
    Ptr<ParsedAnnouncement> _announcement;
    bool _isAccepted = false;
};

}  // namespace Diza
