#pragma once

#include "foundation/Pair.h"
#include "ui/widgets/DizaUIWidget.h"
#include "ui/widgets/UIWidget.h"

namespace engine {
class UISprite;
class UITable;
}  // namespace engine

namespace Diza {

class IDecimatePresenter;
class IRegimentsModel;
class StatefulRegiment;

/// Says which classes a regiment hits harder, with their icons.
class DecimateTargetsDescriptionWidget final : public UIWidget<DecimateTargetsDescriptionWidget> {
public:
    void SetContent(std::string title, std::string description, const std::vector<std::string>& spriteNames,
                    const std::optional<std::string>& iconSprite);
    /// An empty name hides the icon.
    void ShowDecimateTarget(size_t index, const std::string& spriteName);
    void HideDecimateTarget(size_t index);

    std::vector<Ref<engine::UISprite>> Icons;
    Ref<engine::UILabel> Title, Description;
    Ref<engine::UISprite> Icon;

    FIELDS_OF(DizaUIWidget, Icons, Title, Description, Icon)
};

/// One class that a regiment hits harder.
class DecimateTargetDescriptionWidget final : public DizaUIWidget {
public:
    void Show(const IDecimatePresenter& target);

    Ref<engine::UISprite> ClassSprite;
    Ref<engine::UILabel> ClassLabel;

    FIELDS_OF(DizaUIWidget, ClassSprite, ClassLabel)
};

/// One regiment in the list of an enemy army.
class EnemyArmyInfoElement final : public engine::Component {
public:
    void Show(std::string classIconSpriteName, std::string amount, std::string localizedUnitName);

    Ref<engine::UISprite> classSprite;
    Ref<engine::UILabel> amountLabel, unitNameLabel;

    FIELDS(classSprite, amountLabel, unitNameLabel)
};

/// An enemy army as a list.
class EnemyArmyInfoScrollView final : public engine::Component {
public:
    void ShowForArmy(const std::vector<Ptr<StatefulRegiment>>& regiments);

    Ref<EnemyArmyInfoElement> elementTemplate;
    Ref<engine::UITable> table;

    FIELDS(elementTemplate, table)

private:
    engine::Service<IRegimentsModel> _regiments{this};
};

}  // namespace Diza
