#pragma once
#include "base/Ptr.h"

namespace engine {

class Asset;
class JsonNode;
struct AssetFile;

/// Read clips and controllers from JSON.
Ptr<Asset> ReadClip(const AssetFile& file, JsonNode json);
Ptr<Asset> ReadController(const AssetFile& file, JsonNode json);

}  // namespace engine
