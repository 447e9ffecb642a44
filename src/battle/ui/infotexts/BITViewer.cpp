#include "battle/ui/infotexts/BITViewer.h"
#include "battle/ui/infotexts/infoTypes.h"
#include "engine/Player.h"
#include "engine/animation/Animator.h"
#include "meta/presenters/ICostPresenter.h"
#include "ui/utils/optionalParts.h"
#include "ui/widgets/UIObjectFollower.h"

namespace Diza {

namespace {

void ShowIcon(const std::string& name, const Ref<engine::UISprite>& icon, const Ref<engine::UISprite>& shadow) {
    SetSpriteOf(icon, name);
    SetSpriteOf(shadow, name);
}

}  // namespace

engine::Routine BITViewer::DisplayAnimation(Ref<BITViewer> viewer, Ref<engine::SceneObject> position, bool fast) {
    viewer->Enable();
    viewer->_hasStarted = true;
    if (!position->Get<engine::UIWidget>()) viewer->setFollow(position.Get());
    if (auto* animator = viewer->Get<engine::Animator>()) animator->SetTrigger("Start");
    if (fast) viewer->Speedup();

    for (double elapsed = 0; viewer && elapsed < viewer->PauseLength / (viewer->_isFast ? 2 : 1);) {
        co_yield engine::EndOfFrame{};
        elapsed += engine::Player::Clock().DeltaTime();
    }
}

void BITViewer::setFollow(engine::SceneObject* target) {
    auto* follower = Get<UIObjectFollower>();
    if (!follower) follower = &Object().AddComponent<UIObjectFollower>();
    if (!target) return follower->StopFollowing();
    follower->Init(target, _offset3D, _offset2D, _hideWhenObscured);
    follower->StartFollowing();
    follower->ForceUpdate();
}

void BITViewer::Speedup() {
    _isFast = true;
    if (auto* animator = Get<engine::Animator>()) animator->SetSpeed(2);
}

void BITDamageViewer::Show(const BITDamageInfo& info) {
    ShowIcon(info.DamageIcon(), DmgIcon, DmgIconShadow);
    DmgNumber->SetText(info.DamageString());
}

void BITCritDamageViewer::Show(const BITCritDamageInfo& info) {
    Prefix->SetText(info.CritPrefix);
    ShowIcon(info.CritIcon, CritIcon, CritIconShadow);
    CritDmgNumber->SetText(info.DamageString());
    ShowIcon(info.BaseDamage.DamageIcon(), DmgIcon, DmgIconShadow);
    DmgNumber->SetText(info.BaseDamage.DamageString());
}

void BITBonusDamageViewer::Show(const BITBonusDamageInfo& info) {
    ShowIcon(info.Icon, BonusIcon, BonusIconShadow);
    Text->SetText(info.Text);
    ShowIcon(info.DamageIcon(), DmgIcon, DmgIconShadow);
    DmgNumber->SetText(info.DamageString());
}

void BITGenericIconTextViewer::Show(const BITGenericIconTextInfo& info) {
    ShowIcon(info.Icon, Icon, IconShadow);
    Text->SetText(info.Text);
}

void BITLootWagonViewer::Show(const BITLootWagonTextInfo& info) {
    TitleLabel->SetText(info.UnitName);
    DescriptionLabel->SetText(info.Description);
}

void BITLootWagonFailedViewer::Show(const BITLootWagonTextFail& info) { DescriptionLabel->SetText(info.Description); }

void BITMortarChargingViewer::Show(const BITMortarChargingInfo& info) { DescriptionLabel->SetText(info.Description); }

void BITResourceViewer::Show(const BITResourceInfo& info) {
    _amount = info.Resource->Amount();
    ShowIcon(info.Resource->IconName(), Icon, IconShadow);
    Text->SetText((info.Grant ? "+" : "-") + PlainText(_amount));
}

}  // namespace Diza
