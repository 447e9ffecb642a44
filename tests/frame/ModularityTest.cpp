/*
 * Modules declare what they depend on, and a service installs them, adds what is missing, checks
 * the result and reports that it is ready. The test modules write each of these steps into the
 * engine's record, so the order can be compared as one string. Installing before Initialize() only
 * gathers modules; dependencies are resolved there. TearDown() removes the service together with
 * its scene object, and the next Instance() begins anew.
 */
#include "engine/native/NativeStandIns.h"
#include "foundation/logging/CoreLoggerNativeBridge.h"
#include "frame/modules/CoreLoggerModule.h"
#include "frame/modules/ModularityException.h"
#include "frame/modules/ModularityService.h"
#include "frame/modules/ModularityUtils.h"
#include "support/ErrorOf.h"
#include "support/SteppedEngine.h"

namespace Diza {
namespace {

constexpr auto Record = &SteppedEngine::Record;

/// A module that depends on its template parameters, and records its installation and removal.
template <char Name, class... Needs>
struct TestModule : BaseModule {
    // The fold runs from left to right, so dependencies are declared in the order of the template
    // parameters; without parameters it does nothing.
    TestModule() { (DependOn<Needs>(), ...); }
    void Install() override { Record(std::string("install ") + Name); }
    // Asks for each dependency in turn. Get() throws for a class that isn't installed, so a gap
    // would show as an error here.
    void VerifyDependencies(const IModuleGetter& modules) override {
        Record(std::string("verify ") + Name);
        (modules.Get<Needs>(), ...);
    }
    void Uninstall() override { Record(std::string("uninstall ") + Name); }
};
struct Ground final : TestModule<'g'> {};
struct Middle final : TestModule<'m', Ground> {};
// Needs Ground both directly and through Middle, to show that a shared dependency is installed
// once.
struct Sign final : TestModule<'s', Middle, Ground> {};
struct Payment final : TestModule<'p', Ground> {};

// Its version begins with another name than the Elite of the current modules, which leads to a
// notice on installation.
struct OldModule final : BaseModule {
    const ModuleVersion& Version() const override { return version; }
    ModuleVersion version{"DonkeyKong-1.0.0", "old"};
};

/// A module that is a component of a scene object, so only the scene can make it.
struct SceneModule final : engine::Component, IModule {
    const ModuleVersion& Version() const override { return version; }
    const std::vector<ModuleType>& dependencyTypes() const override { return none; }
    void Install() override {}
    void VerifyDependencies(const IModuleGetter&) override {}
    void Uninstall() override {}
    ModuleVersion version;
    std::vector<ModuleType> none;
};

class ModularityTest : public testing::Test {
protected:
    SteppedEngine engine;
    // Declared after the engine, because the service lives on an object in its scene.
    Ptr<ModularityService> service = ModularityService::Instance();
};

}  // namespace

TEST_F(ModularityTest, InstallsWhatModulesDependOnOnce) {
    const Subscription ready = service->OnReady.Listen([] { Record("ready"); });
    service->Install<Sign>();
    service->Install<Payment>();
    EXPECT_FALSE(service->IsReady());
    service->Initialize();
    // The two requested modules come first. Initialize() then adds Middle and Ground, each once
    // although Ground is needed three times. Verification starts only when all are installed, and
    // follows the same order.
    EXPECT_EQ(engine.Recorded(),
              "install s, install p, install m, install g, verify s, verify p, verify m, verify g, ready");
    EXPECT_TRUE(service->IsReady());

    const auto first = service->Get<Ground>();
    EXPECT_EQ(service->Install<Ground>(), first);
    EXPECT_EQ(service->Install(Make<Ground>()), first) << "the first of a class is kept";
    // Both calls return the module that was there, but Install() still runs in each of them, so
    // installing has to bear repetition.
    EXPECT_EQ(engine.Recorded(), "install g, install g");
}

TEST_F(ModularityTest, ForgetsModulesAndBeginsAnew) {
    EXPECT_EQ(ErrorOf([&] { service->Initialize(); }), "No module installed.");
    service->Install<Ground>();
    service->Install<Payment>();
    service->Install<Sign>();
    const auto& modules = service->Configurator().ModuleGetter();
    EXPECT_EQ(modules.GetAll<IModule>()->size(), 3u);
    service->Uninstall<Sign>();
    EXPECT_TRUE(modules.GetAll<IModule>()->empty());
    EXPECT_TRUE(service->Contains<Payment>());
    EXPECT_THAT(ErrorOf([&] { service->Get<Sign>(); }), testing::StartsWith("No module of this Diza::"));
    EXPECT_THAT(ErrorOf([&] { service->Uninstall<Sign>(); }), testing::StartsWith("No Module of type Diza::"));

    // A component can only be made by the scene, so the service refuses to make one and says why.
    EXPECT_THAT(ErrorOf([&] { service->Install<SceneModule>(); }), testing::HasSubstr("SceneModule is a component"));

    service->TearDown();
    EXPECT_EQ(engine::SceneObject::Find("(singleton) Modularity"), nullptr);
    const auto next = ModularityService::Instance();
    EXPECT_NE(next, service);
    EXPECT_FALSE(next->Contains<Payment>());

    engine.Recorded();
    next->Install<Payment>();
    next->Install<Ground>();
    next->TearDown();
    // Initialize() was never called, yet TearDown() uninstalls both modules, in the order of their
    // installation and not in reverse.
    EXPECT_EQ(engine.Recorded(), "install p, install g, uninstall p, uninstall g");
}

TEST_F(ModularityTest, ReadsVersions) {
    const ModuleVersion version("Elite-1.0.3-rc", "file");
    EXPECT_EQ(version.ToString(), "Elite-1.0.3");
    // Blanks and a plus sign around the numbers are accepted and vanish in the text form, as does
    // the "-rc" above.
    EXPECT_EQ(ModuleVersion("7- 1.+2.3 ", "file").ToString(), "7-1.2.3");
    // The first two don't have the shape of a version at all; the others do, and the message names
    // the part that fails. 3000000000 consists of digits but is larger than an int can be.
    const std::pair<const char*, const char*> faults[] = {
        {"Elite", "The module version can"},      {"Elite-1.0", "The module version can"},
        {"Foo-1.0.3", "The \"Modularity\" part"}, {"Elite-.0.3", "The \"Major\" part"},
        {"Elite-1.x.3", "The \"Minor\" part"},    {"Elite-1.0.3000000000", "The \"Fixes\" part"},
        {"Elite-1.0.+", "The \"Fixes\" part"},
    };
    for (const auto& [text, message] : faults) {
        const std::string error = ErrorOf([&] { ModuleVersion(text, "file"); });
        EXPECT_THAT(error, testing::StartsWith(message)) << text;
        EXPECT_THAT(error, testing::EndsWith("In file file."));
    }
    service->Install<OldModule>();
    // The different name brings a notice only; the installation itself goes through.
    EXPECT_THAT(engine.Notices(), testing::Contains(testing::HasSubstr("DonkeyKong | Elite")));
}

TEST_F(ModularityTest, TheNativeLoggerFindsItsListener) {
    const auto module = service->Install<CoreLoggerModule>();
    EXPECT_EQ(module->Version().ToString(), "Elite-1.0.0");
    EXPECT_TRUE(module->CoreLoggerService());
    const std::string& path = engine.Player().Part<engine::NativeLogger>().Listener();
    // The native side knows its listener by this path alone, so it has to match the place of the
    // object in the scene, which the next lines look up.
    EXPECT_EQ(path, "(singleton) Modularity/LoggerNativeModule/");
    ASSERT_TRUE(engine::SceneObject::Find(path));
    EXPECT_TRUE(engine::SceneObject::Find(path)->Get<CoreLoggerNativeBridge>());
    // An object outside the service's own has no module path, and asking for one is an error.
    EXPECT_THROW(ModularityUtils::GetModuleObjectPath(engine::SceneObject::Make("Elsewhere")), GameError);
}

}  // namespace Diza
