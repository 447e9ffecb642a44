#include <gtest/gtest.h>

#include <cmath>
#include <cstdint>
#include <limits>

#include "base/DateTime.h"
#include "base/GameError.h"

namespace base {

namespace {

TEST(DateTime, EveryDayOfTheCalendarReadsBack) {
    DateTime day = DateTime::Min;
    int weekday = 1;  // the first day of the year 1 was a Monday
    for (int year = 1; year <= 9999; ++year) {
        ASSERT_EQ(DateTime(year, 1, 1), day);
        int dayOfYear = 0;
        for (int month = 1; month <= 12; ++month) {
            const int days = DateTime::DaysInMonth(year, month);
            dayOfYear += days;
            day += TimeSpan::FromDays(days - 1);
            weekday = (weekday + days - 1) % 7;
            const DateTime last(year, month, days);
            ASSERT_EQ(last, day);
            ASSERT_TRUE(day.Year() == year && day.Month() == month && day.Day() == days) << day.ToIso();
            ASSERT_EQ(day.DayOfWeek(), weekday);
            day += TimeSpan::FromDays(1);
            weekday = (weekday + 1) % 7;
        }
        ASSERT_EQ(dayOfYear, DateTime::IsLeapYear(year) ? 366 : 365);
    }
    EXPECT_EQ(day, DateTime::Max) << "the last midnight lies outside and stays at the end";
    EXPECT_EQ(DateTime(2020, 12, 31).DayOfYear(), 366);
}

TEST(DateTime, PartsMustExist) {
    EXPECT_EQ(DateTime(2000, 2, 29).Day(), 29);
    const int bad[][6] = {{1900, 2, 29, 0, 0, 0}, {2019, 2, 29, 0, 0, 0}, {2019, 4, 31, 0, 0, 0},
                          {2019, 13, 1, 0, 0, 0}, {2019, 0, 1, 0, 0, 0},  {2019, 1, 0, 0, 0, 0},
                          {0, 1, 1, 0, 0, 0},     {10000, 1, 1, 0, 0, 0}, {2019, 1, 1, 24, 0, 0},
                          {2019, 1, 1, 0, 60, 0}, {2019, 1, 1, 0, 0, 60}, {2019, 1, 1, 0, -1, 0}};
    for (const auto& [year, month, day, hour, minute, second] : bad)
        EXPECT_THROW(DateTime(year, month, day, hour, minute, second), GameError)
            << year << '-' << month << '-' << day << ' ' << hour << ':' << minute << ':' << second;
}

TEST(DateTime, UnixTimeRoundsDown) {
    EXPECT_EQ(DateTime(1970, 1, 1), DateTime::UnixStart);
    EXPECT_EQ(DateTime(1970, 1, 1).Ticks(), 621355968000000000);
    EXPECT_EQ(DateTime(9999, 12, 31, 23, 59, 59, 999).Ticks() + 9999, DateTime::Max.Ticks());

    const DateTime before(1969, 12, 31, 23, 59, 59, 500);
    EXPECT_EQ(before.UnixSeconds(), -1);
    EXPECT_EQ(before.UnixMilliseconds(), -500);
    EXPECT_EQ(before.Unix(), -0.5);
    EXPECT_EQ((before - TimeSpan::FromTicks(1)).UnixMilliseconds(), -501);
    EXPECT_EQ(DateTime::FromUnix(-0.5), before);

    EXPECT_EQ(DateTime::FromUnixSeconds(1551441600), DateTime(2019, 3, 1, 12));
    EXPECT_EQ(DateTime::FromUnixMilliseconds(1551441600123), DateTime(2019, 3, 1, 12, 0, 0, 123));
    EXPECT_EQ(DateTime::FromUnix(1.0005), DateTime(1970, 1, 1, 0, 0, 1, 1)) << "halves away from zero";
    EXPECT_EQ(DateTime::FromUnix(-1.0005), DateTime(1969, 12, 31, 23, 59, 58, 999));
}

TEST(DateTime, NothingLeavesTheCalendar) {
    EXPECT_EQ(DateTime::Max + TimeSpan::FromTicks(1), DateTime::Max);
    EXPECT_EQ(DateTime::Min - TimeSpan::Max, DateTime::Min);
    EXPECT_EQ(DateTime::Min - TimeSpan::Min, DateTime::Max);
    EXPECT_EQ(DateTime::FromUnixSeconds(INT64_MAX), DateTime::Max);
    EXPECT_EQ(DateTime::FromUnixMilliseconds(INT64_MIN), DateTime::Min);
    EXPECT_EQ(DateTime::FromUnix(1e300), DateTime::Max);
    EXPECT_EQ(DateTime::FromUnix(std::nan("")), DateTime::UnixStart);
    EXPECT_EQ(TimeSpan::Max + TimeSpan::FromTicks(1), TimeSpan::Max);
    EXPECT_EQ(-TimeSpan::Min, TimeSpan::Max);
    EXPECT_EQ(TimeSpan::FromDays(1e12), TimeSpan::Max);
    EXPECT_EQ(TimeSpan(INT64_MIN, 0, 0), TimeSpan::Min);
}

TEST(DateTime, SpansHavePartsAndTotals) {
    const TimeSpan span = TimeSpan::FromDays(1) + TimeSpan(2, 3, 4) + TimeSpan::FromMilliseconds(500);
    EXPECT_EQ(span.Days(), 1);
    EXPECT_EQ(span.Hours(), 2);
    EXPECT_EQ(span.Minutes(), 3);
    EXPECT_EQ(span.Seconds(), 4);
    EXPECT_EQ(span.Milliseconds(), 500);
    EXPECT_EQ((-span).Minutes(), -3);
    EXPECT_EQ(span.TotalSeconds(), 93784.5);
    EXPECT_EQ(TimeSpan(36, 0, 0).TotalDays(), 1.5);
    EXPECT_EQ(TimeSpan::FromSeconds(0.0014999), TimeSpan::FromMilliseconds(1));
    EXPECT_EQ(span.ToText(), "1.02:03:04.5000000");
    EXPECT_EQ((-TimeSpan(0, 1, 2)).ToText(), "-00:01:02");
    EXPECT_EQ(TimeSpan::Min.ToText(), "-10675199.02:48:05.4775808");
}

TEST(DateTime, AsText) {
    const DateTime moment(2019, 3, 1, 4, 5, 6, 70);
    EXPECT_EQ(moment.ToIso(), "2019-03-01T04:05:06.070Z");
    EXPECT_EQ(moment.ToRfc1123(), "Fri, 01 Mar 2019 04:05:06 GMT");
    EXPECT_EQ(moment.ToText(), "2019-03-01 04:05:06");
    EXPECT_EQ(DateTime::Min.ToIso(), "0001-01-01T00:00:00.000Z");
    EXPECT_EQ(moment.Date(), DateTime(2019, 3, 1));
}

TEST(DateTime, ReadsIso) {
    const std::pair<const char*, DateTime> good[] = {
        {"2019-03-01", {2019, 3, 1}},
        {"2019-03-01T12:30", {2019, 3, 1, 12, 30}},
        {"2019-03-01T12:30:15Z", {2019, 3, 1, 12, 30, 15}},
        {"2019-03-01 12:30:15.5", {2019, 3, 1, 12, 30, 15, 500}},
        {"2019-03-01T12:30:15.123000999999Z", {2019, 3, 1, 12, 30, 15, 123}},
        {"2020-02-29T00:30:00.000+01:00", {2020, 2, 28, 23, 30}},
        {"2019-12-31T23:30:00-0100", {2020, 1, 1, 0, 30}},
        {"2019-03-01T12:00:00+02", {2019, 3, 1, 10}},
    };
    for (const auto& [text, expected] : good) {
        const auto read = DateTime::ParseIso(text);
        ASSERT_TRUE(read) << text;
        EXPECT_EQ(read->UnixMilliseconds(), expected.UnixMilliseconds()) << text;
    }
    for (const char* text : {"", "2019", "2019-3-1", "2019-02-29", "2019-03-01T", "2019-03-01T12", "2019-03-01T12:60",
                             "2019-03-01T12:00:", "2019-03-01T12:00:00.", "2019-03-01T12:00:00ZZ", " 2019-03-01",
                             "2019-03-01T12:00:00+25:00", "2019-03-01T12:00:00+", "2019-03-01T-1:00",
                             "20190301T120000Z", "2019-03-01T12:00:00.-5"})
        EXPECT_FALSE(DateTime::ParseIso(text)) << text;
}

}  // namespace
}  // namespace base
