/*
 * Shows one held item, or an empty slot, and uses it on a click. Show stores the item and picks
 * the parts to fill by its type; OnClick reads that stored item again. A chest opens at once,
 * while a boost first goes through BoostQuestion and then flies out of the slot.
 */
#include "game/UI/Popup/Rewards/InventoryItemWidget.h"

#include "engine/Interface/Button.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Rewards/HeldItems.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/UI/Doobers/DooberController.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Boosts/BoostQuestion.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/NumberFormat.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<InventoryItemWidget> RegisteredInventoryItemWidget;

}  // namespace

// A boost is looked for first, so it would win if an item held both.
InventoryItemType InventoryItemWidget::Type() const {
  if (_item.Boost) return InventoryItemType::Boost;
  return _item.Chest ? InventoryItemType::Chest : InventoryItemType::Empty;
}

void InventoryItemWidget::Show(const InventoryItem& item) {
  // What is used up gives its slot to the next item, which a second tap was not meant for.
  if (item != _item) _useButton->ShowAnew();
  // Has to follow the comparison above and precede Type() and the two fill methods, which all read
  // the stored item.
  _item = item;
  const InventoryItemType type = Type();
  _emptyRoot->SetActive(type == InventoryItemType::Empty);
  _itemRoot->SetActive(type != InventoryItemType::Empty);
  // ShowChest never writes this label, so it is hidden there, or a slot that held a boost would
  // keep the old value.
  _valueLabel->Object().SetActive(type == InventoryItemType::Boost);
  if (type == InventoryItemType::Boost) ShowBoost();
  if (type == InventoryItemType::Chest) ShowChest();
}

void InventoryItemWidget::OnClick() {
  // A copy, because using the item can refresh the inventory and put another one into this slot
  // before the click is done.
  const InventoryItem item = _item;
  if (item.Chest) Open(*item.Chest);
  if (!item.Boost) return;
  // The answer may come when the slot is gone or shows something else. So the reference to the
  // slot is checked, and the boost is carried along and not read from the slot again.
  BoostQuestion::Use(item.Boost, [self = Engine::Ref<InventoryItemWidget>(this), boost = item.Boost] {
    if (self) self->FlyOut(*boost);
  });
}

void InventoryItemWidget::Fields(Engine::FieldList& f) {
  f("EmptyRoot", _emptyRoot);
  f("ItemRoot", _itemRoot);
  f("Picture", _picture);
  f("AmountLabel", _amountLabel);
  f("NameLabel", _nameLabel);
  f("ValueLabel", _valueLabel);
  f("ActionLabel", _actionLabel);
  f("UseButton", _useButton);
  f("OnClick", &InventoryItemWidget::OnClick);
}

void InventoryItemWidget::FlyOut(const ConsumableBoostSetting& boost) {
  // Boosts that pay at once drop nothing from here, and without a doober controller there is
  // nothing to drop with.
  if (boost.IsInstantIncome() || !DooberController::Instance()) return;
  DooberController::Instance()->DropBoost(boost, 1, 1, transform().WorldPosition());
}

void InventoryItemWidget::Open(const StoreChestSetting& chest) {
  // A refused chest ends here with a message, and the screen below stays open.
  if (!HeldItems::OpenChest(chest))
    return Say("inventory-crate-refused", "There is nothing in it for you yet. Keep it for later!");
  Screens::Hide("PopupNoSeeds");
}

void InventoryItemWidget::ShowBoost() {
  const ConsumableBoostSetting& boost = *_item.Boost;
  const std::string time =
      Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(boost.Duration));
  _picture->SetSprite(boost.IconSprite());
  _amountLabel->SetText(std::to_string(InventoryManager::CountItem(boost.Key)));
  // A boost that pays at once shows its name and the income it brings; any other shows its
  // shortest description and how long it runs.
  _nameLabel->SetText(boost.IsInstantIncome() ? boost.BoostName() : boost.ShortestDescription());
  _valueLabel->SetText(boost.IsInstantIncome() ? NumberFormat::LetterSuffix(boost.BaseIncome(), 1) : time);
  _actionLabel->SetText(Language::Lookup("inventory-use", "Use"));
}

void InventoryItemWidget::ShowChest() {
  const StoreChestSetting& chest = *_item.Chest;
  _picture->SetSprite(chest.IconSprite());
  // The count is looked up by key each time the slot is filled, so a slot that is not shown again
  // keeps its old number.
  _amountLabel->SetText(std::to_string(InventoryManager::CountItem(chest.Key)));
  _nameLabel->SetText(chest.ChestName());
  _actionLabel->SetText(Language::Lookup("inventory-open", "Open"));
}

}  // namespace Tovra
