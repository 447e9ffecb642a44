#pragma once

namespace Diza {

enum class MessageBoxPosition { Top, Center, Bottom };

}  // namespace Diza
