/*
 * Lays out a section's goods, with one in the highlight and the rest in a list. Refresh() asks the
 * derived class's Goods() afresh each time, so neither a price nor an order is kept between calls
 * except in the widgets and the list.
 */
#include "game/UI/Popup/Store/StoreGoodsSection.h"

#include <algorithm>

#include "game/Util/EngineExtensions.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<StoreGoodsList> RegisteredStoreGoodsList;

}  // namespace

void StoreGoodsList::Show(std::vector<StoreGoods> goods) {
  _goods = std::move(goods);
  Refresh();
}

void StoreGoodsSection::Fields(Engine::FieldList& f) {
  StoreSectionController::Fields(f);
  f("Highlight", _highlight);
  f("Others", _others);
  f("Shelves", _shelves);
  f("MoreButton", _moreButton);
  f("ShowMore", &StoreGoodsSection::ShowMore);
}

void StoreGoodsSection::Refresh() {
  std::vector<StoreGoods> goods = Goods();
  SetOnSale(!goods.empty());
  if (goods.empty()) return;
  const auto special = std::ranges::find_if(goods, [](const auto& each) { return !each.Ribbon.empty(); });
  // The list is not empty here, so std::prev is valid.
  const auto front = special == goods.end() ? std::prev(goods.end()) : special;
  _highlight->Show(*front);
  // Erasing invalidates front, so the highlight has to be filled first.
  goods.erase(front);
  // Where none of them are always shown, all are.
  const bool hidesSome = !_isExpanded && std::ranges::any_of(goods, &StoreGoods::IsAlwaysShown);
  const std::size_t hidden =
      hidesSome ? std::erase_if(goods, [](const StoreGoods& each) { return !each.IsAlwaysShown; }) : 0;
  _moreButton->SetActive(hidden > 0);
  _others->SetActive(hidden > 0 || !goods.empty());
  _shelves->Show(std::move(goods));
}

int StoreGoodsSection::BonusOf(double amount, double price, double firstAmount, double firstPrice) {
  // 600 for a price of 5, against 100 for 1, gives 100 * (600 * 1 / (100 * 5) - 1) = 20. A cost of
  // 0 gives no bonus instead of a division by zero.
  const double cost = firstAmount * price;
  return cost > 0 ? static_cast<int>(EngineExtensions::Round(100 * (amount * firstPrice / cost - 1), 0)) : 0;
}

void StoreGoodsSection::ShowMore() {
  _isExpanded = true;
  Refresh();
}

}  // namespace Tovra
