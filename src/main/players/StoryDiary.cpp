#include "main/players/StoryDiary.h"
#include "foundation/time/DizaTime.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/tutorial/ITutorialService.h"
#include "main/players/mapMoves.h"
#include "model/state/allStateRecords.h"
#include <iomanip>
#include <ostream>

namespace {

constexpr const char* DiaryColumns[] = {"shire", "battles", "defeats",  "day",  "level",
                                        "army",  "stars",   "soldiers", "gold", "lost"};
constexpr int DiaryColumnWidth = 10;

int CountBattles(int Diza::ParsedBattleData::*result) {
    int count = 0;
    for (const auto& [kind, battles] : PlayerState().metaData->battleCount)
        if (!kind.starts_with("C0")) count += (*battles).*result;  // each is counted for its continent, too
    return count;
}

/// Returns how many regiments the last battle has wiped out.
int CountFallen() {
    int fallen = 0;
    for (const auto& [id, regiment] : PlayerState().regiments)
        fallen +=
            regiment->availableAt > Diza::DizaTime::UtcNowUnix() &&
            regiment->availableAt - regiment->recoveryStartedAt == regiment->stackSize * regiment->recoveryPerUnit;
    return fallen;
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

void StoryDiary::Write() {
    if (_firstMoment == 0) {
        _firstMoment = Diza::DizaTime::UtcNowUnix();
        _out << "  table ";
        for (const char* column : DiaryColumns) _out << std::setw(DiaryColumnWidth) << column;
        _out << '\n';
    }
    const int battles = CountBattles(&Diza::ParsedBattleData::win) + CountBattles(&Diza::ParsedBattleData::lose);
    if (std::exchange(_battles, battles) != battles) WriteBattle();
    for (const auto& [id, state] : PlayerState().tutorialStates)
        if (state->finishedAt > 0 && _tutorials.insert(id).second) _out << "  tutorial " << id << '\n';
    _out.flush();
}

void StoryDiary::WriteBattle() {
    const std::string shireId = Diza::MainGameInstaller::Resolve<Diza::ITutorialService>().LastShireId();
    using Regiment = Diza::ParsedStatefulRegiment;
    const auto print = [&](const auto&... cells) { ((_out << std::setw(DiaryColumnWidth) << cells), ...); };
    _out << (IsBossShire(shireId) && IsShireFree(shireId) ? "  boss  " : "  battle") << std::setprecision(3);
    print(shireId.starts_with("C01_") ? shireId : "-", _battles, CountBattles(&Diza::ParsedBattleData::lose),
          1 + (Diza::DizaTime::UtcNowUnix() - _firstMoment) / (24 * 3600), PlayerState().player->vorgauntLevel,
          AverageOf(&Regiment::level), AverageOf(&Regiment::starLevel), AverageOf(&Regiment::stackSize),
          PlayerState().resources.At("gold")->stock, CountFallen());
    _out << '\n';
}
