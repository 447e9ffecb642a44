#pragma once
#include "engine/scene/Component.h"
#include "features/alliance/quests/cards/cardViewData.h"
#include "ui/kit/viewContracts.h"

namespace Diza {

/// The interface between a list and a quest's card: the card gets its data, and requests another quest.
class BaseAllianceQuestCardView : public engine::Component, public IView<AllianceQuestCardViewData> {
public:
    /// The arguments are the quest's id, its slot and the cost.
    Event<const std::string&, int, int> OnRerollClicked;
    /// Raised after every update. The argument is the slot.
    Event<int> OnRerollCompleted;

    /// The id of the current quest; empty before the first one.
    const std::string& Id() const { return _id; }
    void Initialize(AllianceQuestCardViewData viewData) override { _viewData = std::move(viewData); }
    engine::Transform& Transform() const override { return Component::Transform(); }

    FIELDS()

protected:
    AllianceQuestCardViewData _viewData;
    std::string _id;
};

}  // namespace Diza
