/*
 * Does the arithmetic, calendar conversion, formatting and parsing for time spans and moments,
 * both stored as a 64-bit count of ticks. Sums and products that might overflow are calculated in
 * 128 bits and then clamped, so results stop at the limits instead of wrapping. Moments are also
 * kept between Min and Max, which the calendar functions rely on. Dates given as fields, by the
 * constructor or by ParseIso, go through one shared check.
 */
#include "base/DateTime.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>

#include "base/GameError.h"
#include "base/numbers.h"

namespace base {

namespace {

using Wide = __int128;

// The clamp must happen before the cast, which would otherwise just drop the high bits.
std::int64_t Fit(Wide ticks) { return static_cast<std::int64_t>(std::clamp<Wide>(ticks, INT64_MIN, INT64_MAX)); }

// Clamps twice: first to 64 bits, then in FromTicks to the range of moments.
DateTime MomentAt(Wide ticks) { return DateTime::FromTicks(Fit(ticks)); }

/// Rounds to whole milliseconds. std::round rounds halves away from zero.
TimeSpan WholeMilliseconds(double milliseconds) {
    // 1.5 becomes 2 and -1.5 becomes -2.
    return TimeSpan::FromTicks(
        Fit(Wide(Truncate<std::int64_t>(std::round(milliseconds))) * TimeSpan::TicksPerMillisecond));
}

// The days from 1 January of year 1, where ticks start, to 1 January 1970, where std::chrono
// starts.
constexpr std::int64_t daysBefore1970 = 719'162;

std::chrono::year_month_day Calendar(std::int64_t ticks) {
    // Drops the time of day. The division rounds towards zero, which gives the right day because
    // ticks of a moment are never negative.
    return std::chrono::sys_days{std::chrono::days{ticks / TimeSpan::TicksPerDay - daysBefore1970}};
}

std::optional<std::int64_t> TicksOf(int year, int month, int day, int hour, int minute, int second) {
    // DaysInMonth gives 0 for an invalid year or month, so the check of the day rejects those too.
    // It also rejects the -1 that Reader returns for missing digits. Second 60 is not accepted.
    if (day < 1 || day > DateTime::DaysInMonth(year, month) || hour < 0 || hour > 23 || minute < 0 || minute > 59 ||
        second < 0 || second > 59)
        return std::nullopt;
    const std::chrono::sys_days date = std::chrono::year(year) / month / day;
    const std::int64_t days = date.time_since_epoch().count() + daysBefore1970;
    return days * TimeSpan::TicksPerDay + hour * TimeSpan::TicksPerHour + minute * TimeSpan::TicksPerMinute +
           second * TimeSpan::TicksPerSecond;
}

/// Parses a text from its front.
struct Reader {
    // A view, so the text must outlive the reader. Successful reads remove what they took.
    std::string_view rest;

    bool Take(char expected) {
        // On a mismatch nothing is consumed, so a caller can try another character.
        if (!rest.starts_with(expected)) return false;
        rest.remove_prefix(1);
        return true;
    }

    bool HasDigit() const { return !rest.empty() && rest.front() >= '0' && rest.front() <= '9'; }

    /// Reads exactly `count` digits. Returns -1 if there are fewer.
    int Digits(int count) {
        int value = 0;
        for (; count > 0; --count) {
            // Digits read before the failure stay consumed, so the reader can't go back and try
            // another format.
            if (!HasDigit()) return -1;
            value = value * 10 + (rest.front() - '0');
            rest.remove_prefix(1);
        }
        return value;
    }

