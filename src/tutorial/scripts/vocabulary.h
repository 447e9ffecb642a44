#pragma once
#include "frame/tracking/OnrampFunnel.h"
#include "rules/logic/BaseDizaGame.h"
#include "tutorial/FunnelStepPrecondition.h"
#include "tutorial/batches/TutorialBatchBuilder.h"
#include "tutorial/batches/triggers.h"
#include "tutorial/scripts/chapters.h"
#include "tutorial/steps/criteria.h"
#include "tutorial/steps/preconditions.h"
#include "ui/screens/State.h"

/// Short names for use in the scripts.
namespace Diza::TutorialScripts {

using Script = TutorialBatchBuilder;
using Entry = TutorialEntryPoint;
using Action = TutorialGameAction;
using Result = BattleLogic::GameEndReason;
using Live = DavorudadEventType;
using Funnel = OnrampFunnel;
using Zoom = TutorialZoom;
using BattleLogic::TileTypes;
using TutorialLookups::FoeIn;
using TutorialLookups::GetReachableMissionIdForType;
using TutorialLookups::GetReachableShireIdForMission;
using TutorialLookups::GetReachableShireIdForType;
using TutorialLookups::GetReachableShireIdsForType;

constexpr auto L = TutorialCharacterPosition::Left;
constexpr auto R = TutorialCharacterPosition::Right;
constexpr auto Center = MessageBoxPosition::Center;
constexpr auto Bottom = MessageBoxPosition::Bottom;
constexpr auto Beside = MessageBoxPosition::Left;  // of a panel on the right

constexpr auto ARC_1 = TutorialCharacterType::character_masked_ARC_1;
constexpr auto HARC_1 = TutorialCharacterType::character_masked_HARC_1;
constexpr auto GUA_1 = TutorialCharacterType::character_masked_GUA_1;
constexpr auto GUA_1_PIK_1 = TutorialCharacterType::character_masked_GUA_1_PIK_1;
constexpr auto GUA_1_Spyglass = TutorialCharacterType::character_masked_GUA_1_Spyglass;
constexpr auto GUA_2 = TutorialCharacterType::character_masked_GUA_2;
constexpr auto GUA_3 = TutorialCharacterType::character_masked_GUA_3;
constexpr auto GUA_4 = TutorialCharacterType::character_masked_GUA_4;
constexpr auto PIK_1 = TutorialCharacterType::character_masked_PIK_1;
constexpr auto PIK_2 = TutorialCharacterType::character_masked_PIK_2;
constexpr auto PIK_3 = TutorialCharacterType::character_masked_PIK_3;
constexpr auto PIK_4 = TutorialCharacterType::character_masked_PIK_4;
constexpr auto MAG_1 = TutorialCharacterType::character_masked_MAG_1;
constexpr auto MAG_3 = TutorialCharacterType::character_masked_MAG_3;
constexpr auto MAG_4 = TutorialCharacterType::character_masked_MAG_4;
constexpr auto MAG_6 = TutorialCharacterType::character_masked_MAG_6;
constexpr auto MAG_7 = TutorialCharacterType::character_masked_MAG_7;
constexpr auto MARC_1 = TutorialCharacterType::character_masked_MARC_1;
constexpr auto LCAV_1 = TutorialCharacterType::character_masked_LCAV_1;
constexpr auto LCAV_2 = TutorialCharacterType::character_masked_LCAV_2;
constexpr auto HCAV_1 = TutorialCharacterType::character_masked_HCAV_1;
constexpr auto HCAV_2 = TutorialCharacterType::character_masked_HCAV_2;
constexpr auto NPC_Smith = TutorialCharacterType::character_masked_NPC_Smith;
constexpr auto NPC_Merchant = TutorialCharacterType::character_masked_NPC_Merchant;
constexpr auto NPC_Dazerud = TutorialCharacterType::character_masked_NPC_Dazerud;
constexpr auto NPC_Merchant_SpecialOffer = TutorialCharacterType::character_masked_NPC_Merchant_SpecialOffer;
constexpr auto NPC_Scribe = TutorialCharacterType::character_masked_NPC_Scribe;
constexpr auto NPC_Merchant_Voodoo = TutorialCharacterType::character_masked_NPC_Merchant_Voodoo;
constexpr auto NPC_Faction_Bard = TutorialCharacterType::character_masked_NPC_Faction_Bard;
constexpr auto NPC_Faction_King = TutorialCharacterType::character_masked_NPC_Faction_King;
constexpr auto GUA_5 = TutorialCharacterType::character_masked_GUA_5;
constexpr auto NPC_Desecrated_Commander = TutorialCharacterType::character_masked_NPC_Desecrated_Commander;
constexpr auto HCAV_3 = TutorialCharacterType::character_masked_HCAV_3;
constexpr auto NPC_Scarab_Lord = TutorialCharacterType::character_masked_NPC_Scarab_Lord;
constexpr auto NPC_Scarab_Lord_Teaser = TutorialCharacterType::character_masked_NPC_Scarab_Lord_Teaser;
constexpr auto Player_Army = TutorialCharacterType::character_masked_Player_Army;

}  // namespace Diza::TutorialScripts
