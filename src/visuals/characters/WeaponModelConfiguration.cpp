/*
 * Switches a weapon's magical look on or off: an effect object, and one extra material at the end
 * of each renderer's list.
 */
#include "visuals/characters/WeaponModelConfiguration.h"
#include "base/text.h"
#include "visuals/motion.h"

namespace Diza {

void WeaponModelConfiguration::SetDamageType(BattleLogic::DamageType damageType) {
    _isMagical = damageType == BattleLogic::DamageType::Magical;
    InitializeShader();
}

void WeaponModelConfiguration::InitializeShader() {
    SetActiveIfSet(_magicalVFX, _isMagical);
    if (!_magicalMaterial) return;
    for (const Ref<engine::Renderer>& renderer : _renderers) {
        std::vector<Ref<engine::Material>> materials = renderer->SharedMaterials();
        // The name only has to contain that of the magical material, so a copy with a longer name
        // is recognized too.
        const bool glows =
            !materials.empty() && materials.back() && Contains(materials.back()->Name(), _magicalMaterial->Name());
        // Makes repeated calls harmless: the material is never added twice, and a renderer's own
        // material isn't removed.
        if (glows == _isMagical) continue;
        if (_isMagical)
            materials.push_back(_magicalMaterial);
        else
            materials.pop_back();
        renderer->SetSharedMaterials(std::move(materials));
    }
}

}  // namespace Diza
