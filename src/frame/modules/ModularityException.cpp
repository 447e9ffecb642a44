#include "frame/modules/ModularityException.h"
#include "base/text.h"

namespace Diza {

namespace {

std::string Fill(std::string_view message, const std::vector<std::string>& texts) {
    std::string filled(message);
    for (size_t i = 0; i < texts.size(); ++i) filled = ReplaceAll(filled, "${" + std::to_string(i) + "}", texts[i]);
    return filled;
}

}  // namespace

ModularityException::ModularityException(std::string_view message, const std::vector<std::string>& texts)
    : GameError(Fill(message, texts)) {}

}  // namespace Diza
