/*
 * Fills the rows of the leaderboards, which are either players or the dividers above brackets, and
 * a plain row of rank, name and points. ShowRanking and ShowLeaderboard both go through
 * ShowPlayer, which sets the common labels, picks the visible group of values and marks the local
 * player's row. ShowBracket stores the bracket's id, name and colour in the cell, where SetPassed
 * and the chest's handler find them later. Cells are reused for other rows, so what an earlier row
 * has changed must be set again.
 */
#include "features/rewards/rankings/PlayerRankingTableCell.h"
#include "frame/naming/Localization.h"
#include "frame/naming/MetaGameConstants.h"
#include "model/missions/IInvasionsModel.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

constexpr Color OtherPlayersValues = Color::FromBytes(185, 185, 185);
constexpr Color PassedBracket = Color::FromBytes(115, 205, 25);

/// An unknown bracket uses the first colours.
constexpr std::pair<std::string_view, Color> BracketColors[] = {
    {"bronze", Color::FromBytes(250, 240, 220)},  {"silver", Color::FromBytes(236, 236, 236)},
    {"gold", Color::FromBytes(252, 247, 209)},    {"platinum", Color::FromBytes(222, 224, 255)},
    {"diamond", Color::FromBytes(253, 248, 231)}, {"star", Color::FromBytes(253, 248, 231)},
};

// A bracket from 1 to 1 gives "1", one from 11 to 50 gives "11 - 50", and one from 101 to 500
// gives "101+". Equal ends are tested first, so 150 to 150 gives "150" and not "150+". The limit
// itself is not open: 100 to 200 gives "100 - 200".
std::string RanksOf(const ParsedBracketConfig& bracket) {
    return Format(bracket.min == bracket.max ? "{0}"
                  : bracket.min > 100        ? "{0}+"
                                             : "{0} - {1}",
                  {bracket.min, bracket.max});
}

// Needs a row with BracketData. ShowBracket returns before this call if there is none.
std::string SecondRangeOf(const MonthlyRankingCellContainer& row) {
    const ParsedBracketConfig& bracket = *row.BracketData;
    // Tested first, so a row with both flags set gets the text for the top players.
    if (row.IsTopPlayerBrackets) return Localized("leaderboards_bracket_divider_top") + " 10";
    if (row.IsRankBracket) return Format("{0}+", {bracket.minPoints});
    // Platinum is written with an open end here. With the limits 1000 and 1999 it gives "1000+",
    // while gold gives "1000-1999".
    return Format(bracket.name == "platinum" ? "{0}+" : "{0}-{1}", {bracket.min, bracket.max});
}

}  // namespace

// The common part of both kinds of player rows. Row needs `points` and `userId`, while name and
// rank are passed in, since the two types name or format them differently. `ranking` must not be
// null, which both callers check.
template <class Row>
void PlayerRankingTableCell::ShowPlayer(const Ptr<Row>& ranking, const std::string& name, std::string rank,
                                        LeaderboardRankingType type) {
    using enum LeaderboardRankingType;
    SetTextOf(NameLabel, engine::UILabel::Escape(name));
    SetTextOf(RankLabel, std::move(rank));
    TrophiesAmount->SetText(std::to_string(ranking->points));
    // The parent is switched and not the label, so whatever else lies under that parent disappears
    // with it.
    TrophiesAmount->Object().Parent()->SetActive(type == trophies || type == monthly);
    // One group of values fits the type. The others are switched off explicitly, because a reused
    // cell may still show the group of another ranking.
    SetActiveOf(Medals, type == medals);
    SetActiveOf(ArmyScore, type == armyScore);
    SetActiveOf(Skulls, type == skulls);
    SetActiveOf(Paragon, type == paragon);

    // UserId has to be set before the cell is filled, or the player's own row would look like the
    // others.
    const bool isOwn = ranking->userId == UserId;
    SetHighlight(isOwn);
    for (const auto& label : ValueLabels()) label->SetColor(isOwn ? Color::White : OtherPlayersValues);
    // Replaces the handler of the row that the cell showed before. With an added handler, one
    // click would open the former player's profile too.
    if (ShowProfileButton)
        ShowProfileButton->clicks.Replace(this, [this, ranking] { _popups->ShowPlayerProfile(ranking); });
}

void PlayerRankingTableCell::ShowRanking(const Ptr<PlayerRanking>& ranking, LeaderboardRankingType type) {
    // Leaves the cell as it was.
    if (!ranking) return;
    const std::string& estimate = ranking->estimatedRankBracket;
    // A rank of 12 is shown as "12". A rank below 1 means that there is no exact place, so the
    // localized estimate is shown, or nothing if that is empty as well.
    ShowPlayer(ranking, ranking->name,
               ranking->rank >= 1 ? std::to_string(ranking->rank)
               : estimate.empty() ? ""
                                  : Localized(estimate),
               type);

    const auto showCount = [&](const Ref<engine::UILabel>& label, std::string_view key) {
        label->SetText(std::to_string(ranking->details.Get(key)));
    };
    switch (type) {
    case LeaderboardRankingType::medals:
        // The first label takes the count of the first medal type, and so on, so MedalLabels and
        // MedalTypes have to keep the same order.
        for (size_t i = 0; const auto& label : MedalLabels())
            showCount(label, NamingConventions::MetaGameConstants::MedalTypes[i++]);
        break;
    case LeaderboardRankingType::skulls:
        // The counts are stored under the keys "1", "2" and "3", which go to the bronze, silver
        // and gold label in turn.
        for (int skulls = 1; const auto& label : SkullLabels()) showCount(label, std::to_string(skulls++));
        break;
    case LeaderboardRankingType::armyScore:
        ArmyScore->ArmyScoreLabel->SetText(StringUtils::ArmyScoreToString(static_cast<double>(ranking->points)));
        break;
    case LeaderboardRankingType::paragon:
        Paragon->ParagonLevelLabel->SetText(std::to_string(ranking->points));
        break;
    // Trophies need no more work, since ShowPlayer has already written the points to their label.
    default:
        break;
    }
}

