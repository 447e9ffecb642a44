#pragma once
#include "base/namespaces.h"

namespace Diza {

/// The resource types that the client uses by name. The player's state may contain others.
namespace ResourceTypes {
inline constexpr const char* Gold = "gold";
inline constexpr const char* HardCurrency = "hardCurrency";
inline constexpr const char* Dust = "dust";
}  // namespace ResourceTypes

}  // namespace Diza
