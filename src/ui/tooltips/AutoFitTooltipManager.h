#pragma once
#include "ui/kit/viewContracts.h"
#include "ui/tooltips/ITooltipPool.h"

namespace Diza {

class IRewardPreviewPresenter;

/// Shows data in the variant of a tooltip that best fits on the screen.
class IAutoFitTooltipManager : public engine::IDisposable {
public:
    /// TView is an IBaseView<TData>.
    template <class TData, class TView>
    void CreateTooltip(TData data, const engine::Transform& position) {
        TView* tooltip = Pool().CreateAutoFitTooltip<TView>(position);
        if (!tooltip) return;
        static_cast<engine::Component*>(tooltip)->Object().SetLayer(Layer(), true);
        static_cast<IBaseView<TData>*>(tooltip)->SetDataContext(std::move(data));
    }
    virtual void HideCurrentTooltip() = 0;
    virtual void SetLayer(int layer) = 0;

protected:
    virtual IAutoFitTooltipPool& Pool() const = 0;
    virtual int Layer() const = 0;
};

class AutoFitTooltipManager final : public base::Object, public IAutoFitTooltipManager {
public:
    explicit AutoFitTooltipManager(Ptr<IAutoFitTooltipPool> tooltipPool);

    void HideCurrentTooltip() override;
    void SetLayer(int layer) override { _layer = layer; }
    void Dispose() override;

private:
    IAutoFitTooltipPool& Pool() const override { return *_tooltipPool; }
    int Layer() const override { return _layer; }

    Ptr<IAutoFitTooltipPool> _tooltipPool;
    int _layer;
};

struct AutoFitTooltipManagerExtensions {
    /// Shows a tooltip for resources, items and training cards only.
    static void CreateRewardPreviewTooltip(IAutoFitTooltipManager& manager, const Ptr<IRewardPreviewPresenter>& reward,
                                           const engine::Transform& position);
};

}  // namespace Diza
