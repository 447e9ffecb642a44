#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <string>

#include "base/GameError.h"
#include "base/Random.h"
#include <gtest/gtest.h>
#include <unistd.h>

namespace {

std::string running;  // "Suite.Test"

/// Remembers the running test, so that a crash can be reported with its name. If a test throws an unexpected error,
/// this prints its call stack. Each test draws the same random numbers in every run.
class Running final : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo& test) override {
        running = std::string(test.test_suite_name()) + "." + test.name() + "\n";
        base::Random::Seed(1);
    }
    void OnTestPartResult(const testing::TestPartResult& result) override {
        if (!result.failed() || !std::current_exception()) return;
        try {
            throw;
        } catch (const base::GameError& error) {
            const std::string calls = error.CallStack();
            std::printf("%s\n", calls.substr(0, calls.find("\nvoid testing::")).c_str());
        } catch (...) {
        }
    }
};

[[maybe_unused]] void TellCrash(int signal) {
    const char* text = strsignal(signal);
    for (const char* part : {text, " in ", running.c_str()})
        if (write(STDERR_FILENO, part, strlen(part)) < 0) break;
    std::signal(signal, SIG_DFL);
    std::raise(signal);
}

}  // namespace

#if __has_feature(address_sanitizer)
// The graphics driver never frees some of its memory. Leak reports can only name its library, and so ignore it, if the
// library is never unloaded.
extern "C" int dlclose(void*) { return 0; }
extern "C" const char* __lsan_default_suppressions() { return "leak:_dri.so\n"; }
#endif

/// The main function of all test programs. Tests need neither a display nor a sound device.
int main(int argc, char** argv) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new Running);
#if !__has_feature(address_sanitizer)  // the address sanitizer prints a better report
    for (const int signal : {SIGSEGV, SIGABRT, SIGFPE, SIGBUS, SIGILL}) std::signal(signal, TellCrash);
#endif
    return RUN_ALL_TESTS();
}
