#pragma once
#include "ui/widgets/UIWidget.h"

namespace Diza {

// The pictures of sites on their screens.
class POIBoss1Widget final : public UIWidget<POIBoss1Widget> {};
class POIBoss2Widget final : public UIWidget<POIBoss2Widget> {};
class POIBoss3Widget final : public UIWidget<POIBoss3Widget> {};
class POIBoss4Widget final : public UIWidget<POIBoss4Widget> {};
class POIBoss5Widget final : public UIWidget<POIBoss5Widget> {};
class POIHarborWidget final : public UIWidget<POIHarborWidget> {};
class POIVazurezWidget final : public UIWidget<POIVazurezWidget> {};
class POISkyArchWidget final : public UIWidget<POISkyArchWidget> {};
class POIAllianceWidget final : public UIWidget<POIAllianceWidget> {};
class POIFairiesWidget final : public UIWidget<POIFairiesWidget> {};
class POIEastGateWidget final : public UIWidget<POIEastGateWidget> {};
class POIBrigandIslandWidget final : public UIWidget<POIBrigandIslandWidget> {};
class POIDwarfMerchant final : public UIWidget<POIDwarfMerchant> {};
class POIFrostbloodWidget final : public UIWidget<POIFrostbloodWidget> {};
class POINordvigWidget final : public UIWidget<POINordvigWidget> {};
class POIBrigandsStrongholdWidget final : public UIWidget<POIBrigandsStrongholdWidget> {};
class POIC04_Boss_NecromancerWidget final : public UIWidget<POIC04_Boss_NecromancerWidget> {};
class POIC04_NorthHarbourWidget final : public UIWidget<POIC04_NorthHarbourWidget> {};
class POIC04_TempleOfTheEternalSunWidget final : public UIWidget<POIC04_TempleOfTheEternalSunWidget> {};
class POIC04_MaranyaWidget final : public UIWidget<POIC04_MaranyaWidget> {};
class POINorthHarborWidget final : public UIWidget<POINorthHarborWidget> {};
class POIVoodooMerchant final : public UIWidget<POIVoodooMerchant> {};

}  // namespace Diza
