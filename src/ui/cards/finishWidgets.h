#pragma once
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

// The illustrations of the popups that finish something at once. Their looks are defined by their layouts.
class FinishAllRegimentsWidget final : public DizaUIWidget {};
class FinishExploreWidget final : public DizaUIWidget {};
class FinishRegimentWidget final : public DizaUIWidget {};
class FinishTrainingWidget final : public DizaUIWidget {};
class FinishUpgradeWidget final : public DizaUIWidget {};

}  // namespace Diza
