#pragma once
#include "meta/pending/UpgradeQueue.h"

namespace Diza {

struct ParsedProvinceQueue;

/// The running exploration of a province.
struct ProvinceQueue final : IUpgradeQueueItem {
    std::string Id;
    int AvailableAt = 0;  // Unix seconds

    void Load(std::string id, int availableAt) {
        Id = std::move(id);
        AvailableAt = availableAt;
    }
    void LoadFromConfig(const ParsedProvinceQueue& queue);
    void Finish() { AvailableAt = 0; }
    int GetAvailableAt() const override { return AvailableAt; }
};

}  // namespace Diza
