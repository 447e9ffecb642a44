#pragma once
#include "base/namespaces.h"

namespace Diza {

/// The resources that the client knows by name. The player's state may list any others.
namespace ResourceTypes {
inline constexpr const char* Gold = "gold";
inline constexpr const char* HardCurrency = "hardCurrency";
inline constexpr const char* Dust = "dust";
}  // namespace ResourceTypes

}  // namespace Diza
