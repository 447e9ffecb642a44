#pragma once
#include "model/regiments/IRegimentsFactory.h"
#include <vector>

namespace Diza {

class GameModel;
struct StatefulRegimentUpgradeSet;

class RegimentsFactory final : public base::Object, public IRegimentsFactory {
public:
    explicit RegimentsFactory(GameModel& gameModel) : _gameModel(gameModel) {}

    Ptr<RegimentTemplate> CreateRegimentTemplate(const ParsedRegimentTemplate& record) const override;
    Ptr<Regiment> CreateConfigRegiment(const Ptr<Regiment>& definition) const override;
    Ptr<StatefulRegiment> CreateStatefulRegiment(const ParsedStatefulRegiment& record) const override;

private:
    std::vector<Ptr<StatefulRegimentUpgradeSet>> GetRegimentOwnedUpgradeSets(const Regiment& definition) const;
    int GetRecoveryTimePerStack(std::string_view regimentId) const;

    GameModel& _gameModel;
};

}  // namespace Diza
