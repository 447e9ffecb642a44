#include "base/crashes.h"
#include <csignal>
#include <gtest/gtest.h>
#include <iostream>

#if !__has_feature(address_sanitizer)  // has reports of its own
TEST(Crashes, TellTheirPlaceAndTheCalls) {
    const auto crash = [] {
        std::cout.rdbuf(std::cerr.rdbuf());
        base::TellCrashes([] { return "in the cellar"; });
        std::raise(SIGSEGV);
    };
    EXPECT_EXIT(crash(), testing::KilledBySignal(SIGSEGV), "in the cellar\nCRASHED: Segmentation fault\n(.*\n)*main");
}
#endif
