#pragma once
#include "battle/ui/infotexts/BITQueue.h"
#include "battle/ui/infotexts/IBITDisplayInfo.h"
#include "engine/scene/Component.h"

namespace Diza {

struct ViewTemplateTuple {
    std::string Identifier;  // a render key
    Ref<engine::SceneObject> Template;
    FIELDS(Identifier, Template)
};

/// Shows the texts of each started queue one after the other above its owner, and removes them later.
class BITSystem final : public engine::Component, public IBITDisplayInfoVisitor {
public:
    std::vector<ViewTemplateTuple> BITViewerTemplateList;
    float queueTimeout = 6;  // how long texts stay after their queue has finished, in seconds

    /// Returns the instance. It is created at first use, and again after its scene has been destroyed.
    static BITSystem& instance();
    static Ptr<BITQueue> CreateNewQueue();
    /// Starts a queue, or speeds up its last batch if it is already running. The position is a 3D object or a widget.
    static void StartQueue(const Ptr<BITQueue>& queue, engine::SceneObject& position);
    /// Removes all visible texts. Waiting texts stay in their queues, which can be started again.
    static void DestroyAllQueues();

    BITViewer* GetViewerForRenderKey(const BITDamageInfo& info, const std::string& key) override;
    BITViewer* GetViewerForRenderKey(const BITCritDamageInfo& info, const std::string& key) override;
    BITViewer* GetViewerForRenderKey(const BITBonusDamageInfo& info, const std::string& key) override;
    BITViewer* GetViewerForRenderKey(const BITGenericIconTextInfo& info, const std::string& key) override;
    BITViewer* GetViewerForRenderKey(const BITLootWagonTextInfo& info, const std::string& key) override;
    BITViewer* GetViewerForRenderKey(const BITLootWagonTextFail& info, const std::string& key) override;
    BITViewer* GetViewerForRenderKey(const BITMortarChargingInfo& info, const std::string& key) override;
    BITViewer* GetViewerForRenderKey(const BITResourceInfo& info, const std::string& key) override;

    void OnCreated() override;
    void OnDestroyed() override { EndRuns(); }

    FIELDS(BITViewerTemplateList, queueTimeout)

private:
    /// A started queue, until its texts are removed.
    struct Run {
        Ptr<BITQueue> queue;  // null once the queue has finished
        std::vector<Ref<engine::SceneObject>> objects;
    };

    engine::Routine ProcessQueue(Ptr<BITQueue> queue, Ref<engine::SceneObject> position);
    void EndRuns();
    /// Returns null for a key without a template.
    template <class Info>
    BITViewer* CreateInfoViewerForKey(const Info& info, const std::string& key);

    std::vector<Ptr<Run>> _runs;
};

}  // namespace Diza
