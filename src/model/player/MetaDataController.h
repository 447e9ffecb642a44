#pragma once
#include "base/Ptr.h"

namespace Diza {

struct ParsedMetaData;

/// How many battles the player had won when the user state was last loaded.
class MetaDataController final : public base::Object {
public:
    /// Without a record all counts are 0.
    void LoadFromUserState(const Ptr<ParsedMetaData>& metaData);
    void Destroy() {}

    int PvEBattleCount() const { return _pveBattleCount; }
    int PvPBattleCount() const { return _pvpBattleCount; }
    int BanditBattleCount() const { return _banditBattleCount; }
    int AllWonBattlesAmount() const { return _pveBattleCount + _pvpBattleCount + _banditBattleCount; }

private:
    int _pveBattleCount = 0;
    int _pvpBattleCount = 0;
    int _banditBattleCount = 0;
};

}  // namespace Diza
