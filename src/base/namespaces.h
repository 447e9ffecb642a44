#pragma once

// The vocabulary of base is written plainly everywhere above it. A type with the same name hides the base one.
namespace base {}
namespace engine {
using namespace base;
}
namespace BattleLogic {
using namespace base;
}
namespace Diza {
using namespace base;
}
