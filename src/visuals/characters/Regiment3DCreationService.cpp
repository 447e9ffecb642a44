/*
 * Turns definitions and regiments into a model id and a weapon name, and builds the model from
 * these in CreateModelWithWeapon. The steps run as a chain of callbacks, because each load may end
 * later: template, copy, animation controller, weapons, then the caller's callback. One container
 * passes through the chain and collects the objects. A failed load is reported and handed on as
 * null, so that the chain still reaches its end. AttachWeaponToUnit works on a container that is
 * already built and repeats only the weapon step.
 */
#include "visuals/characters/Regiment3DCreationService.h"
#include "assets/settings/CharacterSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "base/Guard.h"
#include "base/text.h"
#include "foundation/StringUtils.h"
#include "foundation/logging/DebugLog.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/naming/Assets.h"
#include "model/items/IEquipmentService.h"
#include "model/regiments/IRegiment3DPresenter.h"
#include "rules/definitions/IBattleDefinition.h"
#include "rules/definitions/IUnitViewDefinition.h"
#include "visuals/LoadOrNone.h"
#include "visuals/characters/CharacterAnimator.h"
#include "visuals/characters/CharacterFigure.h"
#include "visuals/characters/ICharacterComponent.h"
#include "visuals/characters/WeaponModelConfiguration.h"
#include "visuals/characters/characterScripts.h"

