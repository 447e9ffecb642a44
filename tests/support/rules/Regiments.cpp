#include "support/rules/Regiments.h"
#include "rules/definitions/AbilityDefinitions.h"
#include "rules/definitions/AbilityTypes.h"

namespace BattleLogic {

Regiments::Regiments(Link<const IMetaGameUnitCollection> metaGameUnits)
    : templates(R"([
        {"id": "pike", "baseClass": "Pike", "unitRangeType": "Melee",
         "initialStats": {"stackSize": 20, "lvl": 1, "hp": 10, "move": 3, "range": 1, "armor": 11, "resistance": 12,
                          "minA": 4, "maxA": 6, "attackRating": 13, "criticalBonus": 14, "criticalChance": 0.25,
                          "decimate": 0.5},
         "levels": [{"level": 1, "xp": 0, "artFrameId": "wood", "artFrameRarity": "common"},
                    {"level": 2, "xp": 9, "artFrameId": "iron"}, {"level": 3, "artFrameId": "gold"},
                    {"level": 3, "artFrameId": "late"}]},
        {"id": "mage", "baseClass": "Mage", "initialStats": {"hp": 7}, "levels": [{"level": 1}]}])"),
      factory(R"([
        {"id": "Spears", "templateId": "pike", "type": "user", "species": 1, "artHeadId": 4, "artArmorId": 5,
         "artArmorCategoryId": "mail", "artWeaponCategoryId": "spear", "artWeaponId": 6, "i18nTitle": "spears.title",
         "tags": ["human"], "abilities": ["Rush"], "defaultAbility": "PhysicalAttackArcher"},
        {"id": "Witches", "templateId": "mage", "type": "npc", "movementType": "walking", "abilities": ["Rush"],
         "defaultAbility": "MagicalAttack"},
        {"id": "Ghosts", "templateId": "nobody"}])",
              templates, metaGameUnits) {}

std::string AbilitiesOf(const IUnitStats& stats) {
    std::string names;
    for (int kind = 0; kind < static_cast<int>(AbilityTypes::Last); ++kind) {
        const auto type = static_cast<AbilityTypes>(kind);
        if (stats.Abilities()->Contains(type)) names += (names.empty() ? "" : " ") + std::string(NameOf(type));
    }
    return names;
}

}  // namespace BattleLogic
