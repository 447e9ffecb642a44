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

/// Shows the texts of each started queue one after the other at its owner's place, and removes them later.
class BITSystem final : public engine::Component, public IBITDisplayInfoVisitor {
public:
    std::vector<ViewTemplateTuple> BITViewerTemplateList;
    float queueTimeout = 6;  // seconds that the texts of a run stay after its end

    /// Made at first use, and again after it has gone with its scene.
    static BITSystem& instance();
    static Ptr<BITQueue> CreateNewQueue();
    /// While the queue runs this hurries the texts of its last batch. The anchor is a 3D object or a widget.
    static void StartQueue(const Ptr<BITQueue>& queue, engine::SceneObject& position);
    /// Every text that is shown goes. Those that wait stay in their queues, which can be started again.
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
    /// From the start of a queue until its texts are removed.
    struct Run {
        Ptr<BITQueue> queue;  // none once it has run empty
        std::vector<Ref<engine::SceneObject>> objects;
    };

    engine::Routine ProcessQueue(Ptr<BITQueue> queue, Ref<engine::SceneObject> position);
    void EndRuns();
    /// Null for a key without a template.
    template <class Info>
    BITViewer* CreateInfoViewerForKey(const Info& info, const std::string& key);

    std::vector<Ptr<Run>> _runs;
};

}  // namespace Diza
