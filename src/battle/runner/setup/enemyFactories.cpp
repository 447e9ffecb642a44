#include "battle/runner/setup/enemyFactories.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/itemRecords.h"
#include "model/items/IEquipmentService.h"
#include "model/missions/ParsedMissionConfig.h"
#include "model/missions/playerConfigurations.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedWorldConfig.h"
#include "rules/definitions/ItemConfiguration.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/UnitStats.h"
#include "rules/definitions/parsers/RegimentsFactoryJsonParser.h"

namespace Diza {

namespace {

/// An army entry with its own stack size and abilities, before items are applied.
struct Recruit {
    Recruit(BattleLogic::IUnitDefinitionFactory& regiments, const BattleLogic::NewParsedArmyRegiment& entry,
            bool isHumanPlayer) {
        const int level = std::max(1, entry.level);
        const auto own = Make<BattleLogic::UnitStats>();
        const auto regiment =
            BattleLogic::RegimentsFactoryJsonParser::SetAbilities(regiments, entry, isHumanPlayer, level, *own);
        stats = own;
        view = Make<BattleLogic::UnitViewWithLevel>(*regiment->ViewDefinition(), level);
        context = regiment->MetaGameUnitContext();
    }
    Ptr<const BattleLogic::IUnitDefinition> Definition() const {
        return Make<BattleLogic::UnitDefinition>(stats, view, context);
    }

    Ptr<const BattleLogic::IUnitStats> stats;
    Ptr<BattleLogic::IUnitViewDefinition> view;
    Ptr<const BattleLogic::IMetaGameUnitContext> context;
};

}  // namespace

UnitDefinitions ShireEnemyFactory::GetShireRegiments(const std::string& shireId, bool isHumanPlayer) const {
    const Ptr<ParsedPlayableShire> shire = _gameModel.User().State()->world->GetShire(shireId);
    if (!shire || !shire->mission) throw GameError("shire \"" + shireId + "\" has no army");
    UnitDefinitions units;
    for (const auto& regiment : shire->mission->army) units.push_back(CreateUnitDefinition(*regiment, isHumanPlayer));
    return units;
}

Ptr<const BattleLogic::IUnitDefinition>
ShireEnemyFactory::CreateUnitDefinition(const BattleLogic::NewParsedArmyRegiment& regiment, bool isHumanPlayer) const {
    const Recruit recruit(_regimentFactory, regiment, isHumanPlayer);
    if (const std::string& art = regiment.baseRegimentId; !art.empty()) {
        recruit.view->ArmorId = _equipmentService.GetArtPackageIdByStarLevel(art, Slot::Armor, regiment.starLevel);
        recruit.view->ArmorCategoryId =
            _equipmentService.GetArtCategoryIdByStarLevel(art, Slot::Armor, regiment.starLevel);
        recruit.view->WeaponId = _equipmentService.GetArtPackageIdByStarLevel(art, Slot::Weapon, regiment.starLevel);
        recruit.view->WeaponCategoryId =
            _equipmentService.GetArtCategoryIdByStarLevel(art, Slot::Weapon, regiment.starLevel);
    }
    return recruit.Definition();
}

UnitDefinitions FactionEnemyFactory::GetRegiments(const FactionEnemyConfiguration& configuration,
                                                  bool isHumanPlayer) const {
    UnitDefinitions units;
    for (const auto& regiment : configuration.Army) units.push_back(CreateUnitDefinition(*regiment, isHumanPlayer));
    return units;
}

Ptr<const BattleLogic::IUnitDefinition>
FactionEnemyFactory::CreateUnitDefinition(const BattleLogic::NewParsedArmyRegiment& regiment,
                                          bool isHumanPlayer) const {
    Recruit recruit(_regimentFactory, regiment, isHumanPlayer);
    if (regiment.equipment) {
        const std::string& art = regiment.baseRegimentId.empty() ? regiment.regimentId : regiment.baseRegimentId;
        const int armor = regiment.equipment->armor->level, weapon = regiment.equipment->weapon->level;
        recruit.view->ArmorId = _equipmentService.GetArtPackageId(art, Slot::Armor, armor);
        recruit.view->ArmorCategoryId = _equipmentService.GetArtCategoryId(art, Slot::Armor, armor);
        recruit.view->WeaponId = _equipmentService.GetArtPackageId(art, Slot::Weapon, weapon);
        recruit.view->WeaponCategoryId = _equipmentService.GetArtCategoryId(art, Slot::Weapon, weapon);
        return recruit.Definition();
    }
    for (const auto& [itemId, level] : regiment.items) {
        recruit.stats = ApplyItemStats(recruit.stats, itemId, level);
        ApplyItemView(*recruit.view, itemId);
    }
    return recruit.Definition();
}

Ptr<const BattleLogic::IUnitStats> FactionEnemyFactory::ApplyItemStats(const Ptr<const BattleLogic::IUnitStats>& stats,
                                                                       const std::string& itemId, int itemLevel) const {
    const ParsedConfigItem& item = ItemConfig(itemId);
    std::vector<Ptr<const BattleLogic::IUnitStats>> levels;
    for (const BattleLogic::ParsedItemStats& level : item.ListedStats()) levels.push_back(level.ToUnitStats());
    return BattleLogic::ItemConfiguration(item.itemSlot, item.artPackageId, item.artCategoryId, itemLevel,
                                          std::move(levels))
        .Apply(stats);
}

void FactionEnemyFactory::ApplyItemView(BattleLogic::IUnitViewDefinition& view, const std::string& itemId) const {
    const ParsedConfigItem& item = ItemConfig(itemId);
    if (item.IsArmor()) std::tie(view.ArmorId, view.ArmorCategoryId) = std::tie(item.artPackageId, item.artCategoryId);
    if (item.IsWeapon())
        std::tie(view.WeaponId, view.WeaponCategoryId) = std::tie(item.artPackageId, item.artCategoryId);
}

const ParsedConfigItem& FactionEnemyFactory::ItemConfig(const std::string& itemId) const {
    for (const Ptr<ParsedConfigItem>& item : _gameModel.Config().ConfigFile()->items)
        if (item->id == itemId) return *item;
    throw GameError("the configuration has no item \"" + itemId + "\"");
}

}  // namespace Diza
