/*
 * Words a boost as one line for the player. Wording picks a translatable text by the type of the
 * boost and the room it works in, and ToReadable puts the plain number in place of the "{effect}"
 * that is left. Texts that show a percentage have been filled by WithPercent before that, so the
 * last replacement finds nothing to do in them.
 */
#include "game/Setting/Booster.h"

#include <cmath>

#include "engine/Core/NumberText.h"
#include "engine/Records/FieldList.h"
#include "game/Setting/Language.h"
#include "game/Util/SafeConvert.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

// The share becomes a whole percentage: 0.25 is shown as 25.
std::string WithPercent(const std::string& text, float share) {
  return Strings::ReplaceAll(text, "{effect}", Engine::FixedText(share * 100, 0));
}

// Serves only the choice between singular and plural; the figure in the text still comes from the
// effect itself.
int Count(float effect) {
  int count = 0;
  SafeConvert::ConvertToInt(effect, count);
  return count;
}

// May still hold "{effect}".
std::string Wording(const Booster& boost, ManagerRoles role) {
  using Language::Lookup;
  using Language::LookupPlural;
  const float effect = boost.BoosterEffect;
  const bool bottles = role == ManagerRoles::StockRoom;
  switch (boost.BoosterType) {
    case BoosterTypes::Duration:
      // Here the effect is what remains of the time: 0.75 gives 1 - 0.75, shown as "-25% Sale
      // Time".
      if (role == ManagerRoles::Dispensary)
        return WithPercent(Lookup("boost-sale-time", "-{effect}% Sale Time"), 1 - effect);
      // Here the effect is already the share that is taken off, so 0.25 is shown as "-25% Trim
      // Time" without being turned round.
      if (!bottles) return WithPercent(Lookup("boost-trim-time", "-{effect}% Trim Time"), effect);
      // The remaining time is turned into a rate with two decimals: 0.3 gives 100 / 0.3, rounded
      // to 333, and so "3.33x". An effect of zero counts as a rate of 1, which avoids the division
      // by zero.
      return Strings::Format(Lookup("boost-bottler-duration", "{0}x Bottling Rate"),
                             {Engine::FloatText(effect != 0 ? std::rint(100 / effect) / 100 : 1)});
    case BoosterTypes::Production:
      if (bottles) return Lookup("boost-bottler-size", "{effect}x Bottle Size");
      return Lookup("boost-x-production", "{effect}x Production");
    case BoosterTypes::AddWorker:
      // Only the noun is filled in here, and "{effect}" waits for ToReadable: with the wording
      // given here, 2 ends as "+2 Workers".
      return Strings::ReplaceAll(
          Lookup("boost-add-worker", "+{effect} {worker}"), "{worker}",
          LookupPlural("worker-one", "worker-many", Count(effect), "Worker", "Workers"));
    case BoosterTypes::ConveyorSpeed:
      return Lookup("boost-conveyor", "x{effect} Belt Speed");
    case BoosterTypes::CustomerRate:
      return Lookup("boost-customer-rate", "x{effect} Customer Rate");
    case BoosterTypes::CustomerSpeed:
      return Lookup("boost-customer-speed", "{effect}x Customer Speed");
    case BoosterTypes::SweeperSpeed:
      return Lookup("boost-sweeper-speed", "x{effect} Sweeper Speed");
    case BoosterTypes::Profit:
      if (role == ManagerRoles::GrowRoom) return Lookup("boost-bud-production", "{effect}x Bud Production");
      if (role == ManagerRoles::Dispensary) return Lookup("boost-dispensary-sales", "{effect}x Sale Price");
      return Lookup("boost-x-profit", "{effect}x Profit");
    case BoosterTypes::UpgradeCost:
      // A share that is taken off, as with the trim time: 0.1 is shown as "-10% Upgrade Cost".
      return WithPercent(Lookup("boost-lower-costs", "-{effect}% Upgrade Cost"), effect);
    case BoosterTypes::TapProduction:
      return Lookup("boost-tap", "x{effect} Production Per Tap");
    case BoosterTypes::AddSweeper:
      return Strings::ReplaceAll(
          Lookup("boost-add-sweeper", "+{effect} {sweeper}"), "{sweeper}",
          LookupPlural("sweeper-one", "sweeper-many", Count(effect), "Sweeper", "Sweepers"));
    case BoosterTypes::SuperTap:
      // The default wording has no "{effect}", so the number of such a boost is not shown.
      return Lookup("super-tap", "Taps speed up the whole row!");
    case BoosterTypes::VIPCustomers:
      return Lookup("boost-vip-customers", "{effect} VIP Customers");
    case BoosterTypes::SuperBuds:
      return Lookup("boost-super-buds", "Supersize your buds!");
    case BoosterTypes::Restock:
      if (role == ManagerRoles::Dispensary)
        return Lookup("boost-restock-dispensary", "Restock {effect}x orders");
      // In rooms other than these two the line is empty.
      return bottles ? Lookup("boost-restock-bottler", "{effect} loads of buds, on the house") : "";
    case BoosterTypes::SuperBottles:
      return Lookup("boost-big-bottles", "Supersize bottles by {effect}x");
    // These types have no text to look up, and show their untranslated name, as in
    // "{effect}xAutomate".
    case BoosterTypes::None:
    case BoosterTypes::Automate:
      return "{effect}x" + std::string(Engine::EnumName(boost.BoosterType));
  }
  // Reached only by a number outside the enum, such as 18, which is shown as it is. The switch has
  // no default, so a compiler can warn of a type that was forgotten.
  return "{effect}x" + std::to_string(static_cast<int>(boost.BoosterType));
}

}  // namespace

void Booster::Fields(Engine::FieldList& f) {
  f("t", BoosterType);
  f("e", BoosterEffect);
}

std::string Booster::ToReadable(ManagerRoles role) const {
  return Strings::ReplaceAll(Wording(*this, role), "{effect}", Engine::FloatText(BoosterEffect));
}

}  // namespace Tovra
