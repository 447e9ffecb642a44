#pragma once
#include "assets/references/AssetReference.h"
#include "engine/animation/Tween.h"
#include "engine/input/Collider.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UISprite.h"
#include "meta/presenters/observers.h"
#include "ui/cards/displayOptions.h"
#include "ui/table/IUITableViewCell.h"
#include "ui/widgets/UIWidget.h"
#include "ui/widgets/time/WaitingProgressWidget.h"

namespace Diza {

class IAllianceQuestService;

enum class RegimentVisualState { Active, Recovering, Locked, Unlockable, OnExpedition, None, Purchasable };

/// The card of a regiment, used wherever regiments are listed. While it is shown, it is updated with its regiment.
class RegimentPortraitWidget : public UIWidget<RegimentPortraitWidget>, public IUITableViewCell {
public:
    static constexpr const char* ClassReuseIdentifier = "RegimentPortraitCell";

    Ptr<IRegimentPresenter> Regiment;

    /// Removes the click observers, so register them afterwards. With `isLevelUp` the border is not changed.
    void Show(Ptr<IRegimentPresenter> regiment, RegimentDisplayOptions displayOptions, bool isLevelUp = false,
              bool hasEffect = false);
    /// With `init` the card doesn't observe its regiment.
    void ShowWithOptions(RegimentDisplayOptions displayOptions, bool init, bool isLevelUp, bool hasEffect);
    void ShowEnemy(Ptr<IRegimentPresenter> enemy);
    /// Mirrors the card and shows the enemy's background, but the player's colours. Used for the army of another
    /// account.
    void LookLikeStranger();
    /// Like LookLikeStranger, but in the enemy's colours.
    void LookLikeEnemy();
    /// Stops observing the regiment. The card stays active.
    void Hide() override;
    void Hook();
    void Unhook();

    void Refresh();
    void RefreshStackSize();
    void SetStackSize(int stackSize);
    void SetStarRating(int starLevel);
    void SetState(RegimentVisualState state);
    void ChangeBorder(const std::string& rarity, const std::string& icon);
    void ShowImprovement(bool doShow);
    void UpdateShardProgress();
    void SetRaidTimer();
    void SetRaidTimerEmptyString();

    void Select();
    void Deselect();
    void SetDisabled(bool disabled);
    void Disable() { SetDisabled(true); }
    void Enable() override { SetDisabled(false); }
    void SetPurchasableState(bool purchasableState);
    void SetPortraitFlipping(engine::UIFlip flip);
    void SetBackgroundSprite(std::string spriteName, Ref<engine::UIAtlas> atlas = {});
    void SetSelectedBackgroundSprite(std::string spriteName) {
        SelectedBackgroundSprite->SetSpriteName(std::move(spriteName));
    }

    std::string ReuseIdentifier() const override { return ClassReuseIdentifier; }
    engine::UIWidget* Widget() const override { return Get<engine::UIWidget>(); }

    Ref<engine::UISprite> portraitSprite, portraitSpriteDark, portraitSpriteDisabled, classSprite, borderSprite;
    Ref<engine::UISprite> DisabledSprite, Improvement, SelectedBackgroundSprite, BackgroundSprite, PromoteAvailable;
    std::vector<Ref<engine::SceneObject>> starRatings;
    Ref<engine::SceneObject> selectedState, lockedState, unlockableState, recoveringState, OnExpeditionState,
        OnQuestState;
    Ref<engine::SceneObject> UnitInfoState, RaidTimerState, ShardInfoState, PurchasableState, _portraitEffect;
    Ref<engine::UILabel> amountLabel, ShardsLabel;
    Ref<engine::UIProgressBar> ShardsProgress;
    Ref<engine::BoxCollider> Collider;
    Ref<engine::Tween> TweenSelected;
    Ref<::Diza::WaitingProgressWidget> WaitingProgressWidget;

    FIELDS_OF(DizaUIWidget, portraitSprite, portraitSpriteDark, portraitSpriteDisabled, classSprite, borderSprite,
              DisabledSprite, Improvement, SelectedBackgroundSprite, BackgroundSprite, PromoteAvailable, starRatings,
              selectedState, lockedState, unlockableState, recoveringState, OnExpeditionState, OnQuestState,
              UnitInfoState, RaidTimerState, ShardInfoState, PurchasableState, _portraitEffect, amountLabel,
              ShardsLabel, ShardsProgress, Collider, TweenSelected, WaitingProgressWidget)
    ACTIONS(HandleOnClicked)

protected:
    virtual RegimentVisualState GetVisualStateOfRegiment() const;
    virtual AssetReference GetGreyRegimentPortraitAtlasPath() const;
    virtual AssetReference GetRegimentAtlasPath() const;
    virtual std::string GetRegimentPortraitIcon() const;
    virtual std::string GetRegimentClassIcon() const;
    virtual std::string GetRegimentBorderRarity() const;
    virtual std::string GetRegimentBorderIcon() const;
    virtual int GetRegimenStackSize() const;
    virtual int GetRegimenStarLevel() const;

private:
    enum class Quest { None, Plain, WithBonus };
    struct Facts {
        RegimentVisualState state;
        int soldiers, all, stars;
        bool canImprove;
        Quest quest;
        std::string shards;
        bool canPayShards;
        bool operator==(const Facts&) const = default;
    };

    Facts Read() const;
    bool CanImprove() const;
    Quest FindQuest() const;
    bool ShowsShards() const;
    void Init(bool isLevelUp, bool hasEffect);
    std::string FigureSpriteName() const;
    void ShowFigure();
    void ShowGrey(const Ref<engine::UISprite>& sprite);
    void ShowQuest(Quest quest);
    Color StackColor() const;

    engine::Service<IAllianceQuestService> _quests{this};
    RegimentDisplayOptions _displayOptions;
    bool _isEnemy = false;
    Subscription _following;

    // The values that were applied last. Lists recycle their cards, so most values don't change.
    std::optional<std::string> _portraitSprite, _colorRarity;
    std::optional<AssetReference> _loadedAtlas;
    int _stackSize = -1;
    RegimentVisualState _state = RegimentVisualState::None;
};

}  // namespace Diza
