/*
 * Hands out an event's tutorial gifts, a consumable boost and skill points, each guarded by a flag
 * in the event's state that is set on the first call.
 */
#include "game/State/Event/EventGifts.h"

#include <utility>

#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Event/EventState.h"
#include "game/State/Rewards/InventoryManager.h"

namespace Tovra {

Engine::Ptr<ConsumableBoostSetting> EventGifts::BoostOf(const EventState& event) {
  const auto& setting = event.eventSetting();
  const auto balance = setting ? setting->BalanceSettings() : nullptr;
  if (!balance) return {};
  return GameSettingsManager::FindConsumableBoostForEvent(balance->TutorialBoostDropId, setting);
}

Engine::Ptr<ConsumableBoostSetting> EventGifts::GiveBoost(EventState& event) {
  // The exchange sets the mark and returns its old value in one step. An event without a boost is
  // marked too, so one configured later is not given.
  if (std::exchange(event.HasSeenFertilizerTutorial, true)) return {};
  const auto boost = BoostOf(event);
  if (boost) InventoryManager::AddItemAtLocation(boost->Key, 1, event.Key, "tutorial");
  return boost;
}

int EventGifts::GiveSkillPoints(EventState& event) {
  const auto& setting = event.eventSetting();
  // The mark must stand first in the condition, since in a later place it would be skipped
  // whenever the setting is missing.
  if (std::exchange(event.HasSeenSkillTutorial, true) || !setting || !setting->Kind().HasOwnSkillTree)
    return 0;
  const int points = GameSettingsManager::Defaults().SkillEventTutorialPoints;
  event.AddSkillPoints(points, "event-skill-tutorial-step2");
  return points;
}

}  // namespace Tovra
