#pragma once
#include "foundation/Foundation.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaGameInstaller.h"
#include "frame/crash/ICrashlyticsService.h"
#include "model/GameModel.h"
#include "model/items/IEquipmentRarityService.h"
#include "model/items/ItemsController.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/state/ParsedUserSession.h"
#include "net/INetworkPopupSender.h"
#include "net/INetworkService.h"
#include "support/ErrorOf.h"
#include "support/SteppedEngine.h"
#include <deque>
#include <gtest/gtest.h>

namespace Diza {

using Texts = std::vector<std::string>;

/// Holds the calls to the server, from both interfaces, until the test answers them.
class HeldCalls final : public base::Object, public INetworkPopupSender, public INetworkService {
public:
    struct Call {
        std::string route;
        std::string payload;
        std::function<void(const std::string& json)> answer;
        BackendExceptionHandler refuse;
    };

    /// Describes each waiting call, for example "promote_regiment {"regimentId":"pikes"}".
    Texts Waiting() const;
    /// Removes the oldest call and returns it.
    Call Take();
    void Answer(const std::string& json = R"({"ok":true})") { Take().answer(json); }

    void ShowBadConnectionPopup(const std::string&) override {}
    void HideBadConnectionPopup() override {}
    void ShowRetryPopup(bool, const std::string& exceptionUUID, std::function<void()>, const std::string&,
                        const std::string&, const std::string&, bool) override {
        retryPopups.push_back(exceptionUUID);
    }
    void SendWithDiff(Ptr<IDizaMessage> command, GameModel&, std::function<void()> onFinish, int64_t,
                      BackendExceptionHandler exceptionHandler) override;
    void Send(Ptr<IDizaMessage> command, ReplyType type, AnyReplyCallback onReply, BadConnectionInfo,
              BackendExceptionHandler) override {
        SendAndWait(command, type, onReply, false);
    }
    void SendAndWait(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback onSuccess,
                     bool updateGameModel) override;
    void SendWithExtendedResponse(Ptr<IDizaMessage>, ReplyType, AnyReplyCallback) override { FAIL(); }
    void SendAndForget(Ptr<IDizaMessage>, ReplyType, AnyReplyCallback, RequestErrorCallback) override { FAIL(); }
    void SendByStack(Ptr<IDizaMessage>, ReplyType, AnyReplyCallback, RequestErrorCallback, bool) override { FAIL(); }
    bool UseNewNetworkStack() const override { return isNewStack; }
    bool IsNetworkOnline() const override { return true; }

    std::deque<Call> calls;
    Texts retryPopups;  // the error ids of the retry popups
    bool isNewStack = false;
};

class KeptCrashReports final : public base::Object, public ICrashlyticsService {
public:
    void RecordException(const std::string& name, const std::string&, const std::exception*) override {
        names.push_back(name);
    }
    void Log(const std::string&, const std::exception*) override {}
    void LogCustomEvent(const std::string&) override {}
    void SetUserId(const std::string&) override {}

    Texts names;
};

/// Records "name:keyPath" for each change that it is notified of.
class PathObserver final : public base::Object, public IModelObserver {
public:
    explicit PathObserver(std::string name = {}) : _prefix(name.empty() ? name : name + ":") {}

    void OnModelReloaded(IModel&) override { SteppedEngine::Record(_prefix + "reloaded"); }
    void OnValueChanged(const std::string& keyPath, const Value& value) override {
        SteppedEngine::Record(_prefix + keyPath);
        last = value;
        if (then) then();
    }

    Value last;
    std::function<void()> then;

private:
    std::string _prefix;
};

/// Equipment changes its rarity at every tenth level.
class RarityByTens final : public base::Object, public IEquipmentRarityService {
public:
    Rarity GetRarity(int level) const override { return static_cast<Rarity>(level / 10); }
    bool RarityHasChanged(int previousLevel, int currentLevel) const override {
        if (isBroken) throw GameError("broken");
        return previousLevel / 10 != currentLevel / 10;
    }

    bool isBroken = false;
};

/// The game model with its real controllers, a small configuration, and a player with two regiments.
class ModelStage : public testing::Test {
protected:
    static constexpr int Now = 1'800'000'000;
    static const char* const SmallConfiguration;
    static const char* const SmallSession;

    ModelStage();

    /// Loads the model as the game does after a login.
    void Load(std::string_view configuration = SmallConfiguration, std::string_view session = SmallSession);
    void ReloadControllers();
    void Apply(std::string_view diff);
    /// Records this text whenever the signal fires.
    template <class Signal>
    void Watch(std::string text) {
        _watches.push_back(Make<Watcher>(std::move(text)));
        services.Signals().Declare<Signal>().Optional();
        services.Signals().Subscribe<Signal>(_watches.back().Get(), &Watcher::Hear);
    }

    template <class T>
    T& Get() {
        return services.Resolve<T>();
    }
    UserModel& User() { return Get<GameModel>().User(); }
    ParsedUserState& State() { return *User().State(); }
    ItemsController& Items() { return Get<ItemsController>(); }
    StatefulRegiment& Live(std::string_view id) { return *Get<IRegimentsModel>().GetPlayerRegiment(id); }

    SteppedEngine engine;
    Foundation foundation;
    HeldCalls server;
    KeptCrashReports crashes;
    RarityByTens rarities;
    engine::Container services;

private:
    struct Watcher : base::Object {
        explicit Watcher(std::string text) : text(std::move(text)) {}
        void Hear() { SteppedEngine::Record(text); }
        std::string text;
    };

    std::vector<Ptr<Watcher>> _watches;
};

}  // namespace Diza
