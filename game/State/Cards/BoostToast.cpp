/*
 * Builds the text and icon for one boost from its type and its manager's role, falling back to a
 * general icon where no sprite is named.
 */
#include "game/State/Cards/BoostToast.h"

#include "game/Setting/ManagerSetting.h"

namespace Tovra {
namespace {

std::string_view SpriteNameOf(BoosterTypes type, ManagerRoles role) {
  switch (type) {
    case BoosterTypes::Duration:
      if (role == ManagerRoles::GrowRoom) return "Boost-Trim-Time";
      return role == ManagerRoles::StockRoom ? "Boost-Duration-White" : "";
    case BoosterTypes::CustomerRate:
    case BoosterTypes::CustomerSpeed:
    case BoosterTypes::VIPCustomers:
      return "Icon-Customer-Rate";
    case BoosterTypes::Profit:
      return role == ManagerRoles::GrowRoom ? "Product32-Bud" : "";
    case BoosterTypes::UpgradeCost:
      return "ui_icon_cash_upgrade";
    case BoosterTypes::AddSweeper:
      return "Tray";
    default:
      return {};
  }
}

}  // namespace

// Manager is declared first and so is set first; the text and sprite name read the role through
// it, as the parameter has been moved from by then.
BoostToast::BoostToast(const Booster& boost, Engine::Ptr<ManagerSetting> manager)
    : Manager(std::move(manager)),
      Text(boost.ToReadable(Manager->Role)),
      SpriteName(SpriteNameOf(boost.BoosterType, Manager->Role)) {
  // A Profit boost outside the grow room, for example, has no sprite name and shows CountryCash.
  if (SpriteName.empty())
    Icon = boost.BoosterType == BoosterTypes::Profit ? Icons::CountryCash : Icons::ManagerHead;
}

}  // namespace Tovra
