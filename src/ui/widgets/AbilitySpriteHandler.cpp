#include "ui/widgets/AbilitySpriteHandler.h"
#include "frame/naming/Assets.h"

namespace Diza {

void AbilitySpriteHandler::DisplayAbility(const std::string&, int abilityNumber) {
    AbilitySprite->Object().SetActive(true);
    AbilitySprite->SetSpriteName(NamingConventions::Assets::AbilityIcon(abilityNumber));
}

}  // namespace Diza
