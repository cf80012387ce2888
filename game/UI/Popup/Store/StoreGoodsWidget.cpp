/*
 * Fills one card with the goods it is given and passes taps on to the section above it. The card
 * remembers just the key, and the section's virtual Buy() or ShowInfo() decides what that key
 * means.
 */
#include "game/UI/Popup/Store/StoreGoodsWidget.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/UI/Popup/Store/StoreGoodsSection.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<StoreGoodsWidget> RegisteredStoreGoodsWidget;

}  // namespace

void StoreGoodsWidget::Show(const StoreGoods& goods) {
  _key = goods.Key;
  _picture->SetSprite(goods.Picture);
  _nameLabel->SetText(goods.Name);
  _amountLabel->SetText(goods.Amount);
  // Gems above 0 win over Price, so a section may fill in both: 50 gems show as "50" with the
  // icon, 0 gems show the text without it.
  _priceLabel->SetText(goods.Gems > 0 ? std::to_string(goods.Gems) : goods.Price);
  _gemIcon->SetActive(goods.Gems > 0);
  _bonusTag->SetActive(goods.Bonus > 0);
  _bonusLabel->SetText("+" + std::to_string(goods.Bonus) + "%");
  // Only what stands in front has one.
  if (!_ribbon) return;
  _ribbon->SetActive(!goods.Ribbon.empty());
  // Only _ribbon is checked for absence, so a card that has a ribbon needs its label as well.
  _ribbonLabel->SetText(goods.Ribbon);
}

// The card has to sit somewhere below a StoreGoodsSection in the scene, as the result of the
// search is used directly.
void StoreGoodsWidget::Buy() { Engine::FindAbove<StoreGoodsSection>(Object())->Buy(_key); }

void StoreGoodsWidget::ShowInfo() { Engine::FindAbove<StoreGoodsSection>(Object())->ShowInfo(_key); }

void StoreGoodsWidget::Fields(Engine::FieldList& f) {
  f("Picture", _picture);
  f("NameLabel", _nameLabel);
  f("AmountLabel", _amountLabel);
  f("PriceLabel", _priceLabel);
  f("GemIcon", _gemIcon);
  f("BonusTag", _bonusTag);
  f("BonusLabel", _bonusLabel);
  f("Ribbon", _ribbon, Engine::FieldOption::MayBeAbsent);
  f("RibbonLabel", _ribbonLabel, Engine::FieldOption::MayBeAbsent);
  f("Buy", &StoreGoodsWidget::Buy);
  f("ShowInfo", &StoreGoodsWidget::ShowInfo);
}

}  // namespace Tovra
