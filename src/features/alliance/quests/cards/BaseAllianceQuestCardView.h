#pragma once
#include "engine/scene/Component.h"
#include "features/alliance/quests/cards/cardViewData.h"
#include "ui/kit/viewContracts.h"

namespace Diza {

/// What a list needs of a quest's card: its data, and its wish for another quest.
class BaseAllianceQuestCardView : public engine::Component, public IView<AllianceQuestCardViewData> {
public:
    /// The quest's id, its slot and the cost.
    Event<const std::string&, int, int> OnRerollClicked;
    /// With the slot, after every update.
    Event<int> OnRerollCompleted;

    /// Of the quest that is shown; empty before the first.
    const std::string& Id() const { return _id; }
    void Initialize(AllianceQuestCardViewData viewData) override { _viewData = std::move(viewData); }
    engine::Transform& Transform() const override { return Component::Transform(); }

    FIELDS()

protected:
    AllianceQuestCardViewData _viewData;
    std::string _id;
};

}  // namespace Diza
