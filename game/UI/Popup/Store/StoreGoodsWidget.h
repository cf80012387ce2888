#pragma once

#include <string>

#include "game/Core/BaseComponent.h"

namespace Tovra {

// Something on a shelf of the store.
struct StoreGoods {
  // What the section knows it by.
  std::string Key{};
  const Engine::Sprite* Picture = nullptr;
  std::string Name{};
  // How much of it, in large letters.
  std::string Amount{};
  // Else the price is a text of its own.
  int Gems = 0;
  std::string Price{};
  // How much more than the smallest of its kind it gives for its price, in percent.
  int Bonus = 0;
  // Says what is special about it, which also puts it in front.
  std::string Ribbon{};
  // Stays in sight while the section is collapsed.
  bool IsAlwaysShown = true;
};

// Shows goods with their price. A tap on the price buys them, and one on the rest tells more, where there is
// more to tell.
class StoreGoodsWidget final : public BaseComponent {
 public:
  void Show(const StoreGoods& goods);

  void Buy();
  void ShowInfo();

  void Fields(Engine::FieldList& f);

 private:
  std::string _key;
  Engine::Ref<Engine::Image> _picture;
  Engine::Ref<Engine::Label> _nameLabel, _amountLabel, _priceLabel, _bonusLabel, _ribbonLabel;
  Engine::Ref<Engine::SceneObject> _gemIcon, _bonusTag, _ribbon;
};

}  // namespace Tovra
