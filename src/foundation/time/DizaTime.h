#pragma once
#include "base/DateTime.h"
#include <string>
#include <string_view>

namespace Diza {

/// The game's clock: the device's UTC time, corrected by what the game server last said. All moments are UTC. Any
/// thread.
class DizaTime {
public:
    /// A margin in seconds, for callers that wait slightly beyond a time that the server has given.
    static constexpr int TimeVarianceDelay = 5;

    static DateTime UtcNow();
    static DateTime UtcLastMidnight();
    /// Rounded down.
    static int UtcNowUnix();
    /// Unix time in milliseconds, rounded down to a whole second.
    static int64_t UtcNowUnixInMilliseconds();
    static double UtcNowUnixFractionalSeconds();

    /// The server's time in Unix seconds. The clock follows at once, however far it has to jump.
    static void SetServerUTCNow(int serverUtc);

    /// Rounded down.
    static int ConvertToUnixTimestamp(DateTime date);
    static double ConvertToUnixTimestampWithFractionalSeconds(DateTime date);
    /// Rounded to the nearest millisecond.
    static DateTime ConvertFromUnixTimestamp(double seconds);
    /// Takes "2019-03-01T12:00:00.000Z" and no other form; the first moment of the year 1 for anything else.
    static DateTime UtcFromIso8601String(std::string_view text);

    /// The time left until this moment as players read it; empty once it has passed.
    static std::string FormatRemainingTime(int expires);
    /// Seconds from now to this moment, negative once it has passed.
    static int CalculateRemainingTime(int resetTime);

    /// "3 days" or "90 seconds"; anything else is an error.
    static int ConvertFormattedTimeStringToSeconds(std::string_view text);
    /// The same in days, rounded to the nearest.
    static int ConvertFormattedTimeStringToDays(std::string_view text);
};

}  // namespace Diza
