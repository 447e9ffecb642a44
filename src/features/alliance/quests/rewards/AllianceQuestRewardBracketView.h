#pragma once
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/table/IUITableViewCell.h"

namespace Diza {

class GameModel;
class ITooltipManager;
struct ParsedRewardPreview;

struct AllianceQuestRewardBracketViewData {
    std::vector<Ptr<ParsedRewardPreview>> RewardPreviews;
    std::string TranslatedTitle;
    int Tier = 0;  // from 0
};

/// Shows the possible rewards on the ship of one tier. Shards are combined in one line.
class AllianceQuestRewardBracketView final : public engine::Component, public IUITableViewCell {
public:
    void Initialize(const AllianceQuestRewardBracketViewData& viewData, std::string identifier);
    /// `currentTier` counts from 1.
    void HighlightCurrentTier(int currentTier, const Color& highlightColor, const Color& titleHighlightColor);

    std::string ReuseIdentifier() const override { return _reuseIdentifier; }
    engine::UIWidget* Widget() const override { return Get<engine::UIWidget>(); }

    void OnDestroyed() override;

    FIELDS(_rewardGrid, _shardLabel, _titleLabel, _background, _bonusGoldLabel)

private:
    engine::Service<GameModel> _gameModel{this};
    Ref<engine::UIGrid> _rewardGrid;
    Ref<engine::UILabel> _shardLabel, _titleLabel;
    Ref<engine::UISprite> _background;
    Ref<engine::UILabel> _bonusGoldLabel;  // may be null

    int _tier = 0;
    std::string _reuseIdentifier;
    Color _plainTitle, _plainBackground;
    Ptr<ITooltipManager> _tooltipManager;
};

}  // namespace Diza
