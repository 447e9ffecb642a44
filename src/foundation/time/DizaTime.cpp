/*
 * Derives the game's UTC clock from the device's clock and a stored offset, and converts between
 * moments, Unix seconds and text. SetServerUTCNow keeps the offset as ticks in the Foundation and
 * UtcNow subtracts it, so the remaining times computed here follow the server as well.
 */
#include "foundation/time/DizaTime.h"

#include "base/OrderedMap.h"
#include "base/numbers.h"
#include "base/text.h"
#include "foundation/Foundation.h"
#include "foundation/StringUtils.h"
#include "foundation/logging/DebugLog.h"

namespace Diza {

namespace {

constexpr int secondsPerDay = 86400;

int SecondsOf(std::string_view unit) {
    static const OrderedMap<std::string, int> units = {
        {"second", 1},  {"seconds", 1},  {"minute", 60},         {"minutes", 60},
        {"hour", 3600}, {"hours", 3600}, {"day", secondsPerDay}, {"days", secondsPerDay},
    };
    return units.At(unit);
}

}  // namespace

DateTime DizaTime::UtcNow() {
    const Foundation& foundation = Foundation::Current();
    return foundation.DeviceUtc() - TimeSpan::FromTicks(foundation.serverClientTimeOffset);
}

DateTime DizaTime::UtcLastMidnight() { return UtcNow().Date(); }

int DizaTime::UtcNowUnix() { return ConvertToUnixTimestamp(UtcNow()); }

// Widened before the multiplication: 1,600,000,000 seconds times 1000 is far beyond an int.
int64_t DizaTime::UtcNowUnixInMilliseconds() { return int64_t(UtcNowUnix()) * 1000; }

double DizaTime::UtcNowUnixFractionalSeconds() { return ConvertToUnixTimestampWithFractionalSeconds(UtcNow()); }

void DizaTime::SetServerUTCNow(int serverUtc) {
    const DateTime device = Foundation::Current().DeviceUtc();
    const DateTime server = ConvertFromUnixTimestamp(serverUtc);
    // Positive when the device is ahead. With the device at 12:05 and the server at 12:00 it is 5
    // minutes, and UtcNow turns a later device time of 12:10 into 12:05.
    const TimeSpan offset = device - server;
    Foundation::Current().serverClientTimeOffset = offset.Ticks();
    DebugLog::Info("Client time: {0} {1} - Server time: {2} {3} difference is {4}", device,
                   ConvertToUnixTimestamp(device), server, serverUtc, offset);
}

int DizaTime::ConvertToUnixTimestamp(DateTime date) { return Truncate(static_cast<double>(date.UnixSeconds())); }

double DizaTime::ConvertToUnixTimestampWithFractionalSeconds(DateTime date) { return date.Unix(); }

DateTime DizaTime::ConvertFromUnixTimestamp(double seconds) { return DateTime::FromUnix(seconds); }

DateTime DizaTime::UtcFromIso8601String(std::string_view text) {
    // The length is tested first, which keeps the indexes in range. Only the frame is checked
    // here; the rest is left to ParseIso.
    const bool hasForm = text.size() == 24 && text[10] == 'T' && text[19] == '.' && text[23] == 'Z';
    return hasForm ? DateTime::ParseIso(text).value_or(DateTime::Min) : DateTime::Min;
}

std::string DizaTime::FormatRemainingTime(int expires) {
    // The current time is floored first, so a second that has begun still counts in full: at
    // 100.7, an expiry of 160 leaves 60 and not 59. Exactly 86400 still takes the second format
    // below.
    const int remaining = Truncate(expires - std::floor(UtcNowUnixFractionalSeconds()));
    return remaining > secondsPerDay ? StringUtils::TransformSecondsIntoTimeString2(remaining)
                                     : StringUtils::TransformSecondsIntoTimeString(remaining);
}

int DizaTime::CalculateRemainingTime(int resetTime) {
    // Rounds the exact difference: at 100.7, a reset time of 160 gives 59.3 and so 59, one less
    // than FormatRemainingTime would show.
    return RoundToInt((ConvertFromUnixTimestamp(resetTime) - UtcNow()).TotalSeconds());
}

int DizaTime::ConvertFormattedTimeStringToSeconds(std::string_view text) {
    if (text.empty()) throw GameError("Received empty string");
    const auto pieces = Split(text, ' ');
    if (pieces.size() != 2) throw GameError("String was not formatted correctly");
    const auto count = ParseInt(pieces[0]);
    if (!count) throw GameError("not a whole number: " + pieces[0]);
    // Multiplied in 64 bits so that the next line can see an overflow: 30000 days are
    // 2,592,000,000 seconds, more than an int holds.
    const int64_t seconds = int64_t(*count) * SecondsOf(pieces[1]);
    if (seconds != static_cast<int>(seconds)) throw GameError("a time beyond all measure: " + std::string(text));
    return static_cast<int>(seconds);
}

int DizaTime::ConvertFormattedTimeStringToDays(std::string_view text) {
    // The double keeps the fraction for rounding: 40 hours are 144000 seconds or 1.67 days, which
    // gives 2, where whole division would give 1.
    return RoundToInt(ConvertFormattedTimeStringToSeconds(text) / double(secondsPerDay));
}

}  // namespace Diza
