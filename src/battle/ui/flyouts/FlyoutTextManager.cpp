#include "battle/ui/flyouts/FlyoutTextManager.h"
#include "assets/templates/UiUtils.h"
#include "battle/ui/flyouts/FlyoutText.h"
#include "engine/drawing/Camera.h"
#include "foundation/StringUtils.h"
#include "foundation/time/DizaTime.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/widgets/UIObjectFollower.h"

namespace Diza {

void FlyoutTextManager::CreateMessage(const std::string& text, engine::SceneObject* target,
                                      const std::string& abilitySprite, bool critical) {
    FlyoutTextManager& copy = CopyForMessage(target, {0, 0.08f});
    if (critical) copy._scaleUpTime = copy._scaleDownTime = 0;
    _damageLabels.Set(_numberOfLabels, copy.Object());
    const std::string colored = StringUtils::SafeFormat("[{0}]{1}[-]", critical ? _critColor : _regularColor, text);
    copy.Object().AddComponent<FlyoutText>().Start(colored, abilitySprite, critical, _numberOfLabels++,
                                                   GetStartTimeForMessage(target));
}

void FlyoutTextManager::CreateColoredMessage(const std::string& textKey, const std::string& color,
                                             engine::SceneObject* target) {
    CreateMessage(StringUtils::SafeFormat("[{0}]{1}[-]", color, Localized(textKey)), target);
}

void FlyoutTextManager::CreateColoredMessage(const std::string& textKey, const std::string& color, int amount,
                                             engine::SceneObject* target) {
    CreateMessage(StringUtils::SafeFormat("[{0}]{1} [-]{2:0}", color, Localized(textKey), amount), target);
}

void FlyoutTextManager::CreateGenericMessage(const std::string& textKey, engine::SceneObject* target) {
    FlyoutTextManager& copy = CopyForMessage(target, {});
    copy._scaleUpFactor = copy._scaleDownFactor = 0;
    if (!target) PlaceMessageInCenterOfScreen(copy.Object());
    copy.Object().AddComponent<FlyoutText>().Start(Localized(textKey), "", false, _numberOfLabels++,
                                                   DizaTime::UtcNow());
}

FlyoutTextManager& FlyoutTextManager::CopyForMessage(engine::SceneObject* target, Vec2 offset) {
    FlyoutTextManager& copy = UiUtils::DuplicateIntoUIRoot(*this);
    auto& follower = copy.Object().AddComponent<UIObjectFollower>();
    follower.Init(target, {}, offset);
    follower.StartFollowing();
    return copy;
}

void FlyoutTextManager::PlaceMessageInCenterOfScreen(engine::SceneObject& message) {
    if (const engine::Camera* camera = engine::Camera::ForLayer(message.Layer()))
        message.Transform().SetLocalPosition(camera->Transform().LocalPosition() + Vec3(0, 0, 5));
}

DateTime FlyoutTextManager::GetStartTimeForMessage(engine::SceneObject* target) {
    DateTime start = DizaTime::UtcNow();
    if (!target) return start;
    if (const DateTime* last = _timeLastMessageShowedUp.Find(target))
        start = std::max(start, *last + TimeSpan::FromMilliseconds(MIN_TIME_BETWEEN_MESSAGES));
    _timeLastMessageShowedUp.Set(target, start);
    return start;
}

void FlyoutTextManager::Destroy() {
    for (const auto& [number, message] : std::exchange(_damageLabels, {})) UiUtils::Destroy(message.Get());
    _timeLastMessageShowedUp.Clear();
}

}  // namespace Diza
