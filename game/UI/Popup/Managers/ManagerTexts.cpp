/*
 * Turns roles, times and boosts into the localized texts of the manager screens. One table decides
 * which boosts have words in which room: label and tooltip are read straight from the row that
 * fits, while the value is formatted by boost type and asks the table only for types without a
 * format of their own. GetUpdatedValues joins these texts into one flat list for the next level.
 * Nothing is kept between calls.
 */
#include "game/UI/Popup/Managers/ManagerTexts.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/Core/NumberText.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/Cards/ManagerState.h"

namespace Tovra::ManagerTexts {
namespace {

using enum BoosterTypes;
using Language::Lookup;
using Language::Text;

constexpr auto Growing = ManagerRoles::GrowRoom;
constexpr auto Bottling = ManagerRoles::StockRoom;
constexpr auto Selling = ManagerRoles::Dispensary;
// A row with no role fits each room, so it must stand below the rows of the same type that name a
// room, or it would hide them.
constexpr std::nullopt_t Anywhere = std::nullopt;

// One row of the table. Each Text pairs a language key with its English wording.
struct Wording {
  BoosterTypes Type;
  std::optional<ManagerRoles> Role;
  Text Name;
  Text Tooltip;
};

// The first that fits holds.
constexpr Wording Wordings[] = {
    {Duration, Bottling, Text{"boost-bottler-duration-label", "Bottling Rate"},
     Text{"boost-bottler-duration-tooltip", "The bottler fills its bottles faster."}},
    {Duration, Anywhere, Text{"boost-trim-time-label", "Trim Time"},
     Text{"boost-trim-time-tooltip", "The plants of this row are trimmed in less time."}},
    {Production, Bottling, Text{"boost-bottler-size-label", "Bottle Size"},
     Text{"boost-bottler-size-tooltip", "Every bottle holds more buds."}},
    {Production, Anywhere, Text{"boost-x-production-label", "Production"},
     Text{"boost-bud-production-tooltip", "Every table of the row yields more buds."}},
    {Automate, Anywhere, Text{"boost-automate-label", "Automate"},
     Text{"boost-automate-tooltip", "Collect your buds automatically!"}},
    {AddWorker, Anywhere, Text{"boost-add-worker-label", "Extra Workers"},
     Text{"boost-add-worker-tooltip", "More hands trim at every table of the row."}},
    {ConveyorSpeed, Anywhere, Text{"boost-conveyor-label", "Belt Speed"},
     Text{"boost-conveyor-tooltip", "The belt brings the bottles to the shop sooner."}},
    {CustomerRate, Anywhere, Text{"boost-customer-rate-label", "Customer Rate"},
     Text{"boost-customer-rate-tooltip", "Customers come to the counter sooner."}},
    {CustomerSpeed, Anywhere, Text{"boost-customer-speed-label", "Customer Speed"},
     Text{"boost-customer-rate-tooltip", "Customers come to the counter sooner."}},
    {SweeperSpeed, Anywhere, Text{"boost-sweeper-speed-label", "Sweeper Speed"},
     Text{"boost-sweeper-speed-tooltip", "The sweepers of this row walk faster."}},
    {Profit, Selling, Text{"boost-dispensary-sales-label", "Sale Price"},
     Text{"boost-dispensary-sales-tooltip", "Every sale brings in more cash."}},
    {Profit, Growing, Text{"boost-bud-production-label", "Bud Production"},
     Text{"boost-bud-production-tooltip", "Every table of the row yields more buds."}},
    {Profit, Anywhere, Text{"boost-x-profit-label", "Profit"},
     Text{"boost-x-profit-tooltip", "This room earns more."}},
    {UpgradeCost, Anywhere, Text{"boost-lower-costs-label", "Upgrade Cost"},
     Text{"boost-lower-costs-tooltip", "Upgrades here cost less during the shift."}},
    {TapProduction, Anywhere, Text{"boost-tap-label", "Production Per Tap"},
     Text{"boost-tap-tooltip", "Each of your taps gets more done."}},
    {AddSweeper, Anywhere, Text{"boost-add-sweeper-label", "Sweepers"},
     Text{"boost-add-sweeper-tooltip", "More sweepers carry this row's buds away."}},
    {SuperTap, Anywhere, Text{"boost-super-tap-label", "Super Taps"},
     Text{"boost-super-tap-tooltip", "One tap works at every table of the row."}},
    {VIPCustomers, Anywhere, Text{"boost-vip-customers-label", "VIP Customers"},
     Text{"boost-vip-customers-tooltip", "VIP Customers tip you with Gems or Tokins"}},
    {SuperBuds, Anywhere, Text{"boost-super-buds-label", "Super Buds"},
     Text{"boost-super-buds-tooltip", "Supersize your buds!"}},
    {Restock, Bottling, Text{"boost-restock-bottler-label", "Restock"},
     Text{"boost-restock-bottler-tooltip", "Restock your bottles!"}},
    {Restock, Selling, Text{"boost-restock-dispensary-label", "Restock"},
     Text{"boost-restock-dispensary-tooltip", "Restock your bottles!"}},
    {SuperBottles, Anywhere, Text{"boost-big-bottles-label", "Super Bottles"},
     Text{"boost-big-bottles-tooltip", "Supersize your bottles!"}},
};

// Takes the first row that fits. Profit, for example, is "Sale Price" in the dispensary, "Bud
// Production" in the grow room and "Profit" elsewhere. The result is null where no row fits, as
// for Restock in the grow room, which has rows for the bottling room and the dispensary alone.
const Wording* FindWording(const Booster& boost, ManagerRoles role) {
  const auto found = std::ranges::find_if(Wordings, [&](const Wording& wording) {
    // A row without a role takes on the role that was asked for, so the comparison holds for it in
    // any room.
    return wording.Type == boost.BoosterType && wording.Role.value_or(role) == role;
  });
  return found == std::end(Wordings) ? nullptr : found;
}

// The same boost type means three things by room. In the grow room the effect is a share taken
// off, so 0.25 reads "-25%". In the bottling room it becomes a rate, and anywhere else it is a
// number of seconds.
std::string DurationValue(float effect, ManagerRoles role) {
  if (role == Growing) return '-' + Engine::FixedText(effect * 100, 0) + '%';
  if (role != Bottling) return Time(effect);
  // The bottler's effect is the share of its time that is left, and it is named as a rate.
  return Engine::FloatText(effect > 0 ? std::rint(100 / effect) / 100 : 1) + 'x';
}

}  // namespace

std::string RoleTitle(ManagerRoles role) {
  if (role == Growing) return Lookup("popup-manager-growroom-title", "Grow Room Manager");
  if (role == Bottling) return Lookup("popup-manager-bottling-title", "Bottling Manager");
  return role == Selling ? Lookup("popup-manager-dispensary-title", "Dispensary Manager") : "";
}

std::string Time(double seconds) {
  return Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(seconds));
}

