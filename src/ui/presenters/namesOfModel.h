#pragma once
#include <string>
#include <string_view>

namespace Diza {

class IRegimentPresenter;

/// The key of a boss's name, by an id such as "trut".
std::string BossTitle(std::string_view id);
/// The key of the regiment's story or, for one that can't be recruited, of its short description.
std::string AboutKeyOf(const IRegimentPresenter& regiment);

}  // namespace Diza
