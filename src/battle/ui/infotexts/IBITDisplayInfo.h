#pragma once
#include "base/namespaces.h"
#include <string>

namespace Diza {

class BITViewer;
struct BITBonusDamageInfo;
struct BITCritDamageInfo;
struct BITDamageInfo;
struct BITGenericIconTextInfo;
struct BITLootWagonTextFail;
struct BITLootWagonTextInfo;
struct BITMortarChargingInfo;
struct BITResourceInfo;

/// Creates and fills the viewer for each class of texts. Returns null for a key without a template.
class IBITDisplayInfoVisitor {
public:
    virtual ~IBITDisplayInfoVisitor() = default;

    virtual BITViewer* GetViewerForRenderKey(const BITDamageInfo& info, const std::string& key) = 0;
    virtual BITViewer* GetViewerForRenderKey(const BITCritDamageInfo& info, const std::string& key) = 0;
    virtual BITViewer* GetViewerForRenderKey(const BITBonusDamageInfo& info, const std::string& key) = 0;
    virtual BITViewer* GetViewerForRenderKey(const BITGenericIconTextInfo& info, const std::string& key) = 0;
    virtual BITViewer* GetViewerForRenderKey(const BITLootWagonTextInfo& info, const std::string& key) = 0;
    virtual BITViewer* GetViewerForRenderKey(const BITLootWagonTextFail& info, const std::string& key) = 0;
    virtual BITViewer* GetViewerForRenderKey(const BITMortarChargingInfo& info, const std::string& key) = 0;
    virtual BITViewer* GetViewerForRenderKey(const BITResourceInfo& info, const std::string& key) = 0;
};

/// The content of one battle info text.
class IBITDisplayInfo {
public:
    virtual ~IBITDisplayInfo() = default;
    virtual BITViewer* GetViewerForRenderKeyAccept(IBITDisplayInfoVisitor& visitor, const std::string& key) const = 0;
};

}  // namespace Diza
