#include "main/Boot.h"
#include "base/Random.h"
#include "base/numbers.h"
#include "engine/ui/UILabel.h"

namespace Diza {

void BootScreen::OnCreated() {
    title->SetText(settings->Title());
    if (const auto& sayings = settings->Sayings(); !sayings.empty())
        saying->SetText(At(sayings, Random::Range(0, static_cast<int>(sayings.size()))));
}

}  // namespace Diza
