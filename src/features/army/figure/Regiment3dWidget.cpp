#include "features/army/figure/Regiment3dWidget.h"
#include "assets/references/AssetReference.h"
#include "assets/templates/UiUtils.h"
#include "base/Random.h"
#include "engine/drawing/Layers.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/Texture.h"
#include "foundation/logging/faults.h"
#include "model/regiments/IRegiment3DPresenter.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/StatefulRegiment.h"
#include "ui/cards/RegimentIllustration.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/utils/UIElementsHelper.h"
#include "ui/utils/optionalParts.h"
#include "ui/views/ScreenViewManager.h"
#include "visuals/animator/IAnimator.h"
#include "visuals/animator/SynchronizedAnimator.h"
#include "visuals/characters/CharacterModelContainer.h"
#include "visuals/characters/WeaponModelConfiguration.h"
#include "visuals/lines/lightning.h"

namespace Diza {

void Regiment3dWidget::LoadRegiment(const Ptr<IRegimentPresenter>& regiment, IRegiment3dHolder& holder,
                                    Callback onLoad) {
    if (!regiment) return;
    _holder = holder;
    const auto onModel = BeginLoading(regiment->StarLevel(), true, std::move(onLoad));
    if (regiment->State() != RegimentState::Locked)
        _models->CreateCommanderModel(*_regiments->GetPlayerRegiment(regiment->Id()), onModel);
    LoadBackgroundImage(*regiment);
}

void Regiment3dWidget::LoadRegimentWithLevel(const IRegiment3DPresenter& regiment, int armorLevel, int weaponLevel,
                                             IRegiment3dHolder& holder) {
    _holder = holder;
    _models->CreateModelWithLevels(regiment, armorLevel, weaponLevel, BeginLoading(regiment.StarLevel(), false, {}));
}

IRegiment3DCreationService::ModelLoaded Regiment3dWidget::BeginLoading(int starLevel, bool repos, Callback onLoad) {
    _isLoadingRegiment = true;
    Hide3d();
    return [widget = Ref(this), loadingId = ++_lastLoadingId, starLevel, repos,
            onLoad](const Ptr<CharacterModelContainer>& container) {
        const bool isWanted = widget && widget->_lastLoadingId == loadingId && container->Model;
        if (isWanted) widget->DisplayRegiment(*container, starLevel, repos);
        UiUtils::Destroy(container->Holder.Get());  // with the model, unless DisplayRegiment has moved it
        if (isWanted) CallIfSet(onLoad);
    };
}

void Regiment3dWidget::DisplayRegiment(const CharacterModelContainer& container, int starLevel, bool repos) {
    _regimentModel = container.Model;
    _regimentModel->SetName(container.UnitId);  // All regiments are copies of one template.
    _animator = container.Animator;
    if (!_regimentModel->Get<WeaponAnimationEventReciever>())
        _regimentModel->AddComponent<WeaponAnimationEventReciever>();
    if (_activeBackground) _activeBackground->ClearRegiment();
    _activeBackground = Backgrounds.at(0);

    RepositionModel(repos);
    ShowBaseplateOfLevel(starLevel);
    if (auto* lightning = _regimentModel->GetInChildren<LightningUVAnimation>(engine::Search::All))
        lightning->Object().SetActive(false);
    _isLoadingRegiment = false;
}

void Regiment3dWidget::RepositionModel(bool repos) {
    if (!_holder || !_regimentModel) return;
    _activeBackground->PositionModels(*_regimentModel,
                                      repos ? CalculateRegiment3dModelWorldPosition(*_holder) : Vec3());
    ConfigureParticles();
    ApplyScaleRule();
}

Vec3 Regiment3dWidget::CalculateRegiment3dModelWorldPosition(const IRegiment3dHolder& holder) const {
    const Ref<engine::Camera> uiCamera = _views->WorldMapUICamera;
    const Ray ray = Camera->ScreenRay(uiCamera->WorldToScreen(holder.Regiment3dLocator().Position()));
    return ray.origin + ray.direction * holder.CameraDistanceToModel() + RegimentOffset;
}

bool Regiment3dWidget::IsModelOf(const std::string& characterId) const {
    return _regimentModel->Name().find(characterId) != std::string::npos;
}

void Regiment3dWidget::ConfigureParticles() {
    if (_particleInstance) return;
    for (const ParticlesConfiguration& config : PartilcesConfigs) {
        if (!config.ParticlePrefab || !IsModelOf(config.CharacterId)) continue;
        _particleInstance =
            engine::Instantiate(config.ParticlePrefab.Get(), _regimentModel->Transform().Position(), Quat());
        _particleInstance->SetLayer(engine::Layers::Models, true);
        engine::SceneObject* pivot = _regimentModel->Child(config.ParentToPivot);
        _particleInstance->SetParent(pivot ? pivot : &Backgrounds.at(0)->Object());
        if (pivot) TransformExtension::ResetLocal(_particleInstance->Transform());
    }
}

void Regiment3dWidget::ApplyScaleRule() {
    const auto rule =
        std::ranges::find_if(ScaleConfigs, [this](const auto& config) { return IsModelOf(config.CharacterId); });
    if (rule == ScaleConfigs.end()) return;
    _regimentModel->Transform().SetLocalScale(Vec3::One * rule->Scale);
    _regimentModel->Transform().SetLocalEulerAngles({0, rule->Rotation, 0});
}

void Regiment3dWidget::LoadBackgroundImage(const IRegimentPresenter& regiment) {
    if (!RegimentBackground) return;
    const AssetReference path = regiment.RegimentAtlasPath();
    RegimentIllustration::Load(*RegimentBackground, path, [this, path](Ref<engine::Texture> texture) {
        if (!texture)
            RecordFault("[Regiment3dFactory]", Format("Could not load asset with id {0} ", {path.ToString()}));
        RegimentIllustration::ShowTexture(*RegimentBackground, texture);
    });
}

void Regiment3dWidget::UpdateRegimentBasePlate(const IRegimentPresenter& regiment) {
    ShowBaseplateOfLevel(regiment.StarLevel());
}

void Regiment3dWidget::ShowBaseplateOfLevel(int level) {
    _currentBaseplateLevel = level;
    SetBaseplatesActive(true);
}

void Regiment3dWidget::SetBaseplatesActive(bool isActive) {
    for (int level = 0; level < std::ssize(Baseplates); ++level)
        SetActiveOf(Baseplates[level], isActive && level == _currentBaseplateLevel);
}

void Regiment3dWidget::AnimateTrigger(BarrackAnimations animation) {
    if (_animator) _animator->SetTrigger(NameOf(animation));
}

void Regiment3dWidget::RandomVariation(int amount) {
    if (_animator) SetIdleVariation(Random::Range(0, amount));
}

void Regiment3dWidget::SetIdleVariation(int value) {
    if (_animator) _animator->SetInt("IdleVariation", value);
}

void Regiment3dWidget::AnimateSetState(std::string_view stateName) {
    if (_animator) _animator->Play(stateName);
}

void Regiment3dWidget::SetRenderingEnable(bool enable) {
    SetBaseplatesActive(enable);
    if (_regimentModel)
        for (engine::Renderer* renderer : _regimentModel->GetAllInChildren<engine::Renderer>())
            renderer->SetEnabled(enable);
    Camera->SetEnabled(enable);
}

void Regiment3dWidget::SetEquipmentChangeVfxEnable(bool enable) { SetActiveOf(_equipmentChangeVfx, enable); }

void Regiment3dWidget::Hide3d() {
    Delete3dModel();
    SetBaseplatesActive(false);
}

void Regiment3dWidget::Delete3dModel() {
    UiUtils::Destroy(_particleInstance.Get());
    UiUtils::Destroy(_regimentModel.Get());
    _animator = nullptr;
}

void Regiment3dWidget::OnDrag(const Vec2& delta) {
    if (!_isLoadingRegiment) _activeBackground->WidgetRoot->RotateWidget({0, -delta.x, 0});
}

}  // namespace Diza
