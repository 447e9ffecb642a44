#include "ui/presenters/regiments/RegimentComperator.h"
#include "base/numbers.h"
#include "ui/presenters/shop/IShopItemPresenter.h"

namespace Diza {
namespace {

struct RegimentSortKey {
    int group;  // higher groups come first
    int level;
    int sortId;
};

int SortGroupOf(const IRegimentPresenter& regiment) {
    switch (regiment.State()) {
    case RegimentState::Active:
    case RegimentState::Recovering:
        return 1;
    case RegimentState::KnownRegimentPlaceholder:
        return -2;
    case RegimentState::UnknownRegimentPlaceholder:
        return -3;
    case RegimentState::Locked:
        break;
    }
    const auto shopItem = regiment.ShopItem();
    return shopItem && shopItem->Affordable() ? 0 : -1;
}

RegimentSortKey SortKeyOf(const IRegimentPresenter& regiment) {
    return {SortGroupOf(regiment), regiment.Level(), regiment.SortId()};
}

int CompareSortKeys(const RegimentSortKey& x, const RegimentSortKey& y) {
    if (x.group != y.group) return y.group - x.group;
    return x.level != y.level ? y.level - x.level : x.sortId - y.sortId;
}

}  // namespace

int RegimentComperator::Compare(const IRegimentPresenter& x, const IRegimentPresenter& y) {
    return CompareSortKeys(SortKeyOf(x), SortKeyOf(y));
}

void RegimentComperator::Sort(RegimentPresenters& regiments) {
    // Each key is calculated only once, because the key of a locked regiment needs a look-up in the shop.
    std::vector<std::pair<RegimentSortKey, Ptr<IRegimentPresenter>>> keyed;
    for (const auto& regiment : regiments) keyed.emplace_back(SortKeyOf(*regiment), regiment);
    StableSort(keyed, [](const auto& x, const auto& y) { return CompareSortKeys(x.first, y.first) < 0; });
    for (size_t place = 0; place < keyed.size(); ++place) regiments[place] = keyed[place].second;
}

}  // namespace Diza
