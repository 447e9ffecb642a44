#pragma once
#include "engine/animation/Animation.h"
#include "engine/animation/Animator.h"
#include "engine/input/Collider.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UISprite.h"
#include "features/worldmap/nameplates/NamePlateIndicatorWidget.h"
#include "meta/presenters/observers.h"
#include "ui/widgets/time/TimerWidget.h"

namespace Diza {

class IBoosterService;
class IBossPresenter;
class IExpeditionDataPresenter;
class IFactionService;
class IPVSEPresenter;
class IViewPresenter;
struct PointOfInterest;

/// A nameplate with a title under the site's picture.
class NeutralNamePlateIndicatorWidget : public NamePlateIndicatorWidget {
public:
    void Initialize(const std::string& poiId);
    bool HasMiniVersion() const override { return false; }

    Ref<engine::UISprite> Decoration;

    FIELDS_OF(NamePlateIndicatorWidget, Decoration)
};

constexpr const char* ShipType = "gatcha";

/// Whether a ship in the harbour costs nothing now.
bool IsShipFree(IViewPresenter& viewPresenter);

/// The nameplate of the harbour, whose chest jumps while a free ship waits.
class HarbourNamePlateIndicatorWidget final : public NeutralNamePlateIndicatorWidget {
public:
    struct Details {
        Ref<engine::SceneObject> FreeCargo;  // holds the chest, and in full size says what waits in it
        Ref<engine::Animation> ChestDecoration;

        FIELDS(FreeCargo, ChestDecoration)
    };

    void FollowShips(IViewPresenter& viewPresenter);
    void ShowNameplate(bool useMiniVersion) override;
    bool HasMiniVersion() const override { return true; }

    Details Full;
    Details Mini;

    FIELDS_OF(NeutralNamePlateIndicatorWidget, Full, Mini)

private:
    void MoveChests(bool isShipFree);

    bool _isShipFree = false;
};

/// The nameplate of a boss: a portrait, with the title before the first victory and with a bar while the boss recovers.
class BossNamePlateIndicatorWidget final : public NamePlateIndicatorWidget {
public:
    struct Details {
        Ref<engine::SceneObject> DecorationContainer;
        Ref<engine::UISprite> Portrait;
        Ref<engine::UISprite> PortraitGrey;
        Ref<engine::UIProgressBar> ProgressBar;
        Ref<engine::SceneObject> InProgressContainer;
        Vec3 initialDecorationPosition;

        FIELDS(DecorationContainer, Portrait, PortraitGrey, ProgressBar, InProgressContainer)
    };

    void Initialize(const std::string& poiId, const IBossPresenter& boss);
    /// Sets the bar of the size that is shown.
    void SetProgress(float value) { (IsMiniVersion ? Mini : Full).ProgressBar->SetValue(value); }
    /// Shrinks the collider to the size of the portrait.
    void ChangeColliderSize() { ButtonCollider->SetSize({140, 100, 0}); }

    void OnCreated() override;

    Ref<engine::BoxCollider> ButtonCollider;
    Ref<engine::SceneObject> NameplateButton;
    Ref<engine::SceneObject> MiniNameplate;
    Details Full;
    Details Mini;

    FIELDS_OF(NamePlateIndicatorWidget, ButtonCollider, NameplateButton, MiniNameplate, Full, Mini)
};

/// The nameplate of the brigand island, with the time until the island's state changes.
class BrigandNamePlateIndicatorWidget final : public NamePlateIndicatorWidget {
public:
    void Initialize(const Ptr<IPVSEPresenter>& pvse, bool showTime);

    Ref<TimerWidget> Timer;
    Ref<engine::UILabel> TimeRemainingLabel;
    Ref<engine::SceneObject> ShiningSkull;
    Ref<engine::SceneObject> ShiningSkullMini;

    FIELDS_OF(NamePlateIndicatorWidget, Timer, TimeRemainingLabel, ShiningSkull, ShiningSkullMini)
};

/// The nameplate of a live event's stronghold.
class BrigandsStrongholdNamePlateIndicatorWidget final : public NamePlateIndicatorWidget {
public:
    void SetupEventNamePlate(bool accessible) { EventEffectsRoot->SetActive(accessible); }

    Ref<engine::SceneObject> EventEffectsRoot;

    FIELDS_OF(NamePlateIndicatorWidget, EventEffectsRoot)
};

class EastGateNamePlateIndicatorWidget final : public NamePlateIndicatorWidget {
public:
    void ShowRewardAnimation(const std::string& trigger);
    void ShowNameplate(bool useMiniVersion) override;
    void OnDisabled() override { _triggered = nullptr; }

    Ref<engine::Animator> FullAnimator;
    Ref<engine::Animator> MiniAnimator;

    FIELDS_OF(NamePlateIndicatorWidget, FullAnimator, MiniAnimator)

private:
    std::string _trigger;
    Ref<engine::Animator> _triggered;  // the animator that has got the trigger since it appeared
};

class ExpeditionNamePlateIndicatorWidget final : public NamePlateIndicatorWidget {
public:
    enum class State { Idle, Active, Claimable };

    void Initialize(const Ptr<IExpeditionDataPresenter>& exp, bool showTime);
    bool HasMiniVersion() const override { return false; }

    Ref<TimerWidget> Timer;
    Ref<engine::SceneObject> PortalActive;
    Ref<engine::SceneObject> PortalIdle;

    FIELDS_OF(NamePlateIndicatorWidget, Timer, PortalActive, PortalIdle)
};

/// The nameplate of the tavern, with the badge of the faction that is its guest.
class FactionNamePlateIndicatorWidget final : public NamePlateIndicatorWidget {
public:
    struct Details {
        Ref<engine::UISprite> Badge;
        Ref<engine::UISprite> Icon;

        FIELDS(Badge, Icon)
    };

    /// Without faction data the badge is white and empty.
    void Initialize(const IFactionService& factionService);

    Details Full;
    Details Mini;

    FIELDS_OF(NamePlateIndicatorWidget, Full, Mini)
};

/// The nameplate of a stronghold. It contains a look for each stronghold, and shows that of its shire.
class StrongholdNamePlateIndicatorWidget final : public NamePlateIndicatorWidget {
public:
    struct StrongholdWidgetContainer {
        std::string ShireId;
        Ref<engine::SceneObject> Widget;
        Ref<engine::SceneObject> WidgetMini;
        Ref<engine::UILabel> Label;
        Ref<engine::UILabel> LabelMini;

        FIELDS(ShireId, Widget, WidgetMini, Label, LabelMini)
    };

    void Initialize(const PointOfInterest& poi);

    std::vector<StrongholdWidgetContainer> Containers;
    Ref<engine::SceneObject> BoosterIndicator;

    FIELDS_OF(NamePlateIndicatorWidget, Containers, BoosterIndicator)

private:
    engine::Service<IBoosterService> _boosters{this};
};

}  // namespace Diza
