#include "game/Setting/Features/ConsumableBoostSetting.h"

#include <algorithm>

#include "engine/Records/FieldList.h"
#include "game/Setting/CountryIds.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Util/EngineExtensions.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

bool IsTimed(ConsumableBoostType type) {
  return type == ConsumableBoostType::ProfitMultiplier || type == ConsumableBoostType::GrowthMultiplier;
}

std::string ReadableNumber(double value) {
  return std::string(Strings::Trim(EngineExtensions::Readable(value)));
}

}  // namespace

void ConsumableBoostSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("t", BoostType);
  f("m", Multiplier);
  f("d", Duration);
  f("gc", GemCost);
  f("i", Icon);
  f("ica", CanadaIcon);
  f("eui", EuropeIcon);
  f("moi", MoonIcon);
  f("gbi", GBIcon);
  f("ausi", AUSIcon);
  f("mai", MarsIcon);
  f("fs", ForSale);
  f("r", Rarity);
  f("ll", LocationLimited);
  f("se", ShowNotExpanded);
}

int ConsumableBoostSetting::RefillGemCost() const {
  return static_cast<int>(EngineExtensions::Round(GemCost * RefillShare(), 0));
}

double ConsumableBoostSetting::RefillShare() const {
  const double share = defaultSettings().BoostRefillDiscount;
  return IsForSale() && share > 0 ? share : 1;
}

const std::string& ConsumableBoostSetting::IconNameForCountry(std::string_view countryId) const {
  if (countryId == CountryIds::Canada) return CanadaIcon;
  if (countryId == CountryIds::Europe) return EuropeIcon;
  if (countryId == CountryIds::Moon) return MoonIcon;
  if (countryId == CountryIds::Britain) return GBIcon;
  if (countryId == CountryIds::Australia) return AUSIcon;
  if (countryId == CountryIds::Mars) return MarsIcon;
  return Icon;
}

std::string ConsumableBoostSetting::BoostName() const {
  switch (BoostType) {
    case ConsumableBoostType::ProfitMultiplier:
      return Language::Lookup("profit-boost", "Profit Boost");
    case ConsumableBoostType::GrowthMultiplier:
      return Language::Lookup("growth-boost", "Growth Boost");
    case ConsumableBoostType::InstantIncome:
      return Language::Lookup("instant-income", "Instant Income");
  }
  return Language::Lookup("boost", "Boost");
}

std::string ConsumableBoostSetting::ShortestDescription() const {
  if (!IsTimed(BoostType)) return Language::Lookup("cash", "Cash");
  const std::string label = BoostType == ConsumableBoostType::GrowthMultiplier
                                ? Language::Lookup("boost-x-growth", "{effect}x Growth")
                                : Language::Lookup("boost-x-profit", "{effect}x Profit");
  return Strings::ReplaceAll(label, "{effect}", ReadableNumber(Multiplier));
}

std::string ConsumableBoostSetting::ShortDescription(double baseProfitPerSecond) const {
  if (!IsTimed(BoostType)) return Description(baseProfitPerSecond);
  return ShortestDescription() + " (" +
         Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(Duration)) + ")";
}

std::string ConsumableBoostSetting::Description(double baseProfitPerSecond) const {
  if (!IsTimed(BoostType)) {
    return Strings::Format(Language::Lookup("cash-amount", "{0} Cash"),
                           {ReadableNumber(Income(baseProfitPerSecond))});
  }
  const std::string label = BoostType == ConsumableBoostType::GrowthMultiplier
                                ? Language::Lookup("boost-x-growth-desc", "{0}x Growth for {1}")
                                : Language::Lookup("boost-x-profit-desc", "{0}x Profit for {1}");
  return Strings::Format(
      label, {ReadableNumber(Multiplier),
              Quelmar::QuelmarTimespanExtensions::ToReadableStringLong(Quelmar::Duration(Duration), 2)});
}

std::string ConsumableBoostSetting::DescriptionAnywhere() const {
  if (!IsInstantIncome()) return Description(0);
  return Strings::Format(
      Language::Lookup("instant-cash-description", "{0} of Income"),
      {Quelmar::QuelmarTimespanExtensions::ToReadableStringLong(Quelmar::Duration(Duration), 2)});
}

double ConsumableBoostSetting::Income(double profitPerSecond) const {
  if (!IsInstantIncome()) return 0;
  return Duration * std::max<double>(profitPerSecond, GameSettingsManager::Defaults().MinCashPurchaseValue);
}

}  // namespace Tovra
