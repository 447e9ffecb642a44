#include "main/Boot.h"
#include "base/Random.h"
#include "base/numbers.h"
#include "engine/ui/UILabel.h"

namespace Diza {

void BootInstaller::InstallBindings(engine::Container& container) {
    container.Bind<BootSettings>().FromResource("Boot/BootSettings").Single();
}

void BootScreen::OnCreated() {
    title->SetText(_settings->Title());
    if (const auto& sayings = _settings->Sayings(); !sayings.empty())
        saying->SetText(At(sayings, Random::Range(0, static_cast<int>(sayings.size()))));
}

}  // namespace Diza
