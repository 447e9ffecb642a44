#pragma once
#include "base/namespaces.h"
#include <exception>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace base {

/// The base of all errors of the game. Copies share their details.
class GameError : public std::exception {
public:
    explicit GameError(std::string message);

    const std::string& Message() const { return _details->message; }
    const char* what() const noexcept override { return _details->message.c_str(); }

    /// The class name without its namespace. Classes whose full name is data override it.
    virtual std::string TypeName() const;

    /// The call stack where the error was made: innermost call first, one call a line.
    std::string CallStack() const;

    /// Facts for the error report, such as the file, the line or the record.
    const std::vector<std::pair<std::string, std::string>>& Data() const { return _details->data; }
    void AddData(std::string key, std::string value);

private:
    struct Details {
        std::string message;
        std::vector<std::pair<std::string, std::string>> data;
        std::vector<void*> calls;
    };
    std::shared_ptr<Details> _details;
};

/// Thrown when a null Ptr, Ref or Link is dereferenced.
class MissingObject final : public GameError {
public:
    /// `access` is the __PRETTY_FUNCTION__ of the failed access; the missing class's name is taken from it.
    explicit MissingObject(std::string_view access = {});
};

/// Throws MissingObject. It isn't inline, so that each checked access stays small.
[[noreturn]] void ThrowMissingObject(const char* access = "");

/// "Diza::Chat::JSONNode" for a mangled name from typeid.
std::string ReadableName(const char* mangled);

/// The caller's call stack as text.
std::string CurrentCallStack();

}  // namespace base