    /// Reads the digits after the decimal point as ticks. Returns -1 if there are none.
    std::int64_t Fraction() {
        if (!HasDigit()) return -1;
        std::int64_t ticks = 0;
        // The first digit counts tenths of a second, the next hundredths and so on. Once `unit`
        // has shrunk to 0, further digits are consumed but add nothing.
        for (std::int64_t unit = TimeSpan::TicksPerSecond / 10; HasDigit(); unit /= 10) ticks += Digits(1) * unit;
        return ticks;
    }
};

template <class... Args>
std::string Print(const char* format, Args... args) {
    char buffer[96];
    const int length = std::snprintf(buffer, sizeof buffer, format, args...);
    return {buffer, static_cast<std::size_t>(length)};
}

}  // namespace

// TimeSpan

TimeSpan::TimeSpan(std::int64_t hours, std::int64_t minutes, std::int64_t seconds)
    : _ticks(Fit(Wide(hours) * TicksPerHour + Wide(minutes) * TicksPerMinute + Wide(seconds) * TicksPerSecond)) {}

TimeSpan TimeSpan::FromMilliseconds(double milliseconds) { return WholeMilliseconds(milliseconds); }

// Anything finer than a millisecond is lost: 0.0004 seconds becomes an empty span.
TimeSpan TimeSpan::FromSeconds(double seconds) { return WholeMilliseconds(seconds * 1000); }

TimeSpan TimeSpan::FromHours(double hours) { return WholeMilliseconds(hours * 3'600'000); }

TimeSpan TimeSpan::FromDays(double days) { return WholeMilliseconds(days * 86'400'000); }

// The sign is written once in front, so the parts are printed without theirs. Days and fraction
// appear only if they aren't 0: 90 seconds give "00:01:30".
std::string TimeSpan::ToText() const {
    std::string text = _ticks < 0 ? "-" : "";
    if (Days() != 0) text += std::to_string(std::abs(Days())) + '.';
    text += Print("%02d:%02d:%02d", std::abs(Hours()), std::abs(Minutes()), std::abs(Seconds()));
    // The remainder is taken before std::abs, because the lowest 64-bit value has no positive
    // counterpart.
    if (const int fraction = static_cast<int>(std::abs(_ticks % TicksPerSecond))) text += Print(".%07d", fraction);
    return text;
}

// Negating the lowest value gives the highest one, not an overflow.
TimeSpan TimeSpan::operator-() const { return TimeSpan(Fit(-Wide(_ticks))); }

TimeSpan operator+(TimeSpan a, TimeSpan b) { return TimeSpan::FromTicks(Fit(Wide(a.Ticks()) + b.Ticks())); }

TimeSpan operator-(TimeSpan a, TimeSpan b) { return TimeSpan::FromTicks(Fit(Wide(a.Ticks()) - b.Ticks())); }

// DateTime

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, int millisecond) {
    const auto ticks = TicksOf(year, month, day, hour, minute, second);
    // TicksOf works in whole seconds, so milliseconds are checked here. A failed check throws
    // instead of moving to a nearby date.
    if (!ticks || millisecond < 0 || millisecond > 999)
        throw GameError(
            Print("no such moment: %d-%d-%d %d:%d:%d.%d", year, month, day, hour, minute, second, millisecond));
    _ticks = *ticks + millisecond * TimeSpan::TicksPerMillisecond;
}

// Values out of range become Min or Max without an error. The other conversions and sums that
// return a moment end here as well.
DateTime DateTime::FromTicks(std::int64_t ticks) { return DateTime(Clamp(ticks, Min._ticks, Max._ticks)); }

DateTime DateTime::FromUnixSeconds(std::int64_t seconds) {
    return MomentAt(Wide(seconds) * TimeSpan::TicksPerSecond + UnixStart._ticks);
}

DateTime DateTime::FromUnixMilliseconds(std::int64_t milliseconds) {
    return MomentAt(Wide(milliseconds) * TimeSpan::TicksPerMillisecond + UnixStart._ticks);
}

// Rounds to whole milliseconds, because AddSeconds does.
DateTime DateTime::FromUnix(double seconds) { return UnixStart.AddSeconds(seconds); }

DateTime DateTime::DeviceUtc() {
    using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, TimeSpan::TicksPerSecond>>;
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    // system_clock counts from 1970, so the start of that year is added. The result follows the
    // clock of the device and can jump when that is changed.
    return FromTicks(UnixStart._ticks + std::chrono::duration_cast<Ticks>(now).count());
}

// Ticks are never negative and 1970 begins with a whole second, so these divisions round down.
std::int64_t DateTime::UnixSeconds() const {
    // Half a second before 1970 gives -1, not 0, because both sides are divided before
    // subtracting.
    return _ticks / TimeSpan::TicksPerSecond - UnixStart._ticks / TimeSpan::TicksPerSecond;
}

std::int64_t DateTime::UnixMilliseconds() const {
    return _ticks / TimeSpan::TicksPerMillisecond - UnixStart._ticks / TimeSpan::TicksPerMillisecond;
}

double DateTime::Unix() const { return (*this - UnixStart).TotalSeconds(); }

int DateTime::Year() const { return static_cast<int>(Calendar(_ticks).year()); }

// A chrono month converts explicitly to unsigned, hence the two casts.
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(Calendar(_ticks).month())); }

int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(Calendar(_ticks).day())); }