namespace Diza {
namespace {

using Kind3D = CoreGame::UnitType;

constexpr const char* CreationTag = "[Regiment3dFactory]";

// Uses the same four parts as CreateModelWithLevels: species, class, head and armor. A unit
// therefore has the same kind of id in battle and in the barracks.
std::string ModelIdOf(const BattleLogic::IUnitViewDefinition& def) {
    return StringUtils::CalculateSpeciesClassHash(static_cast<int>(def.Specie), static_cast<int>(def.Type), def.HeadId,
                                                  def.ArmorId);
}

/// Adds an inactive copy below a new holder.
void PlaceCopy(CharacterModelContainer& container, const engine::SceneObject& source, Kind3D type) {
    engine::SceneObject& holder = engine::SceneObject::Make({});
    holder.SetActive(false);  // keeps the copy disabled until its owner activates it
    engine::SceneObject& model = *engine::Instantiate(&source, &holder);
    // Must come before the holder is activated again, or the copy would become active together
    // with it.
    model.SetActive(false);
    model.Transform().SetLocalPosition({});
    holder.SetName(model.Name());
    holder.SetActive(true);
    // A template that has its own reset component keeps its own list of flags.
    if (!model.Get<AnimatorParameterReset>())
        model.AddComponent<AnimatorParameterReset>().SetTriggerList(Regiment3DCreationService::GetTriggerList(type));
    // Reads the container's UnitId, which therefore has to be filled in before this function is
    // called.
    if (auto* figure = model.Get<CharacterFigure>()) figure->Dress(container.UnitId);
    container.Holder = holder;
    container.Model = model;
}

void JoinAnimator(CharacterModelContainer& container, Kind3D type) {
    // Fetched only now, because ApplyAnimatorController may have just added the animator.
    container.UnitAnimator = container.Model->Get<engine::Animator>();
    container.Animator->AddAnimator(container.UnitAnimator);
    // Special idles are left out in battle, even if the template is configured for them.
    if (const auto* idles = container.Model->Get<BarracksUnitAnimationConfig>(); idles && type != Kind3D::Battle)
        container.Model->AddComponent<BarracksUnitAnimation>().Init(container.Animator, idles->SpecialIdleAmount,
                                                                    idles->SpecialIdleChance);
}

/// Applies the controller, then sets up the model's components.
void InitAnimation(const Ptr<CharacterModelContainer>& container, Kind3D type, std::function<void()> onLoaded) {
    // A model without a CharacterAnimator skips the controller and isn't joined to the
    // synchronized animator, but its components are still initialized.
    auto* controllers = container->Model->Get<CharacterAnimator>();
    const auto finish = [container, type, isAnimated = controllers != nullptr, onLoaded = std::move(onLoaded)] {
        // The owner may have destroyed the model while the controller was loading. The chain goes
        // on even then, since the caller is owed its callback.
        if (container->Model) {
            if (isAnimated) JoinAnimator(*container, type);
            // Runs after the animator is in place but before any weapon is attached, so a
            // component can't rely on the container's Weapon here.
            for (ICharacterComponent* component : container->Model->GetAll<ICharacterComponent>())
                component->Initialize();
        }
        onLoaded();
    };
    controllers ? controllers->ApplyAnimatorController(type, finish) : finish();
}

/// Leaves a weapon out if the model has no pivot for it.
void AttachWeapon(CharacterModelContainer& container, const Ref<engine::SceneObject>& source, const std::string& name) {
    // The configuration is read from the template, so no copy is made before a pivot has been
    // found. A template without a configuration counts as no weapon.
    const auto* wanted = source ? source->Get<WeaponModelConfiguration>() : nullptr;
    if (!wanted) {
        container.Weapon = nullptr;
        return;
    }
    if (!container.Model) return DebugLog::Warning("AttachWeaponToUnit: container.Model is null!");
    const auto* pivots = container.Model->Get<CharacterWeaponPivots>();
    engine::SceneObject* pivot = pivots ? pivots->GetAttachmentpoint(*wanted) : nullptr;
    if (!pivot) return;

    // Overwrites the entry of an earlier weapon. With two weapons, the container keeps the one
    // that is attached last.
    container.Weapon = engine::Instantiate(source.Get(), pivot);
    container.WeaponAnimator = container.Weapon->Get<engine::Animator>();
    // An animator without a controller has nothing to play, so it isn't synchronized with the
    // unit's.
    if (container.WeaponAnimator && container.WeaponAnimator->Controller())
        container.Animator->AddAnimator(container.WeaponAnimator);
    // Wield goes through the children of the weapon's parent, so the weapon must already hang from
    // its pivot.
    if (auto* figure = container.Model->Get<CharacterFigure>()) figure->Wield(*container.Weapon, name);
}

}  // namespace

// Looks for a part of the id and so ignores the armor: "S01_C02_H07_A01" and "S01_C02_H07_A03"
// both match.
bool Regiment3DCreationService::CharacterWithTwoWeapons(std::string_view unitId) {
    return Contains(unitId, "S01_C02_H07");
}

std::vector<std::string> Regiment3DCreationService::GetTriggerList(CoreGame::UnitType type) {
    if (type == Kind3D::Battle)
        return {"Idle", "Interact", "Walk", "Hit", "Die", "SpecialIdle", "InterruptHit", "Critical"};
    // Models for the environment get an empty list, so there are no flags to reset.
    if (type != Kind3D::Barracks) return {};
    return {"Idle",           "Barracks_Sick",       "Barracks_ArmourEquip", "Barracks_WeapEquip",
            "Barracks_Cheer", "Barracks_BannerEquip"};
}

void Regiment3DCreationService::CreateEnvironmentModel(const BattleLogic::IEnvironmentViewDefinition& def,
                                                       ModelLoaded onModelLoaded) {
    // Objects placed by a map have no art id. They use the name of their type.
    CreateModelWithWeapon(def.ArtId.empty() ? std::string(NameOf(def.Type)) : def.ArtId, Kind3D::Environment, {},
                          std::move(onModelLoaded));
}

void Regiment3DCreationService::CreateBattleModel(const BattleLogic::IUnitViewDefinition& def,
                                                  ModelLoaded onModelLoaded) {
    // Other species get an empty weapon name, which means that no weapon is loaded.
    const bool isArmed = def.Specie == BattleLogic::SpecieTypes::Human;
    // Every side other than "npc", even an empty one, counts as friendly.
    const auto side = def.UnitSide == "npc" ? engine::FigureSide::Enemy : engine::FigureSide::Friendly;
    CreateModelWithWeapon(ModelIdOf(def), Kind3D::Battle, isArmed ? NamingConventions::Assets::WeaponName(def) : "",
                          [side, onModelLoaded = std::move(onModelLoaded)](const Container& container) {
                              // The figure was already dressed in PlaceCopy, so the side can be
                              // changed here. The Model is null if the template couldn't be
                              // loaded.
                              if (auto* figure = container->Model ? container->Model->Get<CharacterFigure>() : nullptr)
                                  figure->SetSide(side);
                              onModelLoaded(container);
                          });
}

// Asks for the same id as CreateBattleModel, so the battle needs the very template that is loaded
// here. The weapon isn't loaded ahead.
void Regiment3DCreationService::PreloadModel(const BattleLogic::IUnitViewDefinition& def, ModelLoaded onModelLoaded) {
    CreateModelWithWeapon(ModelIdOf(def), Kind3D::Preload, {}, std::move(onModelLoaded));
}

void Regiment3DCreationService::CreateCommanderModel(const IRegiment3DPresenter& regiment, ModelLoaded onModelLoaded) {
    CreateModelWithLevels(regiment, _equipment->GetCurrentEquipment(regiment.ID(), Slot::Armor)->level,
                          _equipment->GetCurrentEquipment(regiment.ID(), Slot::Weapon)->level,
                          std::move(onModelLoaded));
}

// The levels needn't be those the regiment has now. The armor level changes the id of the model,
// and the weapon level changes the name of the weapon.
void Regiment3DCreationService::CreateModelWithLevels(const IRegiment3DPresenter& regiment, int armorLevel,
                                                      int weaponLevel, ModelLoaded onModelLoaded) {
    const std::string id = regiment.ID();
    const std::string weaponName =
        NamingConventions::Assets::WeaponName(_equipment->GetArtCategoryId(id, Slot::Weapon, weaponLevel),
                                              _equipment->GetArtPackageId(id, Slot::Weapon, weaponLevel));
    const std::string unitId = StringUtils::CalculateSpeciesClassHash(
        static_cast<int>(regiment.Species()), static_cast<int>(regiment.UnitType()), regiment.ArtHeadID(),
        _equipment->GetArtPackageId(id, Slot::Armor, armorLevel));
    CreateModelWithWeapon(
        unitId, Kind3D::Barracks, weaponName,
        [damage = regiment.AttackType(), onModelLoaded = std::move(onModelLoaded)](const Container& container) {
            // The configuration is there, because AttachWeapon accepts only templates that have
            // one.
            if (container->Weapon) container->Weapon->Get<WeaponModelConfiguration>()->SetDamageType(damage);
            onModelLoaded(container);
        });
}

void Regiment3DCreationService::CreateModelWithWeapon(const std::string& unitId, CoreGame::UnitType type,
                                                      const std::string& weaponName, ModelLoaded onModelLoaded) {
    LoadTemplate(GetAssetReferenceByType(unitId, type), [=, this](Ref<engine::SceneObject> source) {
        // Preloading ends here, whether or not the load succeeded. No copy is made.
        if (type == Kind3D::Preload) return onModelLoaded(nullptr);
        const Container container = Make<CharacterModelContainer>();
        container->UnitId = unitId;
        if (!source) return onModelLoaded(container);
        PlaceCopy(*container, *source, type);
        const Step deliver = [=] { onModelLoaded(container); };
        InitAnimation(container, type, Guard(this, [=, this] {
                          // For "S01_C02_H07_A03" and "axe_03" this loads "axe_03_l" and then
                          // "axe_03_r", so the right weapon ends up in the container. The name is
                          // tested for being empty first, or "no weapon" would turn into a search
                          // for "_l".
                          if (weaponName.empty() || !CharacterWithTwoWeapons(unitId))
                              return Arm(container, weaponName, deliver);
                          Arm(container, weaponName + "_l", [=, this] { Arm(container, weaponName + "_r", deliver); });
                      }));
    });
}

void Regiment3DCreationService::AttachWeaponToUnit(const Ptr<CharacterModelContainer>& unitConfig, CoreGame::UnitType,
                                                   const std::string& weaponName) {
    // A model without pivots keeps its current state, and its callers get no notice.
    if (!unitConfig->Model || !unitConfig->Model->Get<CharacterWeaponPivots>()) return;
    CreateWeapon(weaponName, [=](Ref<engine::SceneObject> weapon) {
        // The old weapon stays until the new one has arrived. Its animator leaves the synchronized
        // set before the weapon is destroyed. An empty name just removes the weapon, as
        // AttachWeapon then gets null and clears the entry.
        unitConfig->Animator->RemoveAnimator(unitConfig->WeaponAnimator);
        if (unitConfig->Weapon) unitConfig->Weapon->Destroy();
        AttachWeapon(*unitConfig, weapon, weaponName);
    });
}

void Regiment3DCreationService::Arm(const Container& container, const std::string& weaponName, Step onArmed) {
    CreateWeapon(weaponName, [=](Ref<engine::SceneObject> weapon) {
        AttachWeapon(*container, weapon, weaponName);
        // Also called if no weapon was attached, so a missing weapon doesn't hold back the model.
        onArmed();
    });
}

AssetReference Regiment3DCreationService::GetAssetReferenceByType(const std::string& unitId,
                                                                  CoreGame::UnitType type) const {
    const CharacterSettings& characters = *_settings.CharacterSettings;
    return type == Kind3D::Environment ? characters.GetPrefabGuidForEnvironmentPropID(unitId)
                                       : characters.GetPrefabGuidForCharacterID(unitId);
}

void Regiment3DCreationService::CreateWeapon(const std::string& weaponName,
                                             std::function<void(Ref<engine::SceneObject>)> onCreated) {
    if (weaponName.empty()) return onCreated(nullptr);
    AssetReference reference;
    // An unknown name ends in an exception. It is caught here, so that it costs the model its
    // weapon but not the callback.
    try {
        reference = _settings.CharacterSettings->GetWeaponPrefabGuidForWeaponName(weaponName);
    } catch (const GameError& error) {
        _crashlytics.RecordException(CreationTag, error.what(), &error);
        return onCreated(nullptr);
    }
    LoadTemplate(reference, std::move(onCreated));
}

void Regiment3DCreationService::LoadTemplate(const AssetReference& reference,
                                             std::function<void(Ref<engine::SceneObject>)> onLoaded) {
    // The GUID is copied for the report, since the reference may be a local variable of
    // CreateWeapon that is gone when the load ends.
    const auto arrive = [this, guid = reference.GUID, onLoaded = std::move(onLoaded)](Ref<engine::SceneObject> source) {
        if (!source) _crashlytics.RecordException(CreationTag, "Could not load asset with id " + guid + ' ');
        onLoaded(source);
    };
    LoadOrNone<engine::SceneObject>(_resources, reference, Guard(this, arrive));
}

}  // namespace Diza
