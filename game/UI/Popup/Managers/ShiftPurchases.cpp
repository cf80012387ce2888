/*
 * Builds the gem purchases that put a manager back to work early. Skip is priced by the cooldown
 * time left and Reuse by the current reuse step; both go through one helper that adds the
 * question, picture, warning and spending labels.
 */
#include "game/UI/Popup/Managers/ShiftPurchases.h"

#include "game/Economy/Prospect.h"
#include "game/Gameplay/Rooms/RoomGuide.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/ManagerSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/Util/Strings.h"

namespace Tovra::ShiftPurchases {
namespace {

// The price fills {0} and the name {1}, so 5 gems reads "Spend 5 Gems to skip ...". Skip and Reuse
// share the spending labels, which therefore don't tell them apart.
GemPurchase Purchase(const ManagerLocationState& manager, const ManagerHiring::Post& post, int gems,
                     const std::string& question) {
  const ManagerSetting& setting = *manager.Setting();
  return {.Gems = gems,
          .Description = Strings::Format(question, {std::to_string(gems), setting.Name}),
          .Warning = RoomGuide::WhyNoProfit(ManagerHiring::ProspectOfShift(post, manager).HeldUpBy()),
          .Icon = setting.HeadSprite(),
          .SpentOn = "Manager-Skip-Cooldown-" + setting.Key,
          .SpendCategory = "TimeSkipManagerCooldown"};
}

}  // namespace

// Depends on the time left at the call, so a price kept from earlier may no longer match.
int SkipPrice(const ManagerLocationState& manager) {
  return TimerManager::Instance()->GemCostToSkip(manager.CooldownTimeLeft());
}

GemPurchase Skip(const ManagerLocationState& manager, const ManagerHiring::Post& post) {
  return Purchase(
      manager, post, SkipPrice(manager),
      Language::Lookup("popup-manager-confirm-purchase", "Spend {0} Gems to skip {1}'s boost cooldown?"));
}

GemPurchase Reuse(const ManagerLocationState& manager, const ManagerHiring::Post& post) {
  const ManagerReuseLogic reuse = manager.managerReuseLogic();
  return Purchase(manager, post, reuse.GetReusePrice(reuse.GetCurrentReuseStep()),
                  Language::Lookup("popup-manager-confirm-purchase-reuse", "Spend {0} gems to use {1} now."));
}

}  // namespace Tovra::ShiftPurchases
