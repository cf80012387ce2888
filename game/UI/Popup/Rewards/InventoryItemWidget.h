/*
 * Declares what an inventory slot can hold and the widget that shows it. The type of an item is
 * not stored but follows from which of its two pointers is set.
 */
#pragma once

#include "game/Core/BaseComponent.h"

namespace Engine {
class Button;
}

namespace Tovra {

struct ConsumableBoostSetting;
struct StoreChestSetting;

enum class InventoryItemType { Empty, Chest, Boost };
// The names stand in the order of the values above, so a new type belongs at the same place in
// both.
constexpr auto EnumNames(InventoryItemType) { return "Empty, Chest, Boost"; }

// One of the two, or neither.
struct InventoryItem {
  Engine::Ptr<ConsumableBoostSetting> Boost;
  Engine::Ptr<StoreChestSetting> Chest;

  // Lets a slot tell a new item from the one it shows, and a list recognize an empty slot by
  // comparing with a default item.
  bool operator==(const InventoryItem&) const = default;
};

// One slot of the inventory.
class InventoryItemWidget final : public BaseComponent {
 public:
  InventoryItemType Type() const;

  void Show(const InventoryItem& item);

  void OnClick();

  void Fields(Engine::FieldList& f);

 private:
  void FlyOut(const ConsumableBoostSetting& boost);
  void Open(const StoreChestSetting& chest);
  void ShowBoost();
  void ShowChest();

  Engine::Ref<Engine::SceneObject> _emptyRoot, _itemRoot;
  Engine::Ref<Engine::Image> _picture;
  Engine::Ref<Engine::Label> _amountLabel, _nameLabel, _valueLabel, _actionLabel;
  Engine::Ref<Engine::Button> _useButton;
  InventoryItem _item;
};

}  // namespace Tovra
