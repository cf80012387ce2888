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

constexpr auto Growing = ManagerRoles::GrowRoom;
constexpr auto Bottling = ManagerRoles::StockRoom;
constexpr auto Selling = ManagerRoles::Dispensary;
constexpr std::nullopt_t Anywhere = std::nullopt;

struct Wording {
  BoosterTypes Type;
  std::optional<ManagerRoles> Role;
  const char* NameKey;
  const char* Name;
  const char* TooltipKey;
  const char* Tooltip = "";
};

// The first that fits holds.
constexpr Wording Wordings[] = {
    {Duration, Bottling, "boost-bottler-duration-label", "Bottling Rate", "boost-bottler-duration-tooltip"},
    {Duration, Anywhere, "boost-trim-time-label", "Trim Time", "boost-trim-time-tooltip"},
    {Production, Bottling, "boost-bottler-size-label", "Bottle Size", "boost-bottler-size-tooltip"},
    {Production, Anywhere, "boost-x-production-label", "Production", "boost-bud-production-tooltip"},
    {Automate, Anywhere, "", "Automate", "", "Collect your buds automatically!"},
    {AddWorker, Anywhere, "boost-add-worker-label", "Extra Workers", "boost-add-worker-tooltip"},
    {ConveyorSpeed, Anywhere, "boost-conveyor-label", "Belt Speed", "boost-conveyor-tooltip"},
    {CustomerRate, Anywhere, "boost-customer-rate-label", "Customer Rate", "boost-customer-rate-tooltip"},
    {CustomerSpeed, Anywhere, "boost-customer-speed-label", "Customer Speed", "boost-customer-rate-tooltip"},
    {SweeperSpeed, Anywhere, "boost-sweeper-speed-label", "Sweeper Speed", "boost-sweeper-speed-tooltip"},
    {Profit, Selling, "boost-dispensary-sales-label", "Sale Price", "boost-dispensary-sales-tooltip"},
    {Profit, Growing, "boost-bud-production-label", "Bud Production", "boost-bud-production-tooltip"},
    {Profit, Anywhere, "", "Profit", "boost-x-profit-tooltip"},
    {UpgradeCost, Anywhere, "boost-lower-costs-label", "Upgrade Cost", "boost-lower-costs-tooltip"},
    {TapProduction, Anywhere, "boost-tap-label", "Production Per Tap", "boost-tap-tooltip"},
    {AddSweeper, Anywhere, "boost-add-sweeper-label", "Sweepers", "boost-add-sweeper-tooltip"},
    {SuperTap, Anywhere, "boost-super-tap-label", "Super Taps", "boost-super-tap-tooltip",
     "Tap to collect from all rows at the same time!"},
    {VIPCustomers, Anywhere, "boost-vip-customers-label", "VIP Customers", "boost-vip-customers-tooltip",
     "VIP Customers tip you with Gems or Tokins"},
    {SuperBuds, Anywhere, "boost-super-buds-label", "Super Buds", "boost-super-buds-tooltip",
     "Supersize your buds!"},
    {Restock, Bottling, "boost-restock-bottler-label", "Restock", "boost-restock-bottler-tooltip",
     "Restock your bottles!"},
    {Restock, Selling, "boost-restock-dispensary-label", "Restock", "boost-restock-dispensary-tooltip",
     "Restock your bottles!"},
    {SuperBottles, Anywhere, "boost-big-bottles-label", "Super Bottles", "boost-big-bottles-tooltip",
     "Supersize your bottles!"},
};

const Wording* FindWording(const Booster& boost, ManagerRoles role) {
  const auto found = std::ranges::find_if(Wordings, [&](const Wording& wording) {
    return wording.Type == boost.BoosterType && wording.Role.value_or(role) == role;
  });
  return found == std::end(Wordings) ? nullptr : found;
}

std::string Translated(std::string_view key, std::string_view text) {
  return key.empty() ? std::string(text) : Lookup(key, text);
}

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
  return wording ? Translated(wording->NameKey, wording->Name) : "";
}

std::string GetBoostTooltipLabel(const Booster& boost, ManagerRoles role) {
  const Wording* wording = FindWording(boost, role);
  return wording ? Translated(wording->TooltipKey, wording->Tooltip) : "";
}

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
      return '-' + FloatText(effect * 100) + '%';
    case SuperTap:
      return "5 Rows";
    case Restock:
      return '+' + FloatText(effect) + '%';
    default:
      return FindWording(boost, role) ? FloatText(effect) + 'x' : "";
  }
}

std::vector<std::string> GetUpdatedValues(const ManagerState& card, ManagerRoles role) {
  const std::string top = Lookup("max-exclamation", "Max!");
  std::vector<std::string> texts;
  const auto add = [&](const std::string& name, const std::string& value) {
    texts.insert(texts.end(), {name, value});
  };
  if (const int next = card.NextDuration(); next != card.Duration())
    add(Lookup("duration", "Duration"), next == 1 ? top : Time(next));
  if (const int next = card.NextCooldown(); next != card.Cooldown())
    add(Lookup("cooldown", "Cooldown"), next == 0 ? top : Time(next));
  for (const auto& [now, next] :
       {std::pair(card.Boost(), card.NextBoost()), {card.Boost2(), card.NextBoost2()}}) {
    const std::string name = now || next ? GetBoostLabel(now ? *now : *next, role) : "";
    if (!name.empty()) add(name, next ? GetBoostValueLabel(*next, role) : top);
  }
  return texts;
}

}  // namespace Tovra::ManagerTexts
