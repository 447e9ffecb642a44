#pragma once

#include "base/namespaces.h"
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace base {

/// A signed length of time in ticks of 100 ns. A result that would overflow is clamped to the range.
class TimeSpan {
public:
    static constexpr std::int64_t TicksPerMillisecond = 10'000;
    static constexpr std::int64_t TicksPerSecond = 1000 * TicksPerMillisecond;
    static constexpr std::int64_t TicksPerMinute = 60 * TicksPerSecond;
    static constexpr std::int64_t TicksPerHour = 60 * TicksPerMinute;
    static constexpr std::int64_t TicksPerDay = 24 * TicksPerHour;

    constexpr TimeSpan() = default;
    TimeSpan(std::int64_t hours, std::int64_t minutes, std::int64_t seconds);

    static constexpr TimeSpan FromTicks(std::int64_t ticks) { return TimeSpan(ticks); }
    /// These round to the nearest millisecond, halves away from zero. Not-a-number gives zero.
    static TimeSpan FromMilliseconds(double milliseconds);
    static TimeSpan FromSeconds(double seconds);
    static TimeSpan FromHours(double hours);
    static TimeSpan FromDays(double days);

    constexpr std::int64_t Ticks() const { return _ticks; }

    /// The components of the span, as a clock shows them. Each has the sign of the span.
    constexpr int Days() const { return static_cast<int>(_ticks / TicksPerDay); }
    constexpr int Hours() const { return static_cast<int>(_ticks / TicksPerHour % 24); }
    constexpr int Minutes() const { return static_cast<int>(_ticks / TicksPerMinute % 60); }
    constexpr int Seconds() const { return static_cast<int>(_ticks / TicksPerSecond % 60); }
    constexpr int Milliseconds() const { return static_cast<int>(_ticks / TicksPerMillisecond % 1000); }

    /// The whole span in one unit, with its fraction.
    constexpr double TotalDays() const { return static_cast<double>(_ticks) / TicksPerDay; }
    constexpr double TotalMinutes() const { return static_cast<double>(_ticks) / TicksPerMinute; }
    constexpr double TotalSeconds() const { return static_cast<double>(_ticks) / TicksPerSecond; }

    /// "1.02:03:04.5000000": days and fraction only where there are some.
    std::string ToText() const;

    constexpr auto operator<=>(const TimeSpan&) const = default;
    TimeSpan operator-() const;

    static const TimeSpan Zero, Min, Max;

private:
    constexpr explicit TimeSpan(std::int64_t ticks) : _ticks(ticks) {}

    std::int64_t _ticks = 0;
};

TimeSpan operator+(TimeSpan a, TimeSpan b);
TimeSpan operator-(TimeSpan a, TimeSpan b);
inline TimeSpan& operator+=(TimeSpan& a, TimeSpan b) { return a = a + b; }
inline TimeSpan& operator-=(TimeSpan& a, TimeSpan b) { return a = a - b; }

inline constexpr TimeSpan TimeSpan::Zero{0}, TimeSpan::Min{INT64_MIN}, TimeSpan::Max{INT64_MAX};

/// A moment in ticks of 100 ns since the year 1, without a time zone: nearly always UTC. Results are clamped to the
/// years 1 to 9999.
class DateTime {
public:
    /// The first moment of the year 1.
    constexpr DateTime() = default;
    /// Throws a GameError when there is no such day or time.
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, int millisecond = 0);

    static DateTime FromTicks(std::int64_t ticks);
    static DateTime FromUnixSeconds(std::int64_t seconds);
    static DateTime FromUnixMilliseconds(std::int64_t milliseconds);
    /// Rounds to the nearest millisecond.
    static DateTime FromUnix(double seconds);
    /// Reads the device's clock. Only the engine's clock calls this; the game asks IClock, which tests can set.
    static DateTime DeviceUtc();

    constexpr std::int64_t Ticks() const { return _ticks; }
    /// Unix time is rounded down, also before 1970.
    std::int64_t UnixSeconds() const;
    std::int64_t UnixMilliseconds() const;
    /// Unix time in seconds, with the fraction.
    double Unix() const;

    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const { return TimeOfDay().Hours(); }
    int Minute() const { return TimeOfDay().Minutes(); }
    int Second() const { return TimeOfDay().Seconds(); }
    int Millisecond() const { return TimeOfDay().Milliseconds(); }
    /// 0 is Sunday.
    int DayOfWeek() const { return static_cast<int>((_ticks / TimeSpan::TicksPerDay + 1) % 7); }
    /// 1 is the first of January.
    int DayOfYear() const;
    /// Midnight of the same day.
    DateTime Date() const { return FromTicks(_ticks - _ticks % TimeSpan::TicksPerDay); }
    TimeSpan TimeOfDay() const { return TimeSpan::FromTicks(_ticks % TimeSpan::TicksPerDay); }

    /// Rounds the seconds to the nearest millisecond.
    DateTime AddSeconds(double seconds) const;
    DateTime AddDays(double days) const;

    static bool IsLeapYear(int year);
    /// Returns 0 for a month that doesn't exist.
    static int DaysInMonth(int year, int month);

    /// "2019-03-01T12:00:00.000Z"
    std::string ToIso() const;
    /// "Fri, 01 Mar 2019 12:00:00 GMT"
    std::string ToRfc1123() const;
    /// "2019-03-01 12:00:00"
    std::string ToText() const;

    /// Reads "2019-03-01", optionally followed by "T" or a blank and a time: hours and minutes, then seconds and a
    /// fraction. A final "Z" is ignored, an offset such as "+01:00" is subtracted. Returns nothing for any other text.
    static std::optional<DateTime> ParseIso(std::string_view text);

    constexpr auto operator<=>(const DateTime&) const = default;

    static const DateTime Min, Max, UnixStart;

private:
    constexpr explicit DateTime(std::int64_t ticks) : _ticks(ticks) {}

    std::int64_t _ticks = 0;
};

DateTime operator+(DateTime moment, TimeSpan span);
DateTime operator-(DateTime moment, TimeSpan span);
TimeSpan operator-(DateTime a, DateTime b);
inline DateTime& operator+=(DateTime& moment, TimeSpan span) { return moment = moment + span; }
inline DateTime& operator-=(DateTime& moment, TimeSpan span) { return moment = moment - span; }

inline constexpr DateTime DateTime::Min{0}, DateTime::Max{3'155'378'975'999'999'999},
    DateTime::UnixStart{621'355'968'000'000'000};

}  // namespace base
