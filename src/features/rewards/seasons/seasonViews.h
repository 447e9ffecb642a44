#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "frame/Callback.h"
#include "ui/popups/IPopup.h"
#include "ui/views/BaseScreenView.h"

namespace Diza {

class Reward;

/// The base of the leaderboards' popups. Hiding one destroys it.
class LeaderboardPopupView : public BaseScreenView, public IPopup {
public:
    /// Set by the owner, which decides what the close button does.
    Callback OnCloseButtonClicked;
    Ref<engine::UIButton> CloseButton;

    virtual void CloseButtonClicked() { CallIfSet(OnCloseButtonClicked); }
    void Close() override { Hide(); }
    bool IsShown() const override { return _isShown; }

    FIELDS_OF(BaseScreenView, CloseButton)
    ACTIONS(CloseButtonClicked)

protected:
    void OnShow() override { _isShown = true; }
    void OnHide() override;

private:
    bool _isShown = false;
};

/// Announces a new season, or a new bracket.
class SeasonInformationView final : public LeaderboardPopupView {
public:
    Ref<engine::UILabel> Headline, Title, Description;
    Ref<engine::UISprite> SeasonIllustration;

    void SetHeadline(std::string text);
    void SetTitle(std::string text);
    void SetDescription(std::string text);

    FIELDS_OF(LeaderboardPopupView, Headline, Title, Description, SeasonIllustration)
};

/// Shows the rewards of a season or of a new bracket, before their chest is opened.
class SeasonRewardView final : public LeaderboardPopupView {
public:
    Ref<engine::UIGrid> RewardsGrid;
    Ref<engine::UILabel> Title, SeasonLabel, Description;
    Ref<engine::UISprite> ChestBackground;
    std::vector<std::string> Materials;  // the names of its pictures, from bracket 1 on
    Ref<engine::SceneObject> Illustration;

    void SetTitle(std::string text);
    void SetSeason(std::string text);
    void SetDescription(std::string text);
    void SetBackgroundMaterial(int bracket);
    void ShowRewards(const std::vector<Ptr<Reward>>& rewards);

    FIELDS_OF(LeaderboardPopupView, RewardsGrid, Title, SeasonLabel, Description, ChestBackground, Materials,
              Illustration)
};

/// Explains the boards and the chests.
class LeaderboardInformationView final : public LeaderboardPopupView {
public:
    Ref<engine::UILabel> Title, BattleCountLabel;
    Ref<engine::SceneObject> SeasonsInfo, AllTimeInfo, ChestInfo;
    Ref<engine::UIButton> BattleCountInfoButton;

    FIELDS_OF(LeaderboardPopupView, Title, BattleCountLabel, SeasonsInfo, AllTimeInfo, ChestInfo, BattleCountInfoButton)
};

}  // namespace Diza
