#pragma once
#include "meta/presenters/traits.h"

namespace Diza {

/// Whether `another` is a T, or derived from it, and gives the same answer to this question as `self`.
template <class T, class Question>
bool MatchesBy(const T& self, const Ptr<IMatchable>& another, Question question) {
    const T* other = dynamic_cast<const T*>(another.Get());
    return other && std::invoke(question, *other) == std::invoke(question, self);
}

}  // namespace Diza
