#include "features/worldmap/nameplates/sitePlates.h"

#include "engine/layout/LayoutBox.h"
#include "foundation/StringUtils.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "meta/contracts/IBoosterService.h"
#include "meta/contracts/IFactionService.h"
#include "model/map/PointOfInterest.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/expeditions/IExpeditionDataPresenter.h"
#include "ui/presenters/shop/IShopItemPresenter.h"
#include "ui/presenters/world/IBossPresenter.h"
#include "ui/presenters/world/IPVSEPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

std::string NameplateTitleOf(const std::string& poiId) {
    return StringUtils::GetLocalizedString(NamingConventions::Localization::PointOfInterestTitle(poiId));
}

}  // namespace

void NeutralNamePlateIndicatorWidget::Initialize(const std::string& poiId) {
    SetActiveOf(Decoration, true);
    SetSpriteOf(Decoration, NamingConventions::Assets::PointOfInterestDecorationSpriteName(poiId));
}

// The harbour

bool IsShipFree(IViewPresenter& viewPresenter) {
    return std::ranges::any_of(viewPresenter.GetUnlockedShopItemsOfType(ShipType),
                               [](const auto& ship) { return ship->Unlocked() && ship->IsFree(); });
}

void HarbourNamePlateIndicatorWidget::FollowShips(IViewPresenter& viewPresenter) {
    Follow(
        this, [&viewPresenter] { return IsShipFree(viewPresenter); }, &HarbourNamePlateIndicatorWidget::MoveChests);
}

void HarbourNamePlateIndicatorWidget::MoveChests(bool isShipFree) {
    _isShipFree = isShipFree;
    for (const Details* details : {&Mini, &Full}) {
        details->FreeCargo->SetActive(isShipFree);
        details->ChestDecoration->Play(isShipFree ? "Map_NamePlateChest_Jump" : "Map_NamePlateChest_Idle");
    }
}

void HarbourNamePlateIndicatorWidget::ShowNameplate(bool useMiniVersion) {
    const Ref<engine::SceneObject>& container = useMiniVersion ? MiniContainer : FullContainer;
    const bool appears = !container->IsActive();
    NamePlateIndicatorWidget::ShowNameplate(useMiniVersion);
    if (appears) MoveChests(_isShipFree);  // a hidden chest stops moving
}

// Bosses

void BossNamePlateIndicatorWidget::OnCreated() {
    NamePlateIndicatorWidget::OnCreated();
    for (Details* details : {&Mini, &Full})
        details->initialDecorationPosition = details->DecorationContainer->Transform().LocalPosition();
}

void BossNamePlateIndicatorWidget::Initialize(const std::string& poiId, const IBossPresenter& boss) {
    const bool isFirst = boss.IsFirstBoss();
    ButtonCollider->SetSize({375, 100, 0});
    SetText(NameplateTitleOf(poiId), isFirst);
    NameplateButton->SetActive(isFirst);
    MiniNameplate->SetActive(isFirst);
    for (const Details* details : {&Mini, &Full}) {
        SetSpriteOf(details->Portrait, NamingConventions::Assets::PointOfInterestDecorationSpriteName(poiId));
        SetSpriteOf(details->PortraitGrey, NamingConventions::Assets::PointOfInterestDecorationSpriteNameGrey(poiId));
        details->DecorationContainer->Transform().SetLocalPosition(isFirst ? details->initialDecorationPosition
                                                                           : Vec3::Zero);
        details->InProgressContainer->SetActive(boss.IsRecovering());
    }
}

// Other sites

void BrigandNamePlateIndicatorWidget::Initialize(const Ptr<IPVSEPresenter>& pvse, bool showTime) {
    SetActiveOf(Timer, showTime);
    if (showTime) {
        Timer->StartTimer([pvse] { return pvse->StateTimer(); }, false);
        SetTextOf(TimeRemainingLabel,
                  StringUtils::GetLocalizedString(
                      NamingConventions::Localization::BrigandIslandTimerName(pvse->AccessState())));
    }
    ShiningSkull->SetActive(pvse->IsVisualActive());
    ShiningSkullMini->SetActive(pvse->IsVisualActive());
}

void EastGateNamePlateIndicatorWidget::ShowRewardAnimation(const std::string& trigger) {
    _trigger = trigger;
    _triggered = nullptr;
}

/// A hidden animator forgets its state, so each animator gets the trigger again when it appears.
void EastGateNamePlateIndicatorWidget::ShowNameplate(bool useMiniVersion) {
    const Ref<engine::Animator>& animator = useMiniVersion ? MiniAnimator : FullAnimator;
    if (!animator->IsActiveAndEnabled()) _triggered = nullptr;
    NamePlateIndicatorWidget::ShowNameplate(useMiniVersion);
    if (std::exchange(_triggered, animator) != animator) animator->SetTrigger(_trigger);
}

void ExpeditionNamePlateIndicatorWidget::Initialize(const Ptr<IExpeditionDataPresenter>& exp, bool showTime) {
    const State state = exp->State() == ExpeditionState::Claimable ? State::Claimable
                        : showTime                                 ? State::Active
                                                                   : State::Idle;
    SetActiveOf(Timer, state != State::Idle);
    if (state == State::Active)
        Timer->StartTimer([exp] { return exp->RemainingSeconds(DizaTime::UtcNowUnixFractionalSeconds()); }, false);
    if (state == State::Claimable) {
        Timer->StopTimer();
        SetTextOf(Timer->TimerLabel,
                  StringUtils::GetLocalizedString(NamingConventions::Localization::Expedition_Timer_Name_Claim));
    }
    PortalActive->SetActive(state == State::Active);
    PortalIdle->SetActive(state == State::Idle);
}

void StrongholdNamePlateIndicatorWidget::Initialize(const PointOfInterest& poi) {
    const auto container = std::ranges::find(Containers, poi.ShireId, &StrongholdWidgetContainer::ShireId);
    if (container == Containers.end()) return;
    container->Widget->SetActive(true);
    container->WidgetMini->SetActive(true);
    for (const auto& label : {container->Label, container->LabelMini}) SetTextOf(label, NameplateTitleOf(poi.Id));
    Follow(
        this, [this] { return _boosters->IsBattleTypeBoosted("Stronghold"); },
        [this](bool isBoosted) { SetActiveOf(BoosterIndicator, isBoosted); });
}

void FactionNamePlateIndicatorWidget::Initialize(const IFactionService& factionService) {
    const bool hasData = factionService.HasFactionData();
    for (const Details& details : {Full, Mini}) {
        details.Icon->SetSpriteName(hasData ? factionService.GetActiveFactionIconName() : "");
        details.Badge->SetColor(hasData ? factionService.GetActiveFactionColor() : Color::White);
    }
}

}  // namespace Diza