// A row without RankingData leaves the cell unchanged. The type is always monthly here, so the
// points appear as trophies.
void PlayerRankingTableCell::ShowLeaderboard(const MonthlyRankingCellContainer& row) {
    if (const auto& data = row.RankingData)
        ShowPlayer(data, data->playerName, data->Rank >= 1 ? std::to_string(data->Rank) : "",
                   LeaderboardRankingType::monthly);
}

void PlayerRankingTableCell::SetHighlight(bool isOwn) {
    SetActiveOf(OwnHighlight, isOwn);
    SetActiveOf(EnemyHighlight, !isOwn);
}

// The effects and the white name and rank outlast a later ShowRanking, which does not touch them.
// The colours of the value labels do not belong here, because ShowPlayer sets them each time.
void PlayerRankingTableCell::LookFixed() {
    for (const auto& label : ValueLabels()) label->SetEffect(engine::LabelEffect::None);
    for (const auto& label : {NameLabel, RankLabel}) {
        label->SetColor(Color::White);
        label->SetEffect(engine::LabelEffect::None);
    }
    SetActiveOf(PlayerDividerSprite, false);
}

void PlayerRankingTableCell::ShowBracket(const MonthlyRankingCellContainer& row) {
    // Comes before the check for a bracket, so a reused cell loses its star effect even if the new
    // row has no bracket.
    HideAllVFX();
    if (!row.BracketData) return;
    const ParsedBracketConfig& bracket = *row.BracketData;
    CurrentBracketId = bracket.id;
    CurrentBracketName = bracket.name;
    // Starts with the fallback, and a match in the loop replaces it. SetPassed reads the result at
    // the end of this method.
    _currentBracketColor = BracketColors[0].second;
    for (const auto& [name, color] : BracketColors)
        if (name == bracket.name) _currentBracketColor = color;
    SetActiveOf(StarVFX, bracket.name == "star");

    SetTextOf(RankLabel, RanksOf(bracket));
    SetTextOf(NameLabel, Localized(NamingConventions::Localization::Bracket(bracket.id)));
    SetTextOf(TrophiesAmount, SecondRangeOf(row));
    if (TrophiesAmount && !row.IsTopPlayerBrackets) SetActiveOf(BracketTrophySprite, true);
    SetSpriteOf(BracketDividerSpriteLeft, "leaderboard_bracket_" + bracket.name);
    SetSpriteOf(BracketDividerSpriteRight, "leaderboard_bracket_" + bracket.name);
    SetSpriteOf(BracketChestSprite, "icon_leaderboard_" + bracket.name);
    // Puts a reused cell back to the open state and applies the new colour, so it has to follow
    // the choice of the colour.
    SetPassed(false);
}

// The text for a passed bracket overwrites the range in TrophiesAmount. A later call with false
// restores the colour and the chest but not the range, which needs another ShowBracket.
void PlayerRankingTableCell::SetPassed(bool passed) {
    if (passed) SetTextOf(TrophiesAmount, Localized("Leaderboard_Season_Passed"));
    if (TrophiesAmount) TrophiesAmount->SetColor(passed ? PassedBracket : _currentBracketColor);
    SetActiveOf(BracketChestSprite, !passed);
    SetActiveOf(BracketPassedSprite, passed);
}

void PlayerRankingTableCell::HideAllVFX() { SetActiveOf(StarVFX, false); }
// Passes the cell itself, so the handler can read CurrentBracketId and CurrentBracketName from it.
void PlayerRankingTableCell::HandleTapOnChest() { CallIfSet(OnChestTapped, *this); }

std::vector<Ref<engine::UILabel>> PlayerRankingTableCell::MedalLabels() const {
    return {Medals->BronzeMedalLabel,   Medals->SilverMedalLabel,  Medals->GoldMedalLabel,
            Medals->PlatinumMedalLabel, Medals->DiamondMedalLabel, Medals->StarMedalLabel};
}

std::vector<Ref<engine::UILabel>> PlayerRankingTableCell::SkullLabels() const {
    return {Skulls->BronzeSkullLabel, Skulls->SilverSkullLabel, Skulls->GoldSkullLabel};
}

// Reads through ArmyScore, Paragon, Medals and Skulls whatever the ranking is, so a cell that
// shows players needs all four. The result has 3 + 6 + 3 = 12 labels, hidden ones included.
std::vector<Ref<engine::UILabel>> PlayerRankingTableCell::ValueLabels() const {
    std::vector labels{TrophiesAmount, ArmyScore->ArmyScoreLabel, Paragon->ParagonLevelLabel};
    for (const auto& more : {MedalLabels(), SkullLabels()}) labels.insert(labels.end(), more.begin(), more.end());
    return labels;
}

void RankingListItemHandler::UpdateData(const std::string& ranking, std::string name, std::string points, bool isOwn) {
    // An empty name is replaced before it is escaped. The local player's name comes from the
    // model, other players get a fixed one.
    if (name.empty()) name = isOwn ? _invasions->PlayerName() : "Unnamed Diza";
    // The rank arrives as text and gets a full stop, so "3" becomes "3.".
    _playerRank->SetText(ranking + ".");
    _playerName->SetText(engine::UILabel::Escape(name));
    _rankingPoints->SetText(std::move(points));
    for (const auto& label : {_playerRank, _playerName, _rankingPoints})
        label->SetColor(isOwn ? yourPlayerColor : otherPlayerColor);
}

}  // namespace Diza
