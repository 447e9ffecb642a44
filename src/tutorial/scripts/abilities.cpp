#include "tutorial/scripts/vocabulary.h"

namespace Diza::TutorialScripts {

Chapter Abilities() {
    // clang-format off
    return {
        {"TutorialConfigAbilityTutorial_BottleOfBones", "AbilityTutorial_BottleOfBones",
         {InModule(GameModule::Battle), HasAPlacedUnitWithAbility("UnholyRift")},
         [](Script& s) {
             s.Dialogue("AbilityTutorial_BottleOfBones", {
                 {MAG_6, L, "tutorialconfigabilitytutorial_bottleofbones"},
             }).Saved();
         }},

        {"TutorialConfigAbilityTutorial_CavalryCharge", "AbilityTutorial_CavalryCharge",
         {InModule(GameModule::Battle), HasAPlacedUnitWithAbility("PushBack")},
         [](Script& s) {
             s.Dialogue("CavalryCharge_Tutorial", {{LCAV_1, L, "AbilityTutorial_CavalryCharge"}}).Saved();
         }},

        {"TutorialConfigAbilityTutorial_Goblinschreck", "AbilityTutorial_Goblinschreck",
         {InModule(GameModule::Battle), HasAPlacedUnitWithAbility("Goblinschreck")},
         [](Script& s) {
             s.Dialogue("AbilityTutorial_Goblinschreck", {
                 {HARC_1, L, "TutorialConfigAbilityTutorial_Goblinschreck"},
             }).Saved();
         }},

        {"TutorialConfigAbilityTutorial_IlluminatingCascade", "AbilityTutorial_IlluminatingCascade",
         {InModule(GameModule::Battle), HasAPlacedUnitWithAbility("IlluminatingCascade")},
         [](Script& s) {
             s.Dialogue("AbilityTutorial_IlluminatingCascade", {
                 {MAG_7, L, "AbilityTutorial_IlluminatingCascade"},
             }).Saved();
         }},

        {"TutorialConfigAbilityTutorial_LightningNova", "AbilityTutorial_LightningNova",
         {InModule(GameModule::Battle), HasAPlacedUnitWithAbility("LightningNova")},
         [](Script& s) {
             s.Dialogue("LightningNova_Tutorial", {{MAG_1, L, "AbilityTutorial_LightningNova"}}).Saved();
         }},

        {"TutorialConfigAbilityTutorial_PurifyingLight", "AbilityTutorial_PurifyingLight",
         {InModule(GameModule::Battle), HasAPlacedUnitWithAbility("PurifyingLight")},
         [](Script& s) {
             s.Dialogue("AbilityTutorial_PurifyingLight", {
                 {MARC_1, L, "tutorialconfigabilitytutorial_purifyinglight"},
             }).Saved();
         }},

        {"TutorialConfigAbilityTutorial_RainOfFire", "AbilityTutorial_RainOfFire",
         {InModule(GameModule::Battle), HasAPlacedUnitWithAbility("RainOfFire")},
         [](Script& s) {
             s.Dialogue("RainOfFire_Tutorial", {{ARC_1, L, "AbilityTutorial_RainOfFire"}}).Saved();
         }},

        {"TutorialConfigAbilityTutorial_Retribution", "AbilityTutorial_Retribution",
         {InModule(GameModule::Battle), HasAPlacedUnitWithAbility("Retribution")},
         [](Script& s) {
             s.Dialogue("Retribution_Tutorial", {{GUA_1, L, "AbilityTutorial_Retribution"}}).Saved();
         }},

        {"TutorialConfigAbilityTutorial_SeizePosition", "AbilityTutorial_SeizePosition",
         {InModule(GameModule::Battle), HasAPlacedUnitWithAbility("LanceDance")},
         [](Script& s) {
             s.CancelOn(Action::BattleFinished);  // whoever hasn't tried it yet does so in the next battle
             s.Dialogue("seizePosition_Tutorial", {{PIK_1, L, "AbilityTutorial_SeizePosition"}}).Saved();
             // The icon only exists while the pikes are selected and can act.
             s.Message("selectLanceDancers", "AbilityTutorial_Use")
                 .Until(Make<UnitWithAbilitySelectedCriteria>(s.Tutorials(), "LanceDance", 0));
             s.Arrow("explainAbilityUse", 270, "AbilityIcon_LanceDance")
                 .TargetMayBeMissing()
                 .Text("AbilityTutorial_Use")
                 .Until(Action::Any);
         }},
    };
    // clang-format on
}

}  // namespace Diza::TutorialScripts
