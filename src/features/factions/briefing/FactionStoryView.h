#pragma once
#include "engine/ui/UILabel.h"
#include "features/factions/briefing/FactionBattleBriefingDataProvider.h"
#include "ui/kit/viewContracts.h"

namespace Diza {

/// Shows the part of the story that belongs to a stage.
class FactionStoryView final : public engine::Component, public IView<Ptr<FactionBattleBriefingViewData>> {
public:
    void Initialize(Ptr<FactionBattleBriefingViewData> viewData) override {
        _title->SetText(viewData->StoryTitle);
        _content->SetText(viewData->StoryText);
    }
    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }
    engine::Transform& Transform() const override { return Component::Transform(); }

    FIELDS(_title, _content)

private:
    Ref<engine::UILabel> _title, _content;
};

}  // namespace Diza
