#include "engine/content/Assets.h"
#include "engine/storage/files.h"
#include "frame/Follow.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"
#include "model/state/rewardRecords.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/worldRequests.h"
#include "support/ContentFolder.h"
#include "support/SteppedEngine.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/pages/PageScreen.h"
#include "ui/pages/PageView.h"
#include <gtest/gtest.h>

namespace Diza {

// The screen that src/ui/README.md shows to newcomers.

class CampView final : public PageView {
public:
    Callback OnRecall;
    void ShowParties(int count) { _parties->SetText(Localized("camp_parties", count)); }
    void OnRecallClicked() { CallIfSet(OnRecall); }

    FIELDS_OF(PageView, _parties)
    ACTIONS(OnBackClicked, OnRecallClicked)

private:
    Ref<engine::UILabel> _parties;
};

class CampScreen final : public PageScreen<CampView> {
public:
    CampScreen(GameModel& model, INetworkPopupSender& sender) : _model(model), _sender(sender) {}

    void OnEntry() override {
        if (_view) return;
        ShowView().OnRecall = Guard(this, [this] {
            _sender.SendWithDiff(Make<Network::CancelExpedition>(IdentityPreferences::UserId()), _model);
        });
        Follow(
            _view.Get(), [this] { return _model.User().State()->expeditionData->expeditionCount; },
            [this](int count) { _view->ShowParties(count); });
    }

private:
    GameModel& _model;
    INetworkPopupSender& _sender;
};

TEST(PageScreen, OfTheDocumentsFitsItsLayout) {
    static_assert(std::is_base_of_v<IUIStateBaseHandler, CampScreen>);
    const ContentFolder content;
    content.Write("styles.json", *engine::ReadFile("content/styles.json"));
    content.Write("texts/en/camp.json", R"({"camp_title": "The Camp", "camp_recall": "Call them back"})");
    content.Write("assets/views/army/CampView.json", R"(
        { "view": "CampView", "page": true, "title": "camp_title", "back": "OnBackClicked",
          "column": [ "_parties", { "gold": "camp_recall", "tap": "OnRecallClicked" } ] })");
    SteppedEngine engine(content.Settings());
    engine::Class::Of<CampView>();
    EXPECT_TRUE(engine::Assets::Load<CampView>("views/CampView")) << "a mistake in the layout would throw";
}

}  // namespace Diza