// 1 January has 0 full days before it, so 1 is added.
int DateTime::DayOfYear() const { return (*this - DateTime(Year(), 1, 1)).Days() + 1; }

DateTime DateTime::AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }

DateTime DateTime::AddDays(double days) const { return *this + TimeSpan::FromDays(days); }

// 2000 is a leap year, 1900 is not.
bool DateTime::IsLeapYear(int year) { return year % 4 == 0 && (year % 100 != 0 || year % 400 == 0); }

int DateTime::DaysInMonth(int year, int month) {
    static constexpr int days[] = {31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
    // Returning 0 lets callers reject a bad month or year with their check of the day. It also
    // protects the array index below.
    if (year < 1 || year > 9999 || month < 1 || month > 12) return 0;
    return month == 2 && IsLeapYear(year) ? 29 : days[month - 1];
}

std::string DateTime::ToIso() const {
    // Ticks below a millisecond are left out, so parsing this text may give a slightly earlier
    // moment.
    return Print("%04d-%02d-%02dT%02d:%02d:%02d.%03dZ", Year(), Month(), Day(), Hour(), Minute(), Second(),
                 Millisecond());
}

std::string DateTime::ToRfc1123() const {
    // Fixed English names, independent of the locale. The order needs DayOfWeek to give 0 for
    // Sunday.
    static constexpr const char* days[] = {"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};
    static constexpr const char* months[] = {"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                                             "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
    return Print("%s, %02d %s %04d %02d:%02d:%02d GMT", days[DayOfWeek()], Day(), months[Month() - 1], Year(), Hour(),
                 Minute(), Second());
}

std::string DateTime::ToText() const {
    return Print("%04d-%02d-%02d %02d:%02d:%02d", Year(), Month(), Day(), Hour(), Minute(), Second());
}

std::optional<DateTime> DateTime::ParseIso(std::string_view text) {
    // Missing digits are carried along as -1 and rejected by TicksOf near the end, so most reads
    // aren't checked here. A date alone means midnight UTC.
    Reader in{text};
    const int year = in.Digits(4);
    const bool hasMonth = in.Take('-');
    const int month = in.Digits(2);
    const bool hasDay = in.Take('-');
    const int day = in.Digits(2);
    if (!hasMonth || !hasDay) return std::nullopt;

    int hour = 0, minute = 0, second = 0;
    std::int64_t fraction = 0;
    std::int64_t offset = 0;
    if (!in.rest.empty()) {
        if (!in.Take('T') && !in.Take(' ')) return std::nullopt;
        hour = in.Digits(2);
        // An hour without minutes gives -1 and fails later; seconds may be left out.
        minute = in.Take(':') ? in.Digits(2) : -1;
        if (in.Take(':')) {
            second = in.Digits(2);
            // A point without digits gives -1, which is rejected after TicksOf.
            if (in.Take('.')) fraction = in.Fraction();
        }
        // Must be read before Take removes the sign.
        const bool east = in.rest.starts_with('+');
        if (in.Take('+') || in.Take('-')) {
            const int hours = in.Digits(2);
            // The colon and the minutes are optional: "+02", "+0200" and "+02:00" mean the same.
            in.Take(':');
            const int minutes = in.rest.empty() ? 0 : in.Digits(2);
            if (hours < 0 || hours > 23 || minutes < 0 || minutes > 59) return std::nullopt;
            offset = (hours * 60 + minutes) * TimeSpan::TicksPerMinute * (east ? 1 : -1);
        } else {
            // Without a zone the time is taken as UTC, just as with 'Z'.
            in.Take('Z');
        }
    }

    const auto ticks = TicksOf(year, month, day, hour, minute, second);
    // Text left over at the end makes the whole input invalid.
    if (!ticks || fraction < 0 || !in.rest.empty()) return std::nullopt;
    // The offset is how far local time is ahead of UTC, so it is subtracted: 12:00+02:00 is 10:00
    // UTC.
    return FromTicks(*ticks + fraction - offset);
}

DateTime operator+(DateTime moment, TimeSpan span) { return MomentAt(Wide(moment.Ticks()) + span.Ticks()); }

DateTime operator-(DateTime moment, TimeSpan span) { return MomentAt(Wide(moment.Ticks()) - span.Ticks()); }

// Needs no wider type: neither count is negative, so the difference fits in 64 bits.
TimeSpan operator-(DateTime a, DateTime b) { return TimeSpan::FromTicks(a.Ticks() - b.Ticks()); }

}  // namespace base
