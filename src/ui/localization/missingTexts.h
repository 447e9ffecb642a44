#pragma once
#include <functional>
#include <string>

namespace Diza {

/// The watcher is told each key that a player would read, because it has neither a text nor a default. Any thread.
void WatchMissingTexts(std::function<void(const std::string& key)> watcher);

}  // namespace Diza
