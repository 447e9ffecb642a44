#include "engine/Log.h"
#include "base/format.h"
#include "engine/scene/SceneObject.h"
#include <cstdio>
#include <mutex>
#include <regex>

namespace engine {
namespace {

/// The text of a value, with the names of objects and the elements of lists and maps.
std::string TextOf(const Value& value) {
    if (const auto* object = value.FindObject<Object>())
        return object->Name() + " (" + std::string(object->ClassName()) + ")";
    if (const auto* list = value.Find<Value::List>()) {
        std::string text = "[";
        for (const Value& element : *list) text += (text.size() > 1 ? ", " : "") + TextOf(element);
        return text + "]";
    }
    if (const auto* map = value.Find<Value::Map>()) {
        std::string text = "{";
        for (const auto& [key, element] : *map) text += (text.size() > 1 ? ", " : "") + key + ": " + TextOf(element);
        return text + "}";
    }
    return ToText(value);
}

std::string Fill(std::string_view format, const Value::List& args) {
    Value::List shown;
    for (const Value& arg : args) {
        const bool isPlain = !arg.Is<Value::Thing>() && !arg.Is<Value::List>() && !arg.Is<Value::Map>();
        shown.push_back(isPlain ? arg : TextOf(arg));  // numbers keep their type, since the placeholder may format them
    }
    return Format(format, shown);
}

std::string Place(const Object* context) {
    if (!context) return {};
    if (const auto* object = dynamic_cast<const SceneObject*>(context)) return "  [" + object->Path() + "]";
    if (const auto* component = dynamic_cast<const Component*>(context))
        return "  [" + component->Object().Path() + ":" + std::string(component->ClassName()) + "]";
    return "  [" + context->Name() + "]";
}

/// Some loggers colour their lines in the markup of labels, which a terminal would print as text.
std::string WithoutColors(const std::string& line) {
    static const std::regex markup("</?color(=#[0-9A-F]+)?>");
    return line.find("</color>") == line.npos ? line : std::regex_replace(line, markup, "");
}

void Print(const std::string& line) {
    std::fwrite(line.data(), 1, line.size(), stderr);  // a single call, so that the lines of several threads don't mix
}

/// Writes to the standard error stream.
class ConsoleWriter final : public ILogWriter {
public:
    void Write(LogType type, const Object* context, std::string_view format, const Value::List& args) override {
        static constexpr std::string_view starts[] = {"Error: ", "Assert: ", "Warning: ", "", "Exception: "};
        const auto start = static_cast<size_t>(type);
        std::string line(start < std::size(starts) ? starts[start] : "");
        line += WithoutColors(Fill(format, args));
        Print(line + Place(context) + "\n");
    }
    void WriteException(const std::exception& error, const Object* context) override {
        const auto* ours = dynamic_cast<const GameError*>(&error);
        std::string text = "Exception: " + (ours ? ours->TypeName() : ReadableName(typeid(error).name())) + ": " +
                           error.what() + Place(context) + "\n";
        if (ours) {
            for (const auto& [key, value] : ours->Data()) text += "  " + key + ": " + value + "\n";
            const std::string calls = ours->CallStack();
            for (size_t at = 0; at < calls.size();) {
                const size_t end = std::min(calls.find('\n', at), calls.size());
                text += "    " + calls.substr(at, end - at) + "\n";
                at = end + 1;
            }
        }
        Print(text);
    }
};

struct Writer {
    std::mutex lock;
    std::shared_ptr<ILogWriter> now = std::make_shared<ConsoleWriter>();
};

// Never destroyed, because threads and static destructors may still log.
Writer& CurrentWriter() {
    static auto* const writer = new Writer;
    return *writer;
}

std::shared_ptr<ILogWriter> WriterNow() {
    Writer& writer = CurrentWriter();
    const std::lock_guard guard(writer.lock);
    return writer.now;
}

}  // namespace

void Log::WriteLine(LogType type, const Object* context, std::string_view format, const Value::List& args) {
    WriterNow()->Write(type, context, format, args);
}

void Log::WriteException(const std::exception& error, const Object* context) {
    WriterNow()->WriteException(error, context);
}

std::shared_ptr<ILogWriter> Log::SetWriter(std::shared_ptr<ILogWriter> writer) {
    if (!writer) writer = std::make_shared<ConsoleWriter>();
    Writer& current = CurrentWriter();
    const std::lock_guard guard(current.lock);
    return std::exchange(current.now, std::move(writer));
}

}  // namespace engine
