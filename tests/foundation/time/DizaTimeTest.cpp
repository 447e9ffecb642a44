/*
 * Game time is the device clock plus an offset that the server's time sets, and these tests pin
 * down that offset and the conversions around it. The clock of the fixture stands still unless a
 * test moves it, so exact values can be compared. Much of what is checked is rounding, range
 * limits and what happens to text that doesn't fit.
 */
#include "foundation/time/DizaTime.h"

#include "foundation/Fixture.h"

namespace Diza {
namespace {

using DizaTimeTest = FoundationTest;

TEST_F(DizaTimeTest, FollowsTheServerFromOneCorrectionToTheNext) {
    EXPECT_EQ(DizaTime::UtcNow(), clock.utc);

    const int device = DizaTime::UtcNowUnix();
    DizaTime::SetServerUTCNow(device - 3600);
    EXPECT_EQ(DizaTime::UtcNowUnix(), device - 3600);
    // The server's time has whole seconds but the device clock stands at 3.042 s, so the logged
    // difference has the extra 0.042. The offset takes that up, and game time starts exactly on
    // the server's second.
    EXPECT_EQ(TakeLines(), std::vector<std::string>{"Client time: 2019-03-01 09:05:03 1551431103 - Server time: "
                                                    "2019-03-01 08:05:03 1551427503 difference is 01:00:00.0420000"});

    clock.Pass(10.5);
    EXPECT_EQ(DizaTime::UtcNowUnixFractionalSeconds(), device - 3600 + 10.5);
    // The half second is cut off before the multiplication. Without int64_t the product, about 1.5
    // * 10^12, would overflow an int.
    EXPECT_EQ(DizaTime::UtcNowUnixInMilliseconds(), int64_t(device - 3600 + 10) * 1000);

    DizaTime::SetServerUTCNow(device + 10);  // replaces the earlier offset
    EXPECT_EQ(DizaTime::UtcNowUnix(), device + 10);
    EXPECT_EQ(DizaTime::UtcLastMidnight(), DateTime(2019, 3, 1));
}

TEST_F(DizaTimeTest, ConvertsUnixTimes) {
    const DateTime before1970(1969, 12, 31, 23, 59, 59, 500);
    // Half a second before 1970 is rounded down to -1, not cut to 0.
    EXPECT_EQ(DizaTime::ConvertToUnixTimestamp(before1970), -1);
    EXPECT_EQ(DizaTime::ConvertToUnixTimestampWithFractionalSeconds(before1970), -0.5);
    EXPECT_EQ(DizaTime::ConvertFromUnixTimestamp(1.2345), DateTime(1970, 1, 1, 0, 0, 1, 235));
    // The latest date is far beyond what an int of seconds can hold, so the result stops at the
    // limit instead of wrapping around.
    EXPECT_EQ(DizaTime::ConvertToUnixTimestamp(DateTime::Max), INT32_MAX);
}

TEST_F(DizaTimeTest, ReadsOneIsoFormOnly) {
    EXPECT_EQ(DizaTime::UtcFromIso8601String("2019-03-01T12:00:00.000Z"), DateTime(2019, 3, 1, 12));
    // Many of these have the same 24 characters in length as the valid form, so a check of the
    // length isn't enough. Refused text gives DateTime::Min, not an exception.
    for (const char* text : {"", "2019-03-01T12:00:00Z", "2019-03-01T12:00:00.000+01:00", "2019-03-01T12:00:00.0000",
                             "2019-03-01 12:00:00.000Z", "2019-03-01T12:00:00.00Z ", "2019-13-01T12:00:00.000Z",
                             "2019-03-01T24:00:00.000Z"})
        EXPECT_EQ(DizaTime::UtcFromIso8601String(text), DateTime::Min) << text;
}

TEST_F(DizaTimeTest, TellsTheTimeThatIsLeft) {
    const int now = DizaTime::UtcNowUnix();
    EXPECT_EQ(DizaTime::FormatRemainingTime(now + 86400), "TimeDisplay_Hours(24)");
    EXPECT_EQ(DizaTime::FormatRemainingTime(now + 86401), "TimeDisplay_Day(1)");
    EXPECT_EQ(DizaTime::FormatRemainingTime(now - 5), "");

    clock.utc = DizaTime::ConvertFromUnixTimestamp(now + 0.5);
    EXPECT_EQ(DizaTime::CalculateRemainingTime(now + 11), 10);  // 10.5 is rounded to the even number
    // 11.5 seconds are left here and -3.5 in the next line; both go to the even neighbour, 12 and
    // -4. A time that has passed stays negative.
    EXPECT_EQ(DizaTime::CalculateRemainingTime(now + 12), 12);
    EXPECT_EQ(DizaTime::CalculateRemainingTime(now - 3), -4);
}

TEST_F(DizaTimeTest, ReadsDurations) {
    const struct {
        const char* text;
        int seconds;
    } cases[] = {{"5 days", 5 * 86400}, {"1 hour", 3600}, {"-2 hours", -7200}, {"90 seconds", 90}};
    for (const auto& [text, seconds] : cases)
        EXPECT_EQ(DizaTime::ConvertFormattedTimeStringToSeconds(text), seconds) << text;

    // 99999 fits an int, but 99999 * 86400 seconds don't; the last number doesn't even fit by
    // itself.
    for (const char* text : {"", "5", "5  days", "5 Days", "five days", "99999 days", "99999999999 days"})
        EXPECT_THROW(DizaTime::ConvertFormattedTimeStringToSeconds(text), GameError) << text;

    // 1.5 days become 2, and below 0.5 becomes 0, 3.5 becomes 4 and 2.5 becomes 2: halves go to
    // the even number.
    EXPECT_EQ(DizaTime::ConvertFormattedTimeStringToDays("36 hours"), 2);
    EXPECT_EQ(DizaTime::ConvertFormattedTimeStringToDays("12 hours"), 0);
    EXPECT_EQ(DizaTime::ConvertFormattedTimeStringToDays("84 hours"), 4);
    EXPECT_EQ(DizaTime::ConvertFormattedTimeStringToDays("60 hours"), 2);
}

}  // namespace
}  // namespace Diza
