#include "engine/script/ErrorWatch.h"
#include "base/GameError.h"
#include "base/format.h"
#include "base/text.h"
#include <mutex>

namespace engine {

namespace {

/// Where the error was thrown that is being handled, such as ", thrown in Board::TileAt < BoardView::Init".
std::string Origin() {
    constexpr int MostCalls = 4;
    std::string origin;
    try {
        if (std::current_exception()) throw;
    } catch (const base::GameError& error) {
        int told = 0;
        for (const std::string& call :
             base::Split(base::ReplaceAll(error.CallStack(), "(anonymous namespace)::", ""), '\n'))
            if (!call.empty() && !call.starts_with("base::") && !call.starts_with("std::") && told++ < MostCalls)
                origin += (origin.empty() ? ", thrown in " : " < ") + call.substr(0, call.find('('));
    } catch (...) {
    }
    return origin;
}

}  // namespace

class ErrorWatch::Writer final : public ILogWriter {
public:
    void Write(LogType type, const Object* context, std::string_view format, const Value::List& args) override {
        next->Write(type, context, format, args);
        if (type != LogType::Warning && type != LogType::Log) Note(Format(format, args));
    }
    void WriteException(const std::exception& error, const Object* context) override {
        next->WriteException(error, context);
        Note(error.what());
    }

    std::shared_ptr<ILogWriter> next;
    std::mutex lock;
    std::vector<std::pair<std::string, bool>> expected;  // the text, and whether it has occurred
    std::vector<std::string> unexpected;

private:
    void Note(const std::string& error) {
        constexpr size_t MostKept = 100;  // limits the memory of a game that runs for days
        const std::lock_guard guard(lock);
        bool isExpected = false;
        for (auto& [text, hasCome] : expected)
            if (Contains(error, text)) isExpected = hasCome = true;
        if (!isExpected && unexpected.size() < MostKept)
            unexpected.push_back(error.substr(0, error.find('\n')) + Origin());
    }
};

ErrorWatch::ErrorWatch() : _writer(std::make_shared<Writer>()) { _writer->next = Log::SetWriter(_writer); }

ErrorWatch::~ErrorWatch() { Log::SetWriter(_writer->next); }

void ErrorWatch::Expect(std::string text) {
    const std::lock_guard guard(_writer->lock);
    _writer->expected.emplace_back(std::move(text), false);
}

void ErrorWatch::Tolerate(std::string text) {
    const std::lock_guard guard(_writer->lock);
    _writer->expected.emplace_back(std::move(text), true);
}

std::vector<std::string> ErrorWatch::Faults() const {
    const std::lock_guard guard(_writer->lock);
    std::vector<std::string> faults;
    for (const std::string& error : _writer->unexpected)
        if (std::ranges::find(faults, error) == faults.end()) faults.push_back(error);
    for (const auto& [text, hasCome] : _writer->expected)
        if (!hasCome) faults.push_back("the expected error \"" + text + "\" never came");
    return faults;
}

}  // namespace engine
