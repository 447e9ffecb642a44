#include "ui/presenters/regiments/EmptyRegimentPresenter.h"

namespace Diza {

void EmptyRegimentPresenter::Refuse(const char* operation) const {
    throw NotImplementedException(ReadableName(typeid(*this).name()) + " has no " + operation);
}

}  // namespace Diza
