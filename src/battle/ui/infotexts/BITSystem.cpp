#include "battle/ui/infotexts/BITSystem.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "battle/ui/infotexts/BITViewer.h"
#include "battle/ui/infotexts/infoTypes.h"
#include "engine/layout/LayoutBox.h"
#include "engine/ui/UIPanel.h"

namespace Diza {

namespace {

Ref<BITSystem> currentSystem;

}  // namespace

void BITSystem::OnCreated() {
    if (!currentSystem) currentSystem = this;
}

BITSystem& BITSystem::instance() {
    if (!currentSystem) {
        IResourcesManager& resources = UiUtils::ResourcesManager();
        resources.InstantiatePrefab(resources.Load<engine::SceneObject>(UiUtils::Templates().BIT_SYSTEM_TEMPLATE));
    }
    return *currentSystem;
}

Ptr<BITQueue> BITSystem::CreateNewQueue() { return Make<BITQueue>(); }

void BITSystem::StartQueue(const Ptr<BITQueue>& queue, engine::SceneObject& position) {
    if (queue->IsRunning) {
        queue->SpeedupLastBatch();
        queue->MarkEndOfBatch();
        return;
    }
    BITSystem& system = instance();
    queue->IsRunning = true;
    queue->MarkEndOfBatch();
    system.StartRoutine(system.ProcessQueue(queue, position));
}

void BITSystem::DestroyAllQueues() {
    if (!currentSystem) return;
    currentSystem->StopAllRoutines();
    currentSystem->EndRuns();
}

void BITSystem::EndRuns() {
    for (const Ptr<Run>& run : std::exchange(_runs, {})) {
        if (run->queue) run->queue->IsRunning = false;
        for (const auto& object : run->objects) UiUtils::Destroy(object.Get());
    }
}

engine::Routine BITSystem::ProcessQueue(Ptr<BITQueue> queue, Ref<engine::SceneObject> position) {
    // The texts are attached to an anchor of their own, so that they outlive their owner.
    const Ref<engine::SceneObject> anchor = engine::SceneObject::Make("BITAnchor", &Object());
    anchor->SetLayer(position->Layer());
    anchor->Transform().SetPosition(position->Transform().Position());
    const Ptr<Run> run = _runs.emplace_back(Make<Run>(Run{queue, {anchor}}));

    while (!queue->IsEmpty()) {
        const BITQueueTuple text = queue->Dequeue();
        if (BITViewer* viewer = text.DisplayInfo->GetViewerForRenderKeyAccept(*this, text.RendererKey)) {
            run->objects.emplace_back(viewer->Object());
            if (position && position->Get<engine::UIWidget>()) {
                viewer->Object().SetParent(position.Get());
                viewer->Transform().SetLocal({}, {}, Vec3::One);
            }
            queue->CurrentViewer = viewer;
            co_yield BITViewer::DisplayAnimation(viewer, position ? position : anchor, queue->Speedup());
        }
        if (const auto displayed = queue->OnBITInfoDisplayed) displayed(text);
        if (text.SequenceId >= queue->SpeedUpToId()) queue->StopSpeedup();
        queue->CurrentViewer = nullptr;
    }

    run->queue = nullptr;
    queue->IsRunning = false;
    if (const auto finished = queue->OnBITQueueFinished) finished();
    co_yield engine::Seconds{queueTimeout};
    std::erase(_runs, run);
    for (const auto& object : run->objects) UiUtils::Destroy(object.Get());
}

template <class Info>
BITViewer* BITSystem::CreateInfoViewerForKey(const Info& info, const std::string& key) {
    const auto found = std::ranges::find(BITViewerTemplateList, key, &ViewTemplateTuple::Identifier);
    if (found == BITViewerTemplateList.end()) return nullptr;
    const Link<BITInfoViewer<Info>> viewer =
        UiUtils::DuplicateIntoUIRoot(*found->Template).template Get<BITInfoViewer<Info>>();
    viewer->Show(info);
    engine::LayoutBox::Refresh(viewer->Object());  // makes a text that an animation starts visible in this frame
    return viewer.Get();
}

BITViewer* BITSystem::GetViewerForRenderKey(const BITDamageInfo& info, const std::string& key) {
    return CreateInfoViewerForKey(info, key);
}
BITViewer* BITSystem::GetViewerForRenderKey(const BITCritDamageInfo& info, const std::string& key) {
    return CreateInfoViewerForKey(info, key);
}
BITViewer* BITSystem::GetViewerForRenderKey(const BITBonusDamageInfo& info, const std::string& key) {
    return CreateInfoViewerForKey(info, key);
}
BITViewer* BITSystem::GetViewerForRenderKey(const BITGenericIconTextInfo& info, const std::string& key) {
    return CreateInfoViewerForKey(info, key);
}
BITViewer* BITSystem::GetViewerForRenderKey(const BITLootWagonTextInfo& info, const std::string& key) {
    return CreateInfoViewerForKey(info, key);
}
BITViewer* BITSystem::GetViewerForRenderKey(const BITLootWagonTextFail& info, const std::string& key) {
    return CreateInfoViewerForKey(info, key);
}
BITViewer* BITSystem::GetViewerForRenderKey(const BITMortarChargingInfo& info, const std::string& key) {
    return CreateInfoViewerForKey(info, key);
}
BITViewer* BITSystem::GetViewerForRenderKey(const BITResourceInfo& info, const std::string& key) {
    return CreateInfoViewerForKey(info, key);
}

}  // namespace Diza
