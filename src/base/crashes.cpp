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
