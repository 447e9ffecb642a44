#include "services/developer/GZip.h"

#include "base/text.h"
#include "engine/bundles/deflate.h"

namespace Diza {

std::string GZip::Compress(std::string text) { return Base64(engine::Gzip(text)); }

}  // namespace Diza
