#pragma once
#include "base/enums.h"
#include "frame/tracking/FunnelStep.h"
#include <optional>

namespace Diza {

/// The speakers. Their names are also the names of their portraits.
enum class TutorialCharacterType {
    character_masked_ARC_1,
    character_masked_ARC_2,
    character_masked_ARC_3,
    character_masked_HARC_1,
    character_masked_GUA_1,
    character_masked_GUA_1_PIK_1,
    character_masked_GUA_1_Spyglass,
    character_masked_GUA_2,
    character_masked_GUA_3,
    character_masked_GUA_3_Rating,
    character_masked_GUA_4,
    character_masked_PIK_1,
    character_masked_PIK_2,
    character_masked_PIK_3,
    character_masked_PIK_4,
    character_masked_MAG_1,
    character_masked_MAG_2,
    character_masked_MAG_3,
    character_masked_MAG_4,
    character_masked_MAG_5,
    character_masked_MAG_6,
    character_masked_MAG_7,
    character_masked_MARC_1,
    character_masked_LCAV_1,
    character_masked_LCAV_2,
    character_masked_HCAV_1,
    character_masked_HCAV_2,
    character_masked_NPC_Smith,
    character_masked_NPC_Merchant,
    character_masked_NPC_Dazerud,
    character_masked_NPC_Merchant_SpecialOffer,
    character_masked_NPC_Scribe,
    character_masked_NPC_Merchant_Voodoo,
    character_masked_NPC_Faction_Bard,
    character_masked_NPC_Faction_King,
    character_masked_GUA_5,
    character_masked_NPC_Desecrated_Commander,
    character_masked_HCAV_3,
    character_masked_NPC_Scarab_Lord,
    character_masked_NPC_Scarab_Lord_Teaser,
    character_masked_Player_Army,
    Empty,
};
ENUM_NAMES(TutorialCharacterType, character_masked_ARC_1, character_masked_ARC_2, character_masked_ARC_3,
           character_masked_HARC_1, character_masked_GUA_1, character_masked_GUA_1_PIK_1,
           character_masked_GUA_1_Spyglass, character_masked_GUA_2, character_masked_GUA_3,
           character_masked_GUA_3_Rating, character_masked_GUA_4, character_masked_PIK_1, character_masked_PIK_2,
           character_masked_PIK_3, character_masked_PIK_4, character_masked_MAG_1, character_masked_MAG_2,
           character_masked_MAG_3, character_masked_MAG_4, character_masked_MAG_5, character_masked_MAG_6,
           character_masked_MAG_7, character_masked_MARC_1, character_masked_LCAV_1, character_masked_LCAV_2,
           character_masked_HCAV_1, character_masked_HCAV_2, character_masked_NPC_Smith, character_masked_NPC_Merchant,
           character_masked_NPC_Dazerud, character_masked_NPC_Merchant_SpecialOffer, character_masked_NPC_Scribe,
           character_masked_NPC_Merchant_Voodoo, character_masked_NPC_Faction_Bard, character_masked_NPC_Faction_King,
           character_masked_GUA_5, character_masked_NPC_Desecrated_Commander, character_masked_HCAV_3,
           character_masked_NPC_Scarab_Lord, character_masked_NPC_Scarab_Lord_Teaser, character_masked_Player_Army,
           Empty)

enum class TutorialCharacterPosition { Left, Right };

/// One line of a dialogue.
struct TutorialCharacter {
    TutorialCharacterType Type;
    TutorialCharacterPosition Position;
    std::string SpeechText;                                       // a text key, or the text itself
    std::optional<::Diza::FunnelStep> FunnelStep = std::nullopt;  // tracked when the player has read the line
};

inline std::string SpeakerNameKey(TutorialCharacterType type) { return std::string(base::NameOf(type)) + "_name"; }

}  // namespace Diza