std::string GetBoostLabel(const Booster& boost, ManagerRoles role) {
  const Wording* wording = FindWording(boost, role);
  return wording ? Lookup(wording->Name) : "";
}

std::string GetBoostTooltipLabel(const Booster& boost, ManagerRoles role) {
  const Wording* wording = FindWording(boost, role);
  return wording ? Lookup(wording->Tooltip) : "";
}

// The types with a case of their own, apart from None, have a row that fits each room, so they
// need no look at the table. A new case for a type that is worded in some rooms only would have to
// ask FindWording first, to stay empty in the others.
std::string GetBoostValueLabel(const Booster& boost, ManagerRoles role) {
  using Engine::FloatText;
  const float effect = boost.BoosterEffect;
  switch (boost.BoosterType) {
    case None:
      return "";
    case Duration:
      return DurationValue(effect, role);
    case Automate:
    case AddWorker:
    case AddSweeper:
    case VIPCustomers:
      return FloatText(effect);
    case UpgradeCost:
      // The effect is a share of the cost, so 0.25 reads "-25%".
      return '-' + FloatText(effect * 100) + '%';
    case SuperTap:
      return Lookup("boost-super-tap-value", "Whole row");
    default:
      // Shown as a factor, but only where the boost has words: Restock gets a value in the
      // bottling room and an empty text in the grow room.
      return FindWording(boost, role) ? FloatText(effect) + 'x' : "";
  }
}

// The list is flat, with names at even places and their values right after them, so its length is
// always even and readers can step by two. It is empty when nothing changes and the card has no
// boosts with words.
std::vector<std::string> GetUpdatedValues(const ManagerState& card, ManagerRoles role) {
  const std::string top = Lookup("max-exclamation", "Max!");
  std::vector<std::string> texts;
  // Adds name and value together, which keeps the pairs from slipping.
  const auto add = [&](const std::string& name, const std::string& value) {
    texts.insert(texts.end(), {name, value});
  };
  // A duration that the next level leaves as it is adds no line, and the same goes for the
  // cooldown below.
  if (const int next = card.NextDuration(); next != card.Duration())
    add(Lookup("duration", "Duration"), next == 1 ? top : Time(next));
  // A cooldown that falls to 0 is worded as the top, since there is no time left to name.
  if (const int next = card.NextCooldown(); next != card.Cooldown())
    add(Lookup("cooldown", "Cooldown"), next == 0 ? top : Time(next));
  // Unlike the times, a boost is listed even if its value stays the same. With a current boost but
  // no next one it reads "Max!", and a slot that is empty on both sides is passed over.
  for (const auto& [now, next] :
       {std::pair(card.Boost(), card.NextBoost()), {card.Boost2(), card.NextBoost2()}}) {
    // The current boost gives the name if there is one, and the next one does so for a slot that
    // the next level opens.
    const std::string name = now || next ? GetBoostLabel(now ? *now : *next, role) : "";
    // A boost without words in this room has an empty name, and is left out rather than shown as a
    // value with no label.
    if (!name.empty()) add(name, next ? GetBoostValueLabel(*next, role) : top);
  }
  return texts;
}

}  // namespace Tovra::ManagerTexts
