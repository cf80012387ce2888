/*
 * Turns the record of a boost into its price on refill, its icon, its texts and its payout. The
 * texts take their wording from WordsFor, by kind, and fill in the multiplier, the duration or the
 * cash. Only instant income depends on how much a place earns: its descriptions run through
 * Income, while the other kinds ignore the rate they are given.
 */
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

struct Wording {
  Language::Text Name;
  // What it does; and in a sentence, with for how long or how much.
  Language::Text Effect, WholeEffect;
};

Wording WordsFor(ConsumableBoostType type) {
  using Language::Text;
  switch (type) {
    case ConsumableBoostType::ProfitMultiplier:
      return {Text{"profit-boost", "Profit Boost"}, Text{"boost-x-profit", "{effect}x Profit"},
              Text{"boost-x-profit-desc", "{0}x Profit for {1}"}};
    case ConsumableBoostType::GrowthMultiplier:
      return {Text{"growth-boost", "Growth Boost"}, Text{"boost-x-growth", "{effect}x Growth"},
              Text{"boost-x-growth-desc", "{0}x Growth for {1}"}};
    case ConsumableBoostType::InstantIncome:
      return {Text{"instant-income", "Instant Income"}, Text{"cash", "Cash"},
              Text{"cash-amount", "{0} Cash"}};
  }
  // Reached only by a value outside the three kinds, as each case returns; it is worded like cash
  // under a neutral name.
  return {Text{"boost", "Boost"}, Text{"cash", "Cash"}, Text{"cash-amount", "{0} Cash"}};
}

// No line ends within it.
std::string ReadableNumber(double value) {
  // Trimmed before the replacement, or spaces at the ends would turn into no-break spaces and
  // stay.
  return Strings::ReplaceAll(Strings::Trim(EngineExtensions::Readable(value)), " ", "\u00a0");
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
  // A GemCost of 50 with a share of 0.8 comes to 40 gems.
  return static_cast<int>(EngineExtensions::Round(GemCost * RefillShare(), 0));
}

double ConsumableBoostSetting::RefillShare() const {
  const double share = defaultSettings().BoostRefillDiscount;
  // The setting is the share still to be paid, not the part taken off: 0.8 means 80% of the price.
  // At 0 or below it counts as unset and the full price holds.
  return IsForSale() && share > 0 ? share : 1;
}

const std::string& ConsumableBoostSetting::IconNameForCountry(std::string_view countryId) const {
  if (countryId == CountryIds::Canada) return CanadaIcon;
  if (countryId == CountryIds::Europe) return EuropeIcon;
  if (countryId == CountryIds::Moon) return MoonIcon;
  if (countryId == CountryIds::Britain) return GBIcon;
  if (countryId == CountryIds::Australia) return AUSIcon;
  if (countryId == CountryIds::Mars) return MarsIcon;
  // For a country without an icon field of its own. A country matched above gets its own field as
  // it stands, even if that is empty.
  return Icon;
}

std::string ConsumableBoostSetting::BoostName() const { return Language::Lookup(WordsFor(BoostType).Name); }

std::string ConsumableBoostSetting::ShortestDescription() const {
  // The wording of instant income has no "{effect}" to replace, so it stays plain "Cash" without
  // an amount.
  return Strings::ReplaceAll(Language::Lookup(WordsFor(BoostType).Effect), "{effect}",
                             ReadableNumber(Multiplier));
}

std::string ConsumableBoostSetting::ShortDescription(double baseProfitPerSecond) const {
  // The amount of cash already says it all; the duration in brackets is for boosts that run for a
  // time.
  if (IsInstantIncome()) return Description(baseProfitPerSecond);
  return ShortestDescription() + " (" +
         Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(Duration)) + ")";
}

std::string ConsumableBoostSetting::Description(double baseProfitPerSecond) const {
  const std::string effect = Language::Lookup(WordsFor(BoostType).WholeEffect);
  // This wording has a single placeholder, the cash; the other kinds fill {0} with the multiplier
  // and {1} with the duration.
  if (IsInstantIncome()) return Strings::Format(effect, {ReadableNumber(Income(baseProfitPerSecond))});
  return Strings::Format(
      effect, {ReadableNumber(Multiplier),
               Quelmar::QuelmarTimespanExtensions::ToReadableStringLong(Quelmar::Duration(Duration), 2)});
}

std::string ConsumableBoostSetting::DescriptionAnywhere() const {
  // The 0 is never used: Description looks at the rate only for instant income, which has been
  // ruled out here.
  if (!IsInstantIncome()) return Description(0);
  return Strings::Format(
      Language::Lookup("instant-cash-description", "{0} of Income"),
      {Quelmar::QuelmarTimespanExtensions::ToReadableStringLong(Quelmar::Duration(Duration), 2)});
}

double ConsumableBoostSetting::Income(double profitPerSecond) const {
  if (!IsInstantIncome()) return 0;
  // The minimum applies to the rate per second, before it is multiplied, so a place that earns
  // nothing yet still pays. With a Duration of 3600, a rate of 2 and a minimum of 5, the payout is
  // 18000.
  return Duration * std::max<double>(profitPerSecond, GameSettingsManager::Defaults().MinCashPurchaseValue);
}

}  // namespace Tovra
