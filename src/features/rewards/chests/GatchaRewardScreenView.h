#pragma once
#include "assets/references/AssetReference.h"
#include "features/rewards/chests/chestParts.h"
#include "ui/rewards/screens/RewardScreen.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace Diza {

class GameModel;
class IShopItemPresenter;
class IViewPresenter;

/// Opens a chest and shows its contents in a row. The chest and the rewards may be set in either order.
class GatchaRewardScreenView final : public engine::Component {
public:
    Callback OnCloseButtonClicked, OnOneMoreButtonClicked, OnShouldDeactivateWorldMapCamera;

    /// The reward screen is placed on MultipleRewardPivot.
    void Init(Ptr<RewardScreen> rewardScreen, bool isReentry);
    /// Without a chest the rewards appear at once.
    void SetChestType(const AssetReference& chest);
    void SetChestType(const std::string& name);
    /// Shows the rewards. The player can buy the shop item once more if it has a price. May be called again.
    void RevealReward(std::vector<Ptr<Reward>> rewards, const Ptr<IShopItemPresenter>& shopItem = {});
    /// The player has got this token's rewards, and sees them only when the chest is open. If the game ends before, the
    /// map shows them.
    void KeepUntilShown(const std::string& tokenId);
    void SkipAnimation();
    /// For the back key: it skips the chest's opening, and closes the screen once all has been shown. A hasty press
    /// doesn't take away what is just appearing.
    void SkipOrClose();

    void HandleCloseButtonTap() { CallIfSet(OnCloseButtonClicked); }
    void HandleOneMoreButtonTap() { CallIfSet(OnOneMoreButtonClicked); }
    void HandleSkipButtonTap();
    void DisableWorldMapCamera() { CallIfSet(OnShouldDeactivateWorldMapCamera); }

    std::vector<Ref<engine::SceneObject>> MultipleRewardPivot;
    std::vector<Ref<engine::UILabel>> MultipleRewardLabel;
    Ref<engine::SceneObject> ChestRigPivot;
    float FadeBackGroundTime = 1;
    float WaitSecondsToOpen = 2.5f;
    Ref<engine::UIButton> ReturnButton, SkipButton;
    Ref<ButtonWithCostWidget> OneMoreButtonMultiple;
    Ref<engine::UIWidget> BackgroundWidget;
    Ref<GatchaFullScreenFlash> FullScreenFlash;
    Ref<GatchaRewardAnimation> MultiGatchaRewardAnimation;

    FIELDS(MultipleRewardPivot, MultipleRewardLabel, ChestRigPivot, FadeBackGroundTime, WaitSecondsToOpen, ReturnButton,
           SkipButton, OneMoreButtonMultiple, BackgroundWidget, FullScreenFlash, MultiGatchaRewardAnimation)
    ACTIONS(HandleCloseButtonTap, HandleOneMoreButtonTap, HandleSkipButtonTap, DisableWorldMapCamera)

private:
    engine::Routine FadeIn(float seconds);
    engine::Routine OpenChest();
    engine::Routine LightRewards();
    engine::Routine WaitUnlessSkipped(float seconds);
    void OnChestLoaded(const engine::SceneObject& source);
    void ShowRowWithoutChest();
    void OnButtonsShown();
    /// A cargo may become free while the treasure is open.
    void OfferOneMore(const Ptr<IShopItemPresenter>& bought);

    engine::Service<IViewPresenter> _presenter{this};
    engine::Service<GameModel> _gameModel{this};
    Ptr<RewardScreen> _rewardScreen;
    Ref<GatchaTriggerRewardAnim> _animationTrigger;  // set once the chest is loaded
    std::optional<std::vector<Ptr<Reward>>> _rewards;
    RewardScreen::Widgets _rewardWidgets;
    engine::RoutineHandle _chestParticleRoutine;
    Subscription _oneMorePrice;
    std::string _unseenRewards;  // their id among MissedRewards
    bool _skipped = false;
    bool _hasChest = false;
};

}  // namespace Diza
