/*
 * Declares the cells that make up the leaderboard tables. One cell class serves both player rows
 * and bracket dividers: Type selects the reuse identifier, and the caller has to use the Show
 * method that fits the layout. The values of the rankings sit in small components of their own, of
 * which a player's row shows at most one at a time. A separate handler covers lists that need just
 * rank, name and points.
 */
#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "features/rewards/rankings/SeasonRows.h"
#include "ui/table/IUITableViewCell.h"
#include "ui/widgets/DizaUIWidget.h"
#include "ui/widgets/UIHandler.h"

namespace Diza {

class IInvasionsModel;
class IPopupFactory;

// The components below hold the labels for the values of a player's row. Each kind of ranking has its own.

class LeaderboardRankingMedals final : public engine::Component {
public:
    // Filled by position from the configured medal types, through
    // PlayerRankingTableCell::MedalLabels.
    Ref<engine::UILabel> BronzeMedalLabel, SilverMedalLabel, GoldMedalLabel, PlatinumMedalLabel, DiamondMedalLabel,
        StarMedalLabel;

    FIELDS(BronzeMedalLabel, SilverMedalLabel, GoldMedalLabel, PlatinumMedalLabel, DiamondMedalLabel, StarMedalLabel)
};

// Its label shows the row's points, formatted as an army score.
class LeaderboardRankingArmyScore final : public engine::Component {
public:
    Ref<engine::UILabel> ArmyScoreLabel;

    FIELDS(ArmyScoreLabel)
};

// The three labels take the counts stored under the keys "1", "2" and "3".
class LeaderboardRankingSkulls final : public engine::Component {
public:
    Ref<engine::UILabel> BronzeSkullLabel, SilverSkullLabel, GoldSkullLabel;

    FIELDS(BronzeSkullLabel, SilverSkullLabel, GoldSkullLabel)
};

// Its label shows the row's points as a plain number.
class LeaderboardParagon final : public engine::Component {
public:
    Ref<engine::UILabel> ParagonLevelLabel;

    FIELDS(ParagonLevelLabel)
};

// Tells the two layouts apart. It is set per cell and does not change when a row is shown.
enum class RankingCellType { leaderboard, leaderboardBracket };
ENUM_NAMES(RankingCellType, leaderboard, leaderboardBracket)

/// One row of a leaderboard. Its layout defines whether it is a player or the divider above a bracket.
class PlayerRankingTableCell final : public DizaUIWidget, public IUITableViewCell {
public:
    // The two identifiers have to differ, so that the table does not reuse a divider for a
    // player's row or the other way round.
    static constexpr const char* LEADERBOARD_REUSE_IDENTIFIER = "PlayerRankingTableCell";
    static constexpr const char* BRACKET_REUSE_IDENTIFIER = "LeaderboardBracketTableCell";

    // Set it before ShowRanking or ShowLeaderboard, which compare it with the id of the row.
    std::string UserId;  // the id of the local player
    // May stay unset, then a tap on the chest does nothing.
    std::function<void(PlayerRankingTableCell&)> OnChestTapped;
    // Written by ShowBracket along with the name. A row without a bracket does not clear them, so
    // they keep the values of the former one.
    int CurrentBracketId = 0;
    std::string CurrentBracketName;

    std::string ReuseIdentifier() const override {
        return Type == RankingCellType::leaderboardBracket ? BRACKET_REUSE_IDENTIFIER : LEADERBOARD_REUSE_IDENTIFIER;
    }
    engine::UIWidget* Widget() const override { return Get<engine::UIWidget>(); }

    // `type` has to be the ranking that the row belongs to, since it decides how the points are
    // shown and which counts are read. A null row is ignored.
    void ShowRanking(const Ptr<PlayerRanking>& ranking, LeaderboardRankingType type);
    void ShowLeaderboard(const MonthlyRankingCellContainer& row);
    void SetHighlight(bool isOwn);
    /// Changes the look to that of the player's row below the list.
    void LookFixed();

    // Also resets the cell to a bracket that has not been passed.
    void ShowBracket(const MonthlyRankingCellContainer& row);
    // Call it after ShowBracket, which would undo it and which sets the colour used here.
    void SetPassed(bool passed);
    void HideAllVFX();
    void HandleTapOnChest();

    RankingCellType Type = RankingCellType::leaderboard;
    // TrophiesAmount has two uses: the points in a player's row, and the range or the note for a
    // passed bracket in a divider.
    Ref<engine::UILabel> RankLabel, NameLabel, TrophiesAmount;
    Ref<LeaderboardRankingMedals> Medals;
    Ref<LeaderboardRankingArmyScore> ArmyScore;
    Ref<LeaderboardRankingSkulls> Skulls;
    Ref<LeaderboardParagon> Paragon;
    // The first two are opposites: SetHighlight shows one and hides the other. StarVFX belongs to
    // the star bracket's divider.
    Ref<engine::SceneObject> OwnHighlight, EnemyHighlight, StarVFX;
    Ref<engine::UIButton> ShowProfileButton;
    Ref<engine::UISprite> PlayerDividerSprite, BracketDividerSpriteLeft, BracketDividerSpriteRight, BracketChestSprite,
        BracketTrophySprite, BracketPassedSprite;

    FIELDS_OF(DizaUIWidget, Type, RankLabel, NameLabel, TrophiesAmount, Medals, ArmyScore, Skulls, Paragon,
              OwnHighlight, EnemyHighlight, StarVFX, ShowProfileButton, PlayerDividerSprite, BracketDividerSpriteLeft,
              BracketDividerSpriteRight, BracketChestSprite, BracketTrophySprite, BracketPassedSprite)
    ACTIONS(HandleTapOnChest)

private:
    // Defined in the .cpp file, which is enough because the callers that need it are there too.
    template <class Row>
    void ShowPlayer(const Ptr<Row>& ranking, const std::string& name, std::string rank, LeaderboardRankingType type);
    // The order of the labels is part of the contract, as ShowRanking pairs them with the medal
    // types by position.
    std::vector<Ref<engine::UILabel>> MedalLabels() const;
    std::vector<Ref<engine::UILabel>> SkullLabels() const;
    // Contains the labels of the hidden groups too, so their colour is right whichever group is
    // shown.
    std::vector<Ref<engine::UILabel>> ValueLabels() const;

    engine::Service<IPopupFactory> _popups{this};
    // The colour for the range of a bracket that is not passed. ShowBracket sets it before
    // SetPassed reads it.
    Color _currentBracketColor;
};

/// A plain row of rank, name and points.
class RankingListItemHandler final : public UIHandler {
public:
    // `points` is shown exactly as given, so the caller does the formatting. An empty `name` is
    // replaced by a default.
    void UpdateData(const std::string& ranking, std::string name, std::string points, bool isOwn);
    // The three accessors dereference their labels, so the layout has to provide them.
    engine::UILabel& RankingPoints() const { return *_rankingPoints; }
    engine::UILabel& PlayerRank() const { return *_playerRank; }
    engine::UILabel& PlayerName() const { return *_playerName; }

    // UpdateData applies one of the two to all three labels, depending on `isOwn`.
    Color otherPlayerColor, yourPlayerColor;

    FIELDS_OF(UIHandler, _rankingPoints, _playerRank, _playerName, otherPlayerColor, yourPlayerColor)

private:
    engine::Service<IInvasionsModel> _invasions{this};
    Ref<engine::UILabel> _rankingPoints, _playerRank, _playerName;
};

}  // namespace Diza
