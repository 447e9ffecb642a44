#include "support/main/calls.h"
#include "base/text.h"
#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <link.h>

namespace {

constexpr int MostCalls = 64;

thread_local void* lastError[MostCalls];
thread_local int lengthOfLastError = 0;

/// "src/base/text.cpp" for "/home/me/game/src/base/text.cpp", or nothing for a library's file.
std::string PathInProject(const std::string& path) {
    for (const char* folder : {"/src/", "/tests/", "/tools/"})
        if (const size_t at = path.rfind(folder); at != path.npos) return path.substr(at + 1);
    return {};
}

/// "Diza::Record::Expect" for "Diza::Record::Expect(std::string const&)".
std::string NameOnly(const std::string& function) {
    const std::string text = base::ReplaceAll(function, "(anonymous namespace)::", "");
    return text.substr(0, text.find('('));
}

/// The program or the library that has this address.
const link_map* ObjectOf(void* address) {
    Dl_info info;
    link_map* object = nullptr;
    return dladdr1(address, &info, reinterpret_cast<void**>(&object), RTLD_DL_LINKMAP) ? object : nullptr;
}

std::vector<Call> Named(void* const* calls, int count) {
    std::string command = "llvm-symbolizer-16 --functions --demangle --inlines --output-style=GNU --obj=" +
                          std::filesystem::read_symlink("/proc/self/exe").string();
    const link_map* program = ObjectOf(reinterpret_cast<void*>(&FindCalls));
    for (int i = 0; i < count; ++i)
        if (ObjectOf(calls[i]) == program)
            command += ' ' + std::to_string(reinterpret_cast<uintptr_t>(calls[i]) - program->l_addr - 1);
    std::string text;
    if (FILE* output = popen((command + " 2>/dev/null").c_str(), "r")) {
        char part[4096];
        while (const size_t length = std::fread(part, 1, sizeof part, output)) text.append(part, length);
        pclose(output);
    }
    std::vector<Call> named;
    const auto lines = base::Split(text, '\n');  // a function, then its place
    for (size_t i = 0; i + 1 < lines.size(); i += 2) {
        const size_t colon = lines[i + 1].rfind(':');
        const std::string file = PathInProject(lines[i + 1].substr(0, colon));
        if (!file.empty() && !file.starts_with("tests/support/main/"))
            named.push_back({NameOnly(lines[i]), file, std::atoi(lines[i + 1].c_str() + colon + 1)});
    }
    return named;
}

}  // namespace

std::vector<Call> FindCalls() {
    if (std::current_exception()) return Named(lastError, lengthOfLastError);
    void* calls[MostCalls];
    return Named(calls, backtrace(calls, MostCalls));
}

#if !__has_feature(address_sanitizer)
/// Stands before the operation of the standard library that throws, since its errors don't know where they were made.
extern "C" void __cxa_throw(void* error, std::type_info* type, void (*destroy)(void*)) {
    lengthOfLastError = backtrace(lastError, MostCalls);
    static const auto throwIt = reinterpret_cast<decltype(&__cxa_throw)>(dlsym(RTLD_NEXT, "__cxa_throw"));
    throwIt(error, type, destroy);
    std::abort();
}
#endif
