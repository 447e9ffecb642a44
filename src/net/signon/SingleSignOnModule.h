#pragma once
#include "frame/modules/BaseModule.h"

namespace Diza {

class ISingleSignOnService;

/// Brings the platform's sign-in into the game.
class SingleSignOnModule final : public BaseModule {
public:
    SingleSignOnModule();

    void Install() override;
    void VerifyDependencies(const IModuleGetter& moduleList) override;
    /// Null before the installation.
    const Ptr<ISingleSignOnService>& SingleSignOnService() const { return _service; }

private:
    Ptr<ISingleSignOnService> _service;
};

}  // namespace Diza
