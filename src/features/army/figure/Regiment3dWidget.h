#pragma once
#include "engine/drawing/Camera.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UISprite.h"
#include "features/army/figure/BarrackAnimations.h"
#include "features/army/figure/IRegiment3dHolder.h"
#include "features/army/figure/Regiment3dBackgroundWidget.h"
#include "frame/Callback.h"
#include "ui/widgets/DizaUIWidget.h"
#include "visuals/characters/IRegiment3DCreationService.h"

namespace Diza {

class IAnimator;
class IRegiment3DCreationService;
class IRegiment3DPresenter;
class IRegimentPresenter;
class IRegimentsModel;
class ScreenViewManager;
struct CharacterModelContainer;

/// An effect for the models whose names contain `CharacterId`.
struct ParticlesConfiguration {
    std::string CharacterId;
    Ref<engine::SceneObject> ParticlePrefab;
    std::string ParentToPivot;  // the name of a child of the model
    FIELDS(CharacterId, ParticlePrefab, ParentToPivot)
};

/// The size and rotation of the models whose names contain `CharacterId`.
struct ScaleConfiguration {
    std::string CharacterId;
    float Scale = 1;
    float Rotation = 0;  // in degrees about the vertical axis
    FIELDS(CharacterId, Scale, Rotation)
};

/// Shows one regiment as a model on the base plate of its stars, in front of its picture. Its camera draws behind the
/// UI. Of several requests, only the last is shown.
class Regiment3dWidget final : public DizaUIWidget {
public:
    Ref<engine::Camera> Camera;
    std::vector<Ref<Regiment3dBackgroundWidget>> Backgrounds;  // the first one carries the model
    std::vector<Ref<engine::SceneObject>> Baseplates;          // by star level
    Ref<engine::UISprite> RegimentBackground;
    std::vector<ParticlesConfiguration> PartilcesConfigs;
    std::vector<ScaleConfiguration> ScaleConfigs;
    Vec3 RegimentOffset;

    /// `onLoad` is called when the model is shown. For a locked regiment only the picture is shown.
    void LoadRegiment(const Ptr<IRegimentPresenter>& regiment, IRegiment3dHolder& holder, Callback onLoad);
    /// Shows the model at the origin, and keeps the current picture.
    void LoadRegimentWithLevel(const IRegiment3DPresenter& regiment, int armorLevel, int weaponLevel,
                               IRegiment3dHolder& holder);
    /// Moves the model to the holder's place, or to the origin.
    void RepositionModel(bool repos);
    /// Returns null while the model loads.
    engine::SceneObject* Model() const { return _regimentModel.Get(); }

    void UpdateRegimentBasePlate(const IRegimentPresenter& regiment);
    void ShowBaseplateOfLevel(int level);
    void SetBaseplatesActive(bool isActive);

    // These methods do nothing when there is no model.
    void AnimateTrigger(BarrackAnimations animation);
    void RandomVariation(int amount);
    void SetIdleVariation(int value);
    void AnimateSetState(std::string_view stateName);

    void SetRenderingEnable(bool enable);
    void SetEquipmentChangeVfxEnable(bool enable);
    void Show() { Enable(); }
    void Hide3d();
    void Delete3dModel();

    /// `delta` is the movement of the finger since the last call.
    void OnDrag(const Vec2& delta);

    FIELDS_OF(DizaUIWidget, Camera, Backgrounds, Baseplates, RegimentBackground, _equipmentChangeVfx, PartilcesConfigs,
              ScaleConfigs, RegimentOffset)

private:
    /// Clears the stand for a new request, and returns the callback that receives its model.
    IRegiment3DCreationService::ModelLoaded BeginLoading(int starLevel, bool repos, Callback onLoad);
    void DisplayRegiment(const CharacterModelContainer& container, int starLevel, bool repos);
    Vec3 CalculateRegiment3dModelWorldPosition(const IRegiment3dHolder& holder) const;
    bool IsModelOf(const std::string& characterId) const;
    void ConfigureParticles();
    void ApplyScaleRule();
    void LoadBackgroundImage(const IRegimentPresenter& regiment);

    engine::Service<IRegiment3DCreationService> _models{this};
    engine::Service<IRegimentsModel> _regiments{this};
    engine::Service<ScreenViewManager> _views{this};
    Ref<engine::SceneObject> _equipmentChangeVfx;
    Ref<Regiment3dBackgroundWidget> _activeBackground;
    Ref<engine::SceneObject> _regimentModel, _particleInstance;
    Ptr<IAnimator> _animator;
    Ref<IRegiment3dHolder> _holder;
    bool _isLoadingRegiment = true;
    int _lastLoadingId = 0;
    int _currentBaseplateLevel = 0;
};

/// The area of a screen in which drags turn the model.
class Regiment3dDragArea final : public engine::Component {
public:
    Ref<Regiment3dWidget> Widget;

    void OnDrag(const Vec2& delta) {
        if (Widget) Widget->OnDrag(delta);
    }

    FIELDS()
    ACTIONS(OnDrag)
};

}  // namespace Diza
