#include "battle/ui/hud/AbilityBar.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "battle/runner/IUnitVisualInfo.h"
#include "battle/runner/context/BattleInstaller.h"
#include "battle/ui/portraits/BattleRegimentPresenter.h"
#include "battle/view/units/UnitView.h"
#include "engine/layout/LayoutBox.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UIRoot.h"
#include "frame/naming/Assets.h"
#include "rules/definitions/IUnitDefinition.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void AbilityBar::Init(const BattleLogic::IMetaGameUnitCollection& metaGameUnitCollection, bool isHuman) {
    _metaGameUnitCollection = metaGameUnitCollection;
    _isHuman = isHuman;
}

void AbilityBar::Preload() {
    constexpr int Pictures = 10;
    Table->SetOrder(engine::LayoutOrder::ByName);
    engine::UISprite& picture = *AddIcon().Icon;
    for (int number = 0; number < Pictures; ++number) {
        picture.SetSpriteName(NamingConventions::Assets::AbilityIcon(number));
        picture.Sprite();
    }
    for (engine::UISprite* sprite : Object().GetAllInChildren<engine::UISprite>(engine::Search::All)) sprite->Sprite();
    UnloadIcons();
    Hide();
}

void AbilityBar::Show(const Ptr<IUnit>& unit, bool showPassives) {
    if (!_currentUnit || &_currentUnit->Base() != &unit->Base()) Object().SetActive(false);  // replays its entrance
    Object().SetActive(true);
    _currentUnit = unit;

    UnloadIcons();
    const Ptr<IUnitVisualInfo> info = unit->VisualInfo();
    for (const auto& ability : info->AllAbilities()) AddIcon().Show(*ability, false);
    if (showPassives)
        for (const auto& ability : info->PassiveAbilities()) AddIcon().Show(*ability, true);
    Table->Reposition();
    FitIcons();

    if (const UnitView* view = unit->View(); view && view->GetCurrentAbility())
        OnlySelectAbility(*view->GetCurrentAbility());
    RefreshInfoPopup();
}

void AbilityBar::Hide() {
    if (!Object().IsActive()) return;
    Object().SetActive(false);
    HideUnitInfoPopup();
    AbilityTooltip->Hide();
}

AbilityIcon& AbilityBar::AddIcon() {
    AbilityIcon& icon = *engine::UIKit::AddChild(Table->Object(), AbilityIconTemplate.Get());
    icon.OnAbilitySelected.Add(this, &AbilityBar::HandleOnAbilityClicked);
    _currentIcons.emplace_back(icon);
    return icon;
}

void AbilityBar::FitIcons() {
    constexpr float IconWidth = 68;  // with the gap
    constexpr float Occupied = 380;  // by the corners of the screen, both info buttons, and the gap between the bars
    const float room = (static_cast<float>(engine::UIRoot::First()->Width()) - Occupied) / 2;
    const float needed = IconWidth * static_cast<float>(std::max<size_t>(_currentIcons.size(), 1));
    Table->Get<engine::LayoutBox>()->SetScale(std::min(1.0f, room / needed));
}

void AbilityBar::UnloadIcons() {
    for (const Ref<AbilityIcon>& icon : std::exchange(_currentIcons, {})) icon->Object().Destroy();
}

void AbilityBar::ClickAbility(BattleLogic::IAbility& ability) {
    OnlySelectAbility(ability);
    ShowAbilityTooltip(ability);
    HideUnitInfoPopup();
}

void AbilityBar::OnlySelectAbility(BattleLogic::IAbility& ability) {
    if (dynamic_cast<BattleLogic::IPassiveAbility*>(&ability)) return;
    const bool castsOnSecondTap = _isHuman && dynamic_cast<BattleLogic::IInstantCastAbility*>(&ability);
    for (const Ref<AbilityIcon>& icon : _currentIcons) {
        const bool isSelected = icon->Ability() == &ability;
        icon->ShowBorder(isSelected);
        icon->ShowCheckmark(isSelected && castsOnSecondTap);
    }
}

void AbilityBar::ShowAbilityTooltip(const BattleLogic::IAbility& ability) {
    ShowTooltip(ability, ability.GetLocalizedDescription());
}

void AbilityBar::ShowDisabledTooltip(const BattleLogic::IAbility& ability) {
    ShowTooltip(ability, Localized("Battle_Ability_UsedAlready"));
}

void AbilityBar::ShowTooltip(const BattleLogic::IAbility& ability, std::string description) {
    AbilityTooltip->Show(ability.GetLocalizedTitle(), std::move(description));
    const auto icon = std::ranges::find_if(_currentIcons, [&](const auto& one) { return one->Ability() == &ability; });
    if (icon != _currentIcons.end()) AbilityTooltip->SetPosition((*icon)->Transform().Position());
}

void AbilityBar::ShowUnitInfoPopup(const Ptr<IUnit>& unit) {
    if (!_infoPopupWidget) {
        _infoPopupWidget = BattleInstaller::Resolve<IUnitInfoPopupFactory>().Create(*UnitInfoPopupPosition);
        _infoPopupWidget->RegisterClickObserver(*this);
    }
    const std::string name = unit->Definition()->ViewDefinition()->UnitName;
    const auto context = _isHuman ? _metaGameUnitCollection->GetMetaGameUnitContextForPlayer(name)
                                  : _metaGameUnitCollection->GetMetaGameUnitContextForEnemy(name);
    _infoPopupWidget->ShowFor(Make<BattleRegimentPresenter>(unit, *context, BattleRegimentPresenter::TemplateOf(*unit)),
                              context->FactionIcon);
    UnitInfoPopupSelectedState->SetActive(true);
    AbilityTooltip->Hide();  // the tooltip and the popup share the place above the bar
}

void AbilityBar::HideUnitInfoPopup() {
    SetActiveOf(_infoPopupWidget, false);
    UnitInfoPopupSelectedState->SetActive(false);
}

void AbilityBar::RefreshInfoPopup() {
    if (IsUnitInfoPopupActive()) ShowUnitInfoPopup(_currentUnit);
}

void AbilityBar::HandleOnUnitInfoPopupButtonClicked() {
    OnUnitInfoButtonPressed.Raise();
    if (IsUnitInfoPopupActive())
        HideUnitInfoPopup();
    else
        ShowUnitInfoPopup(_currentUnit);
}

}  // namespace Diza
