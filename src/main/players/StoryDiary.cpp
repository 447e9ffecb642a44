#include "main/players/StoryDiary.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "foundation/time/DizaTime.h"
#include "frame/tutorial/ITutorialService.h"
#include "main/launch/SeenGame.h"
#include "main/players/BattleHands.h"
#include "main/players/mapMoves.h"
#include "model/missions/APlayableMission.h"
#include "model/missions/ParsedMissionConfig.h"
#include "model/state/allStateRecords.h"
#include <iomanip>
#include <ostream>

namespace {

constexpr int DiaryColumnWidth = 9;
constexpr int SecondsOfADay = 24 * 3600;

int CountBattles(int Diza::ParsedBattleData::*result) {
    int count = 0;
    for (const auto& [kind, battles] : PlayerState().metaData->battleCount)
        if (!kind.starts_with("C0")) count += (*battles).*result;  // each is counted for its continent, too
    return count;
}

/// The average of the six regiments with the most experience.
double AverageOf(int Diza::ParsedStatefulRegiment::*value) {
    std::vector<base::Ptr<Diza::ParsedStatefulRegiment>> army;
    for (const auto& [id, regiment] : PlayerState().regiments) army.push_back(regiment);
    std::ranges::stable_sort(army, std::greater(), [](const auto& regiment) { return regiment->xp; });
    army.resize(std::min<size_t>(army.size(), 6));
    double sum = 0;
    for (const auto& regiment : army) sum += (*regiment).*value;
    return sum / static_cast<double>(army.size());
}

}  // namespace

void StoryDiary::NoteFoes() {
    Write();  // some battles follow each other without a look at the map
    const int now = Diza::DizaTime::UtcNowUnix();
    _minutesWaited = _lastBattleEnd == 0 ? 0 : (now - _lastBattleEnd) % SecondsOfADay / 60;  // without the nights
    const auto mission = SeenGame::Now().battles.ActiveMission();
    if (!mission) return;  // the very first battle
    _shireId = mission->ShireId();
    if (std::exchange(_lastBattle, mission->ArmyId()) != mission->ArmyId()) _tries = 0;
    ++_tries;
    Meet(_map = mission->MissionInfo()->MapId());
    for (const auto& foe : mission->MissionInfo()->ParsedArmy()) {
        Meet(foe->regimentId);
        for (const std::string& ability : foe->abilities.value()) Meet(ability);
    }
}

void StoryDiary::NoteToll(const BattleToll& toll) {
    _own = toll.own;
    _foes = toll.foes;
    _lostShare = toll.own == 0 ? 0 : 100 - 100 * std::min(toll.left, toll.own) / toll.own;
    _lastBattleEnd = Diza::DizaTime::UtcNowUnix();
}

void StoryDiary::Write() {
    if (_firstMoment == 0) {
        _firstMoment = Diza::DizaTime::UtcNowUnix();
        _out << "  battle ";
        for (const char* column :
             {"shire", "", "try", "own", "foes", "lost %", "waited", "day", "level", "army", "stars", "gold"})
            _out << std::setw(DiaryColumnWidth) << column;
        _out << "  new\n";
        for (const auto& [feature, since] : PlayerState().unlocks->features) _met.insert(feature);
    }
    const int battles = CountBattles(&Diza::ParsedBattleData::win) + CountBattles(&Diza::ParsedBattleData::lose);
    if (std::exchange(_battles, battles) != battles) WriteBattle();
    for (const auto& [id, state] : PlayerState().tutorialStates)
        if (state->finishedAt > 0 && _tutorials.insert(id).second) _out << "  tutorial " << id << '\n';
    _out.flush();
}

void StoryDiary::WriteBattle() {
    for (const auto& [id, regiment] : PlayerState().regiments)
        Meet(regiment->starLevel == 0 ? id : id + ' ' + std::string(regiment->starLevel, '*'));
    for (const auto& [feature, since] : PlayerState().unlocks->features) Meet(feature);

    using Regiment = Diza::ParsedStatefulRegiment;
    const auto print = [&](const auto&... cells) { ((_out << std::setw(DiaryColumnWidth) << cells), ...); };
    const int defeats = CountBattles(&Diza::ParsedBattleData::lose);
    _out << "  battle " << std::setprecision(3);
    print(_shireId, std::exchange(_defeats, defeats) == defeats ? "won" : "lost", _tries, _own, _foes, _lostShare,
          _minutesWaited, 1 + (Diza::DizaTime::UtcNowUnix() - _firstMoment) / SecondsOfADay,
          PlayerState().player->vorgauntLevel, AverageOf(&Regiment::level), AverageOf(&Regiment::starLevel),
          PlayerState().resources.At("gold")->stock);
    _out << "  " << _map << ':';
    for (const std::string& name : std::exchange(_news, {})) _out << ' ' << name;
    _out << '\n';
}

void StoryDiary::Meet(const std::string& name) {
    if (_met.insert(name).second) _news.push_back(name);
}
