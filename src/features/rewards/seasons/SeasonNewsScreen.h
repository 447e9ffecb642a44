#pragma once
#include "ui/screens/BaseUI.h"

namespace Diza {

class SeasonInformationView;

/// The base of screens that announce news of the leaderboard.
class SeasonNewsScreen : public BaseUI,
                         public IUIStateHandler<std::string>,
                         public IUIStateHandler<std::string, Callback> {
public:
    void OnEntryWithArguments(std::string subject) override;
    void OnEntryWithArguments(std::string subject, Callback onExit) override;
    void OnExit(bool isReentry) override;

protected:
    explicit SeasonNewsScreen(IUIExecutor& executor) : _executor(executor) {}

    virtual void Fill(SeasonInformationView& view, const std::string& subject) const = 0;

private:
    IUIExecutor& _executor;
    Ref<SeasonInformationView> _view;
    Callback _onExit;
};

}  // namespace Diza
