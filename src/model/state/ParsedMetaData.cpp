#include "model/state/ParsedMetaData.h"

namespace Diza {

Ptr<ParsedBattleData> ParsedMetaData::Battles(std::string_view kind) const {
    const auto battles = battleCount.Get(kind);
    return battles ? battles : Make<ParsedBattleData>();
}

int ParsedMetaData::GetMetaCounterValue(MetaCounter counter) const {
    return counters.Get(GetMetaCounterKey(counter), -1);
}

std::string_view ParsedMetaData::GetMetaCounterKey(MetaCounter counter) {
    static constexpr std::string_view keys[] = {"bi_gold",
                                                "grubak_kills",
                                                "trut_kills",
                                                "twoskull_kills",
                                                "drrakha_kills",
                                                "gozura_kills",
                                                "alliance_raids_completed"};
    const auto place = static_cast<size_t>(counter);
    return place < std::size(keys) ? keys[place] : std::string_view();
}

}  // namespace Diza
