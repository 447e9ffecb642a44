#include "support/SteppedEngine.h"
#include "support/Situation.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

SteppedEngine* current = nullptr;

}  // namespace

struct SteppedEngine::Reports : ILogWriter {
    void Write(LogType type, const engine::Object* context, std::string_view format, const Value::List& args) override {
        std::string text(format);
        for (const Value& arg : args)
            if (const auto* part = arg.Find<std::string>()) text += " | " + *part;
        if (type == LogType::Error || type == LogType::Assert)
            Add(text, context);
        else
            Keep(std::move(text));
    }
    void WriteException(const std::exception& error, const engine::Object* context) override {
        std::string calls;
        if (const auto* ours = dynamic_cast<const base::GameError*>(&error)) calls = "\n" + ours->CallStack();
        Add(error.what(), context, calls.substr(0, calls.find("\nengine::Player::Frame(")));
    }

    void Add(const std::string& text, const engine::Object* context, const std::string& calls = {}) {
        const std::lock_guard guard(lock);
        const auto match = std::ranges::find_if(
            expected, [&](const std::string& part) { return text.find(part) != std::string::npos; });
        if (match != expected.end())
            expected.erase(match);
        else
            ADD_FAILURE() << "unexpected report: " << text << (context ? " from " + context->Name() : "") << calls;
    }
    void Keep(std::string text) {
        const std::lock_guard guard(lock);
        notices.push_back(std::move(text));
    }

    std::mutex lock;
    std::vector<std::string> expected;
    std::vector<std::string> notices;
};

SteppedEngine::SteppedEngine(PlayerSettings settings) : _reports(std::make_shared<Reports>()) {
    _oldWriter = Log::SetWriter(_reports);
    Situation::Begin();  // a test may run the game several times
    settings.isStepped = true;
    if (settings.data.empty()) settings.data = _data.Path();
    current = this;
    _player = std::make_unique<engine::Player>(std::move(settings));
}

SteppedEngine::~SteppedEngine() {
    Situation::End();
    _player.reset();
    current = nullptr;
    Log::SetWriter(_oldWriter);
    for (const std::string& text : _reports->expected) ADD_FAILURE() << "never reported: " << text;
}

SteppedEngine& SteppedEngine::Current() { return *current; }

void SteppedEngine::Step(int frames, double seconds) {
    while (frames-- > 0) _player->Step(seconds);
}

void SteppedEngine::StepUntil(const std::function<bool()>& condition, int atMost) {
    while (!condition() && atMost-- > 0) Step();
    EXPECT_TRUE(condition()) << "never came";
}

void SteppedEngine::AddScene(std::string path, Scenes::Maker make) {
    Scenes::AddSource([path = std::move(path), make = std::move(make)](const std::string& wanted) {
        return wanted == path ? make : Scenes::Maker();
    });
}

void SteppedEngine::Load(std::string_view scene, bool additive) {
    const auto operation = Scenes::LoadAsync(scene, additive);
    StepUntil([&] { return operation->IsDone(); }, 1);
}

void SteppedEngine::Expect(std::string text) {
    const std::lock_guard guard(_reports->lock);
    _reports->expected.push_back(std::move(text));
}

std::vector<std::string> SteppedEngine::Notices() const {
    const std::lock_guard guard(_reports->lock);
    return _reports->notices;
}

void SteppedEngine::Record(std::string what) {
    if (current) current->_recorded.push_back(std::move(what));
}

std::string SteppedEngine::Recorded() {
    std::string text;
    for (const std::string& what : std::exchange(_recorded, {})) text += (text.empty() ? "" : ", ") + what;
    return text;
}
