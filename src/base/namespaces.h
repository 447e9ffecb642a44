#pragma once

// The namespaces above base use its names without "base::". A type of their own with the same name hides base's.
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
