#pragma once

#include <string>
#include <string_view>

#include "engine/Scene/Component.h"

namespace Tovra {

enum class CashSpriteType {
  Currency,
  CashStack,
  IdleCash,
  AdBanner,
  CostReduction,
  CashOffer1,
  CashOffer2,
  CashOffer3,
  CashOffer4,
  EventCashOffer1,
  EventCashOffer2,
  EventCashOffer3,
  EventCashOffer4,
  Unknown
};
constexpr auto EnumNames(CashSpriteType) {
  return "Currency, CashStack, IdleCash, AdBanner, CostReduction, CashOffer1, CashOffer2, CashOffer3, "
         "CashOffer4, EventCashOffer1, EventCashOffer2, EventCashOffer3, EventCashOffer4, Unknown";
}

// The art of an event's cash, and what tokins and research points look like and are called at a location.
class CurrencySkin final : public Engine::Component {
 public:
  // The slot that replaces a cash sprite of the main game. Logs an error for any other name.
  static CashSpriteType NameToSpriteType(std::string_view name);
  const Engine::Sprite* GetCashSprite(CashSpriteType type) const;

  // Both are null for an empty id.
  static const Engine::Sprite* TokinSpriteForLocation(std::string_view locationId);
  static const Engine::Sprite* ResearchPointSpriteByLocation(std::string_view locationId);
  static std::string TokinNameForLocation(std::string_view locationId, bool isPlural = false);

  // Where no location is given, these are for the current one.
  static const Engine::Sprite* TokinSprite();
  static const Engine::Sprite* SmallTokinPackSprite(std::string_view locationId = {});
  static const Engine::Sprite* LargeTokinPackSprite(std::string_view locationId = {});
  static const Engine::Sprite* ResearchPointSprite();
  static const Engine::Sprite* ResearchPointSpriteByQuantity(int quantity, std::string_view locationId = {});
  static std::string TokinNameDeterminePlurality(int count, std::string_view locationId = {});
  static std::string TokinNameSingular() { return TokinNameDeterminePlurality(1); }
  static std::string TokinNamePlural() { return TokinNameDeterminePlurality(2); }

  void Fields(Engine::FieldList& f);

  // Any may be null.
  const Engine::Sprite* Currency = nullptr;
  const Engine::Sprite* CashStack = nullptr;
  const Engine::Sprite* IdleCash = nullptr;
  const Engine::Sprite* AdBanner = nullptr;
  const Engine::Sprite* CostReduction = nullptr;
  const Engine::Sprite* CashOffer1 = nullptr;
  const Engine::Sprite* CashOffer2 = nullptr;
  const Engine::Sprite* CashOffer3 = nullptr;
  const Engine::Sprite* CashOffer4 = nullptr;
  const Engine::Sprite* Tokin = nullptr;
  const Engine::Sprite* EventCashOffer1 = nullptr;
  const Engine::Sprite* EventCashOffer2 = nullptr;
  const Engine::Sprite* EventCashOffer3 = nullptr;
  const Engine::Sprite* EventCashOffer4 = nullptr;
};

}  // namespace Tovra
