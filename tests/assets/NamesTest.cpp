#include "assets/manifests/AssetBundleUtility.h"
#include "assets/manifests/AssetServiceSettings.h"
#include "assets/references/assetPathProviders.h"
#include "engine/services/StandIns.h"
#include "engine/storage/KeyValueStore.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "frame/naming/MetaGameConstants.h"
#include "frame/naming/Paths.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/damage/DamageParts.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

namespace Diza {
namespace {

using NameCases = std::initializer_list<std::pair<std::string, std::string>>;

void ExpectNames(NameCases cases) {
    for (const auto& [made, wanted] : cases) EXPECT_EQ(made, wanted);
}

TEST(NamingConventions, IdsBecomeNamesOfArt) {
    SteppedEngine engine;
    using namespace NamingConventions::Assets;
    using namespace BattleLogic;
    ExpectNames({
        {AddLeadingZeroIfNecessary(9) + AddLeadingZeroIfNecessary(10) + AddLeadingZeroIfNecessary(-1), "09100-1"},
        {ClassIcon(UnitType::Mage, DamageType::Magical), "ClassIcon_C05b"},
        {RegimentIcon(SpecieTypes::Orc, UnitType::Pike, 3, true), "S02_C06_H03"},
        {SpeciesClassHashRaw(4, 1), "S01_C04"},
        {AbilityIcon(AbilityNumber("MagicalAttack")), "AB_Attack_magic"},
        {AbilityIcon(AbilityNumber(AbilityTypes::BattlefieldControl)), "AB07"},
        {AbilityIcon(AbilityNumber("Unheard")), "AB_Attack"},
        {StatsIcon(StatType::CriticalChance), "Generic_Icon_CriticalChance"},
        {BITStatsIcon(StatType::CriticalChance), "Generic_Icon_Critical"},
        {BITStatsIcon(StatType::Rank) + StatsIcon(StatType::AbilitySlots) + LeaderboardBracketSprite(7), ""},
        {DamageBonusIcon(DamagePartType::SunLance), "Generic_Icon_EmptyBonus"},
        {BrigandIslandMedalSprite("gold"), "Brigand_GoldMedal"},
        {ParticleName("Hit", 2), "Generic_Hit_02_Pt"},
        {NamingConventions::Paths::BundledLocalization(""), "Localization.en"},
    });
    EXPECT_EQ(RarityColorCode("EPIC"), 0xC800FFFF);
    EXPECT_EQ(RarityColorCode("plain"), DefaultColorCode());
}

TEST(NamingConventions, IdsBecomeKeysOfTexts) {
    SteppedEngine engine;
    using namespace NamingConventions::Localization;
    ExpectNames({
        {BattleTypeTitle("Raid"), "raid_battle_title"},
        {RegimentUpgradeBonusDescription(RegimentUpgradeType::XPBonus), "xpbonus_bonusdescription"},
        {SpeciesTitle(BattleLogic::SpecieTypes::Dwarf), "Species_3_title"},
        {TerrainTypeDescription(BattleLogic::TileTypes::Empty), ""},
        {Season("abcd2021xyz") + Season("ab"), "Season_2021Season_"},
        {AbilityTitle(BattleLogic::AbilityTypes::Rush), "Rush_title"},
        {StatTitle(StatType::Stacksize) + StatTitleWithParameters(StatType::Stacksize),
         "Stats_StackSizeStatsTitle_Stacksize"},
        {StatTitleWithParameters(StatType::XPBonus) + StatDescription(StatType::AbilitySlots), "_Desc"},
        {GetBoosterDescriptionForType("ScrollOfFortuneXS"), "boosteriteminfopopup_gold_desc"},
        {GetBoosterTitleForType("GlobalBattleReward"), "GlobalBattleReward_title"},
        {GetBoosterTitleForType("GlobalSpeed"), "global_booster_fallback_title"},
    });
    EXPECT_THROW(GetBoosterTitleForType("Other"), GameError);
    EXPECT_EQ(NamingConventions::MetaGameConstants::GetRarityIndex("Rare"), 2);
    EXPECT_EQ(NamingConventions::MetaGameConstants::GetRarityIndex("rare"), 0);
}

TEST(AssetFileNames, CarryTheirHashBeforeTheExtension) {
    using namespace AssetBundleUtility;
    const std::string hash(32, 'a');
    const auto hashOf = [](const std::string& name) { return GetHashStringFromFilename(name).value_or("none"); };
    const auto shortName = [](const char* path) {
        return DavorudadAssetPathProvider::GetRelativePath(path, {"/Resources/", "/Resources_/"}).value_or("none");
    };
    ExpectNames({
        {hashOf(GetNameMapFileName(hash)), hash},
        {hashOf("my_ui_" + hash), hash},
        {hashOf("ui_" + hash + "a") + hashOf("_" + hash) + hashOf(GetNameMapFileName("")), "nonenonenone"},
        {AddSuffixToFileName("a.b.c", "x"), "a_x"},
        {GetFileNameWithoutHash("my_ui_1") + GetFileNameWithoutHash("_a"), "my_ui_a"},
        {shortName("Assets/RESOURCES/Map/Tile.asset"), "Map/Tile"},
        {shortName("Assets/Resources_/ui.old/icon"), "ui"},
        {shortName("Assets.old/Resources/icon"), "none"},
        {DecompressString(CompressString(std::string(20'000, 'x'))), std::string(20'000, 'x')},
    });
}

TEST(ServerSettings, MakeAddressesAndAreRemembered) {
    SteppedEngine engine;
    const auto urlOf = [](ServerSettingType type, const char* host) {
        return ServerSetting::CreateServerSetting("Some", type, host, "81")->GetRemoteUrl("file");
    };
    engine.Player().Part<engine::DeviceStandIn>().facts.networkInterfaces.Clear();
    ExpectNames({
        {urlOf(ServerSettingType::Remote, "http://cdn/{Platform}/"), "http://cdn/Android/file"},
        {urlOf(ServerSettingType::Local, "http://other"), "http://localhost:81/file"},
        {urlOf(ServerSettingType::StreamingAssets, ""), AssetBundleUtility::GetEmbeddedFilePath("file")},
        {ServerSetting::GetCached()->Name(), "EmbeddedOnly"},
    });
    ServerSetting::CreateServerSetting("Mine", ServerSettingType::Remote, "http://cdn", "1")->Cache();
    EXPECT_EQ(ServerSetting::GetCached()->GetRemoteUrl("file"), "http://cdn/file");
}

}  // namespace
}  // namespace Diza
