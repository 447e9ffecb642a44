#pragma once
#include "ui/kit/BindableField.h"
#include "ui/kit/viewContracts.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

class IRegimentCollection;

enum class RegimentGridType { Barracks, DrillSergeant };

/// The data of the army camp.
struct RegimentGridViewData final : IViewDataContext {
    RegimentGridViewData(RegimentPresenters regiments, RegimentGridType type,
                         Ptr<IRegimentCollection> recoveryRegiments)
        : Regiments(std::move(regiments)),
          GridType(type),
          RecoveryRegiments(std::move(recoveryRegiments)),
          TitleLocalizationKey(type == RegimentGridType::Barracks ? "RegimentGrid_Title_ArmyCamp"
                                                                  : "RegimentGrid_Title_DrillSergeant") {}

    RegimentPresenters Regiments;
    BindableField<RegimentGridType> GridType;
    Ptr<IRegimentCollection> RecoveryRegiments;
    const std::string TitleLocalizationKey;

    void Dispose() override { GridType.UnBindAll(); }
};

}  // namespace Diza
