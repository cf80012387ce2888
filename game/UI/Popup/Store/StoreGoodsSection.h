#pragma once

#include <string_view>
#include <vector>

#include "game/UI/Popup/Store/StoreGoodsWidget.h"
#include "game/UI/Popup/Store/StoreSectionController.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

// The shelves of one section.
class StoreGoodsList final : public UIListController<StoreGoodsWidget, StoreGoods> {
 public:
  void Show(std::vector<StoreGoods> goods);

 private:
  std::vector<StoreGoods> GetDataItems() override { return _goods; }
  void RefreshDisplayItem(StoreGoodsWidget& widget, const StoreGoods& goods) override { widget.Show(goods); }

  std::vector<StoreGoods> _goods;
};

// A section whose goods stand on shelves: one in front, large, and the others behind it. Those that are not
// always shown come out when the player asks for more.
class StoreGoodsSection : public StoreSectionController {
 public:
  virtual void Buy(std::string_view key) = 0;
  virtual void ShowInfo(std::string_view key) { Buy(key); }

  // For StoreGoods::Bonus: how much more each unit of the price buys than at the first price.
  static int BonusOf(double amount, double price, double firstAmount, double firstPrice);

  void Fields(Engine::FieldList& f);

 protected:
  // From the smallest to the largest. Without any that is special, the last one stands in front.
  virtual std::vector<StoreGoods> Goods() const = 0;
  void Refresh();

 private:
  void ShowMore();

  Engine::Ref<StoreGoodsWidget> _highlight;
  Engine::Ref<StoreGoodsList> _shelves;
  Engine::Ref<Engine::SceneObject> _others, _moreButton;
  bool _isExpanded = false;
};

}  // namespace Tovra
