#pragma once
#include "base/fields.h"
#include "rules/definitions/UnitStats.h"
#include "rules/definitions/parsers/UnitTemplateJsonParser.h"
#include "rules/definitions/unitTypes.h"
#include <limits>

namespace BattleLogic {

class IMetaGameUnitCollection;
struct NewParsedArmyRegiment;
enum class AbilityTypes;

/// The data of a regiment in the game's configuration that all its readers share.
struct BaseParsedRegiment {
    std::string id;
    std::string templateId;                         // id of the unit template
    int species = std::numeric_limits<int>::min();  // one of SpecieTypes; the default means unset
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
    std::string type;  // the side, "user" or "npc"
    std::string artArmorCategoryId;
    std::string artWeaponCategoryId;
    int artWeaponId = 1;

    FIELDS_OF(BaseParsedRegiment, type, artArmorCategoryId, artWeaponCategoryId, artWeaponId)
};

/// The regiments of the game's configuration. They take their numbers from a unit template, but have their own looks,
/// tags, movement type and abilities.
class RegimentsFactoryJsonParser final : public JsonUnitDefinitionFactory {
public:
    /// The templates and `metaGameUnits` must outlive this object.
    RegimentsFactoryJsonParser(std::string_view regimentsJson, IUnitDefinitionFactory& templates,
                               Link<const IMetaGameUnitCollection> metaGameUnits = {});

    /// Returns a new definition on each call, or null for an unknown regiment or level. Level -1 selects the first
    /// level of the template.
    Ptr<const IUnitDefinition> getUnitDefinition(std::string_view id, int level, bool isHumanPlayer) override;

    /// Returns a definition from any factory. Throws if there is no such regiment.
    static Ptr<const IUnitDefinition> GetKnownUnitDefinition(IUnitDefinitionFactory& regiments, std::string_view id,
                                                             int level, bool isHumanPlayer);
    /// Throws for an invalid stack: too few soldiers, no hit points, or a total of hit points that doesn't fit into an
    /// int.
    static void CheckSoldiers(std::string_view id, const IUnitStats& stats, int fewest);
    /// Combines named abilities with the default attack, if there is one. The attack comes last.
    static Ptr<const IAbilitiesDefinition> GetAbilities(std::vector<std::string> abilities,
                                                        std::optional<AbilityTypes> attackType);
    /// Returns the statistics that a template defines: abilities, tags and movement type, but no numbers.
    static Ptr<UnitStats> GetTemplateStats(const NewParsedRegimentTemplate& from);
    /// Finds the definition of an army's regiment. Sets `stats` to the regiment's statistics, with the stack size and
    /// the abilities of the army and the regiment's own default attack.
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
