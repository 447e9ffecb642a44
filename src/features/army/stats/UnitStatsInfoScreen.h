#pragma once
#include "engine/ui/UILabel.h"
#include "features/army/barracks/BarracksDialog.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/screens/IUIStateHandler.h"

namespace Diza {

class UnitStatsInfoScreenView final : public BarracksDialogView {
public:
    void ShowRegiment(const IRegimentPresenter& regiment);

    FIELDS_OF(BarracksDialogView, _title, _story, _stats)

private:
    Ref<engine::UILabel> _title, _story, _stats;
};

/// Tells a regiment's story, and what each of its statistics means.
class UnitStatsInfoScreen final : public BarracksDialog<UnitStatsInfoScreenView>,
                                  public IUIStateHandler<Ptr<IRegimentPresenter>> {
public:
    void OnEntryWithArguments(Ptr<IRegimentPresenter> regiment) override { ShowView().ShowRegiment(*regiment); }
};

}  // namespace Diza
