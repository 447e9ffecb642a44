#include "base/GameError.h"
#include <cstdlib>
#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <mutex>
#include <typeinfo>
#include <unordered_map>

namespace base {
namespace {

constexpr int MaxCalls = 48;

std::vector<void*> Calls(int skipped) {
    void* calls[MaxCalls];
    const int count = backtrace(calls, MaxCalls);
    return count <= skipped ? std::vector<void*>() : std::vector<void*>(calls + skipped, calls + count);
}

/// One line of a call stack, or an empty text for a call without a name. Each look-up searches all symbols of the
/// program, which takes a millisecond, so the lines are cached.
std::string LineOf(void* call) {
    static std::mutex lock;
    static auto& lines = *new std::unordered_map<void*, std::string>;  // never destroyed: static destructors use it
    const std::lock_guard guard(lock);
    const auto [line, isNew] = lines.try_emplace(call);
    if (Dl_info info; isNew && dladdr(call, &info) != 0 && info.dli_sname)
        line->second = ReadableName(info.dli_sname) + '\n';
    return line->second;
}

std::string Describe(const std::vector<void*>& calls) {
    std::string text;
    for (void* call : calls) text += LineOf(call);
    return text;
}

}  // namespace

std::string ReadableName(const char* mangled) {
    int status = 0;
    const std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(mangled, nullptr, nullptr, &status),
                                                           &std::free);
    return status == 0 ? name.get() : mangled;
}

std::string CurrentCallStack() { return Describe(Calls(2)); }

GameError::GameError(std::string message) : _details(std::make_shared<Details>()) {
    _details->message = std::move(message);
    _details->calls = Calls(2);
}

std::string GameError::TypeName() const {
    const std::string name = ReadableName(typeid(*this).name());
    const auto arguments = name.find('<');
    const auto space = name.rfind("::", arguments);
    return space == std::string::npos ? name : name.substr(space + 2);
}

std::string GameError::CallStack() const { return Describe(_details->calls); }

void GameError::AddData(std::string key, std::string value) {
    _details->data.emplace_back(std::move(key), std::move(value));
}

MissingObject::MissingObject(std::string_view access)
    : GameError([&] {
          constexpr std::string_view start = "[T = ";
          const size_t at = access.find(start);
          if (at == access.npos) return std::string("missing object");
          return "missing object: " +
                 std::string(access.substr(at + start.size(), access.size() - at - start.size() - 1));
      }()) {}

void ThrowMissingObject(const char* access) { throw MissingObject(access); }

}  // namespace base
