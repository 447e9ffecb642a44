#pragma once

namespace Diza {

enum class MessageBoxPosition { Top, Center, Bottom, Left };

}  // namespace Diza
