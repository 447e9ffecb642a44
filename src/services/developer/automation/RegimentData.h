#pragma once
#include <optional>
#include <string_view>

namespace Diza {

/// Maps the names of regiments in test scripts to the regiments of the game.
struct RegimentData {
    enum class Army {
        LelasArchers,
        CaenfortArchers,
        LeaguesCrossbows,
        DazerudsJackals,
        GozurasGunners,
        ImperialRoc,
        VazurezGuard,
        KingsGuard,
        ToomPahsBunch,
        GrubaksHorde,
        ZerudsGuards,
        SavantMages,
        ForbiddenMages,
        MaidensFaeries,
        TwoSkullsGang,
        DarkShamans,
        NecroAnupCult,
        PriestsOfTheEternalSun,
        TheRoughRiders,
        RidersOfTorga,
        FreeKnights,
        DrrakhasTribe,
        RoyalPikes,
        PikesOfXataka,
        TRutsBrigade,
        LeaguesPredators
    };
    enum class Class { DEFAULT = 0, Guardians = 1, Archers = 2, Mounted = 4, Mages = 5, Pikes = 6 };
    enum class DamageType { Physical, Magic, DEFAULT };

    struct RegimentReference {
        std::optional<std::string_view> RegimentName;
        std::optional<std::string_view> RegimentID;
        std::optional<std::string_view> RegimentArtID;
        DamageType RegimentDmgType = DamageType::DEFAULT;
        Class RegimentClass = Class::DEFAULT;
    };

    static std::optional<std::string_view> GetRegimentID(Army army) { return Find(army).RegimentID; }
    static std::optional<std::string_view> GetRegimentArtID(Army army) { return Find(army).RegimentArtID; }
    static std::optional<std::string_view> GetRegimentNameLiteral(Army army) { return Find(army).RegimentName; }
    static DamageType GetRegimentDmgType(Army army) { return Find(army).RegimentDmgType; }
    static Class GetRegimentClass(Army army) { return Find(army).RegimentClass; }

private:
    /// Returns an empty reference for an army without a row.
    static RegimentReference Find(Army army);
};

}  // namespace Diza
