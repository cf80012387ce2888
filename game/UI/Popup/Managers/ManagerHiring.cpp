/*
 * Works out what keeps one manager from a shift at one location, and prices the way past it: cash
 * to buy, gems to skip a cooldown, or gems to be used again. Resting and being reused exclude each
 * other, because the first needs the reuse logic to be absent and the second needs it to be
 * present. The functions keep no state of their own, and Unlock is the one that writes to the
 * location state it is given.
 */
#include "game/UI/Popup/Managers/ManagerHiring.h"

#include "game/Economy/RateMarks.h"
#include "game/Managers/TimerManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/ManagerSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/Util/Strings.h"

namespace Tovra::ManagerHiring {
namespace {

// Skips and reuses both come through here, so they share one SpentOn key and category and differ
// just in price and question. {0} in the question is the gems and {1} the manager's name.
GemPurchase Purchase(const ManagerLocationState& manager, int gems, const std::string& question) {
  const ManagerSetting& setting = *manager.Setting();
  return {.Gems = gems,
          .Description = Strings::Format(question, {std::to_string(gems), setting.Name}),
          .Icon = setting.HeadSprite(),
          .SpentOn = "Manager-Skip-Cooldown-" + setting.Key,
          .SpendCategory = "TimeSkipManagerCooldown"};
}

}  // namespace

bool IsForSale(const ManagerLocationState& manager) {
  return !manager.HasUnlocked && manager.Setting()->RequiresCashPurchase();
}

double CashPrice(const ManagerLocationState& manager) {
  return manager.Setting()->CostAtLocation(manager.LocationId);
}

void Unlock(ManagerLocationState& manager) {
  manager.HasUnlocked = true;
  const auto& card = manager.managerState();
  // The location is marked by now, even if there is no card. A card unlocked elsewhere keeps its
  // level, and the rates are not marked as changed for it.
  if (!card || card->IsUnlocked()) return;
  card->Level = 1;
  RateMarks::EverythingChanged();
}

bool IsResting(const ManagerLocationState& manager) {
  return manager.IsCooldownActive() && !manager.managerReuseLogic().HasReuseLogic();
}

int SkipPrice(const ManagerLocationState& manager) {
  return TimerManager::Instance()->GemCostToSkip(manager.CooldownTimeLeft());
}

GemPurchase SkipPurchase(const ManagerLocationState& manager) {
  return Purchase(
      manager, SkipPrice(manager),
      Language::Lookup("popup-manager-confirm-purchase", "Spend {0} Gems to skip {1}'s boost cooldown?"));
}

bool IsReused(const ManagerLocationState& manager) {
  const ManagerReuseLogic reuse = manager.managerReuseLogic();
  // CheckReuseTimer is true once the window is over, so a price applies only while it is still
  // false.
  return reuse.HasReuseLogic() && !IsForSale(manager) && !manager.IsBoostActive() && !reuse.CheckReuseTimer();
}

GemPurchase ReusePurchase(const ManagerLocationState& manager) {
  const ManagerReuseLogic reuse = manager.managerReuseLogic();
  return Purchase(manager, reuse.GetReusePrice(reuse.GetCurrentReuseStep()),
                  Language::Lookup("popup-manager-confirm-purchase-reuse", "Spend {0} gems to use {1} now."));
}

void CloseLapsedReuse(const ManagerLocationState& manager) {
  const ManagerReuseLogic reuse = manager.managerReuseLogic();
  if (reuse.HasReuseLogic() && reuse.CheckReuseTimer()) reuse.ResetReuseLogic();
}

}  // namespace Tovra::ManagerHiring
