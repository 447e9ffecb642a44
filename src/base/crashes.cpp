#include "base/crashes.h"
#include "base/GameError.h"
#include <csignal>
#include <cstring>
#include <iostream>
#include <unistd.h>

namespace base {
namespace {

const char* (*placeOfCrash)() = nullptr;

[[maybe_unused]] void TellCrash(int signal) {
    std::signal(signal, SIG_DFL);
    alarm(10);  // the call stack needs memory, and may wait for it forever
    std::cout << placeOfCrash() << "\nCRASHED: " << strsignal(signal) << std::endl;
    std::cout << CurrentCallStack() << std::endl;
    std::raise(signal);
}

}  // namespace

void TellCrashes(const char* (*place)()) {
    placeOfCrash = place;
#if !__has_feature(address_sanitizer)
    for (const int signal : {SIGSEGV, SIGABRT, SIGFPE, SIGBUS, SIGILL}) std::signal(signal, TellCrash);
#endif
}

}  // namespace base

#if __has_feature(address_sanitizer)
// The graphics driver never frees some of its memory. Leak reports can only name its library, and so ignore it, if the
// library is never unloaded.
extern "C" int dlclose(void*) { return 0; }
extern "C" const char* __lsan_default_suppressions() { return "leak:_dri.so\n"; }

// The search for leaks would take a library's thread-local variables for something else, and crash, whenever they
// happen to lie at the start of a memory page.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }
#endif
