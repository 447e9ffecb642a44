#include "battle/ui/portraits/BuffDisplay.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

constexpr std::pair<BuffTypes, Ref<engine::SceneObject> BuffDisplay::*> BuffIcons[] = {
    {BuffTypes::Village, &BuffDisplay::VillageIcon},
    {BuffTypes::Fire, &BuffDisplay::FireIcon},
    {BuffTypes::Forest, &BuffDisplay::ForestIcon},
    {BuffTypes::Tower, &BuffDisplay::TowerIcon},
    {BuffTypes::Crippled, &BuffDisplay::CrippledIcon},
    {BuffTypes::ProtectedFlanks, &BuffDisplay::ProtectedFlanksIcon},
    {BuffTypes::Lock, &BuffDisplay::LockIcon},
    {BuffTypes::MagicalAura, &BuffDisplay::MagicalAura},
    {BuffTypes::BloodFrenzy, &BuffDisplay::BloodFrenzy},
    {BuffTypes::Impale, &BuffDisplay::Impale},
    {BuffTypes::OrcGadgeteer, &BuffDisplay::OrcGadgeteer},
};

}  // namespace

void BuffDisplay::ShowBuff(BuffTypes buffType, bool doShow) {
    for (const auto& [type, icon] : BuffIcons)
        if (type == buffType) SetActiveOf(this->*icon, doShow);
    Reposition();
}

void BuffDisplay::HideAll() {
    for (const auto& [type, icon] : BuffIcons) SetActiveOf(this->*icon, false);
    Reposition();
}

void BuffDisplay::Reposition() {
    UpperBuffTable->Reposition();
    LowerBuffTable->Reposition();
}

}  // namespace Diza
