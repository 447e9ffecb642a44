#include "features/alliance/screens/WelcomeToAllianceScreen.h"
#include "features/alliance/crests/CrestStorage.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/utils/plainLine.h"

namespace Diza {

void WelcomeToAllianceScreen::Initialize(const WelcomeToAllianceScreenViewData& viewData) {
    allianceName->SetText(PlainName(viewData.AllianceName));
    allianceTag->SetText(PlainLine(viewData.AllianceTag, 4));
    greetingsLabel->SetText(
        Localized(viewData.IsNewlyCreatedAlliance ? "alliance_welcome_created" : "alliance_welcome_join"));
    ShowCrest(*allianceCrestTransform, viewData.CrestPrefab);
}

}  // namespace Diza
