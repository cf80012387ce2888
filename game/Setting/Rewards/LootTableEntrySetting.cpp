#include "game/Setting/Rewards/LootTableEntrySetting.h"

#include "engine/Core/Random.h"
#include "engine/Records/FieldList.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

void LootTableEntrySetting::Fields(Engine::FieldList& f) {
  f("eid", EntryId);
  f("tid", TableId);
  f("t", Title);
  f("it", DropType);
  f("iv", ItemValue);
  f("qm", QuantityMin);
  f("qx", QuantityMax);
  f("w", Weight);
}

bool LootTableEntrySetting::IsTokinsCard() const {
  return DropType == LootDropTypes::Buds || DropType == LootDropTypes::EventToMainTokins;
}

bool LootTableEntrySetting::IsResourceCard() const {
  return IsGemsCard() || IsCashCard() || IsTokinsCard() || IsSkillPointCard();
}

int LootTableEntrySetting::QuantityMinInt() const { return SafeConvert::ToInt(QuantityMin); }

int LootTableEntrySetting::QuantityMaxInt() const { return SafeConvert::ToInt(QuantityMax); }

double LootTableEntrySetting::RandomQuantity() const {
  return QuantityMin + Engine::Random::Value() * (static_cast<double>(QuantityMax) - QuantityMin);
}

}  // namespace Tovra
