#pragma once
#include "base/fields.h"
#include "battle/definitions/AbilityTypes.h"
#include "battle/definitions/UnitStats.h"
#include "battle/definitions/parsers/UnitTemplateJsonParser.h"
#include "battle/definitions/unitTypes.h"
#include <limits>

namespace BattleLogic {

class IMetaGameUnitCollection;
struct NewParsedArmyRegiment;

/// What the game's configuration says of a regiment, whoever reads it.
struct BaseParsedRegiment {
    std::string id;
    std::string templateId;                         // of its unit template
    int species = std::numeric_limits<int>::min();  // of SpecieTypes; this one is unset
    int artHeadId = 1;
    int artArmorId = 1;
    std::string movementType = "Walking";
    std::string i18nTitle;
    std::vector<std::string> tags;
    std::vector<std::string> abilities;
    std::string defaultAbility;

    FIELDS(id, templateId, species, artHeadId, artArmorId, movementType, i18nTitle, tags, abilities, defaultAbility)

    SpecieTypes Species() const { return static_cast<SpecieTypes>(species); }
    DamageType AttackType() const;
};

struct NewParsedRegimentTemplate : BaseParsedRegiment {
    std::string type;  // the side: "user" or "npc"
    std::string artArmorCategoryId;
    std::string artWeaponCategoryId;
    int artWeaponId = 1;

    FIELDS_OF(BaseParsedRegiment, type, artArmorCategoryId, artWeaponCategoryId, artWeaponId)
};

/// The regiments of the game's configuration: the numbers of their unit template under looks, tags, movement and
/// abilities of their own.
class RegimentsFactoryJsonParser final : public JsonUnitDefinitionFactory {
public:
    /// The templates, and what is known of the regiments outside of the battle, must outlive it.
    RegimentsFactoryJsonParser(std::string_view regimentsJson, IUnitDefinitionFactory& templates,
                               Link<const IMetaGameUnitCollection> metaGameUnits = {});

    /// A new definition at each call; none for an unknown regiment or level. Level -1 is that of its template.
    Ptr<const IUnitDefinition> getUnitDefinition(std::string_view id, int level, bool isHumanPlayer) override;

    /// The same from any factory, where a regiment that isn't there is an error.
    static Ptr<const IUnitDefinition> GetKnownUnitDefinition(IUnitDefinitionFactory& regiments, std::string_view id,
                                                             int level, bool isHumanPlayer);
    /// An error for a stack that no battle can count: too few soldiers, no hit points, or more of them than fit an int.
    static void CheckSoldiers(std::string_view id, const IUnitStats& stats, int fewest);
    /// The default attack comes last, if there is one.
    static Ptr<const IAbilitiesDefinition> GetAbilities(std::vector<std::string> abilities,
                                                        std::optional<AbilityTypes> attackType);
    /// What a template says of statistics: no number, but abilities, tags and movement.
    static Ptr<UnitStats> GetTemplateStats(const NewParsedRegimentTemplate& from);
    /// Finds the regiment of an army and fills `stats`: its numbers, the army's stack size and abilities, its own
    /// default attack.
    static Ptr<const IUnitDefinition> SetAbilities(IUnitDefinitionFactory& regiments,
                                                   const NewParsedArmyRegiment& regiment, bool isHumanPlayer, int level,
                                                   UnitStats& stats);

private:
    struct Regiment {
        std::string templateId;
        Ptr<const IUnitStats> stats;
        Ptr<const IUnitViewDefinition> view;
    };

    OrderedMap<std::string, Regiment> _regiments;
    IUnitDefinitionFactory& _templates;
    Link<const IMetaGameUnitCollection> _metaGameUnits;
};

}  // namespace BattleLogic
