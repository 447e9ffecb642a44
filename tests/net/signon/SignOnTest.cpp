#include "../Online.h"
#include "engine/native/NativeStandIns.h"
#include "foundation/settings/PlayerPrefsService.h"
#include "frame/IGameModuleService.h"
#include "frame/modules/ModularityService.h"
#include "frame/worldMapSignals.h"
#include "net/signon/SingleSignOnModule.h"
#include "services/account/SocialIntegrationInstallerSubset.h"
#include "services/account/SocialIntegrationService.h"

namespace Diza {
namespace {

class SigningOn : public Online, public IGameModuleService {
protected:
    SigningOn() {
        services.Bind<IGameModuleService>().FromInstance(*this);
        services.Signals().Declare<WorldMapLoadedSignal>();
        SocialIntegrationInstallerSubset(services).InstallBindings();
        ModularityService::Instance()->Install<SingleSignOnModule>();
        ModularityService::Instance()->Initialize();
    }
    void SetUp() override {
        Online::SetUp();
        LogIn();
    }

    void LoadMap() {
        services.Signals().Fire(WorldMapLoadedSignal{});
        Pass(0.5);
    }
    ISocialIntegrationService& Social() { return services.Resolve<ISocialIntegrationService>(); }
    engine::NativeSignIn& Platform() { return engine.Player().Part<engine::NativeSignIn>(); }

    GameModule CurrentModule() const override { return GameModule::Core; }
    GameModule PreviousModule() const override { return GameModule::None; }
    void ChangeGameModule(GameModule, bool) override {}
};

TEST_F(SigningOn, LinksAtTheFirstMapAndNeverAgainOnceThePlayerHasUnlinked) {
    LoadMap();
    LoadMap();
    EXPECT_TRUE(Social().IsAuthenticated());
    EXPECT_EQ(server.Count("SocialLogin"), 1);

    services.Signals().Fire(DisconnectFromSocialConfirmSignal{});
    Pass(0.5);
    LoadMap();
    EXPECT_FALSE(Social().IsAuthenticated());
    EXPECT_EQ(server.Count("SocialLogout"), 1);
    EXPECT_EQ(server.Count("SocialLogin"), 1);
}

TEST_F(SigningOn, ACancelledDialogIsNotShownAgain) {
    Platform().errorCode = static_cast<int>(SingleSignOnErrorCode::Cancelled);
    LoadMap();
    Platform().errorCode = 0;
    LoadMap();
    EXPECT_FALSE(Social().IsAuthenticated());
    Social().Authenticate();
    Pass(0.5);
    EXPECT_TRUE(PlayerPrefsService::GetBool("UserAuthenticatied"));
}

TEST_F(SigningOn, AConflictAwayFromTheMapIsTakenUpAgainAtTheNextOne) {
    LoadMap();
    Controller().saveCredentials(nullptr);
    Controller().UnAuthorize();
    LogIn();  // as a different player
    Social().Authenticate();
    Pass(0.5);
    EXPECT_TRUE(PlayerPrefsService::GetBool("UserShouldHaveSeenSwitchPopup"));
    LoadMap();
    EXPECT_EQ(server.Count("SocialLogin"), 3);
}

TEST_F(SigningOn, ADeviceWithoutThePlugInIsNeverSignedIn) {
    engine::NativeBridge::RemoveClass("com.vantaro.core.singlesignon.tessan.SingleSignOnTessanToNative");
    for (const char* line : {"plugin not found", "SetListener :", "IsAuthenticated :", "Authenticate :"})
        engine.Expect(line);
    ModularityService::Instance()->Get<SingleSignOnModule>()->Install();
    LoadMap();
    EXPECT_EQ(server.Count("SocialLogin"), 0);
}

}  // namespace
}  // namespace Diza
