#include "features/projectlist/projectItems.h"

namespace Diza {

bool BaseProjectListItem::IsSameProject(const BaseProjectListItem& other) const {
    if (typeid(*this) != typeid(other) || ProjectType != other.ProjectType) return false;
    if (Id && other.Id) return Id->Id() == other.Id->Id();
    if (EndTime && other.EndTime) return EndTime->EndTime() == other.EndTime->EndTime();
    return Icon && other.Icon && Icon->IconName() == other.Icon->IconName();
}

bool BaseProjectListItem::ComesBefore(const BaseProjectListItem& other) const {
    if (OrderIndex != other.OrderIndex) return OrderIndex < other.OrderIndex;
    return other.EndTime && (!EndTime || EndTime->EndTime() < other.EndTime->EndTime());
}

}  // namespace Diza
