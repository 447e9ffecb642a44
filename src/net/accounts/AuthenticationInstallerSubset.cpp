#include "net/accounts/AuthenticationInstallerSubset.h"
#include "foundation/Foundation.h"
#include "net/accounts/NetworkController.h"
#include "net/accounts/SecurePlayerPrefs.h"
#include "net/accounts/UserAuthenticationService.h"

namespace Diza {

namespace {

/// Gives the foundation access to the enciphered entries.
class FoundationIdentities final : public Object, public IIdentityStore {
public:
    FoundationIdentities() { Foundation::Current().identities = this; }

    bool HasKey(std::string_view key) override { return SecurePlayerPrefs::HasKey(key); }
    void DeleteKey(std::string_view key) override { SecurePlayerPrefs::DeleteKey(key); }
};

}  // namespace

void AuthenticationInstallerSubset::BindServices() {
    Container().Bind<FoundationIdentities>().AtOnce();
    Container().Bind<NetworkController>().Single();
    Container().Bind<IUserAuthenticationService>().To<UserAuthenticationService>().Single();
}

}  // namespace Diza
