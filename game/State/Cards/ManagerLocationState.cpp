/*
 * Moves one placed manager between ready, boosting and cooling down. The phase itself is not
 * stored: it is read from two named countdowns, and the actions at the end remove one and set the
 * other. Boosts, durations and cool-downs come from the player's card through AskCard, so they
 * follow the level of that card. The timer names are built on first use and then kept, so the
 * location and the ids have to be filled in before a timer is asked for.
 */
#include "game/State/Cards/ManagerLocationState.h"

#include <algorithm>

#include "engine/Records/FieldList.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/RewardPresentation.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Index/RecordIndex.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/ManagerSetting.h"
#include "game/State/Cards/BoostToast.h"
#include "game/State/Cards/ManagerBoostQuery.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Countdowns.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

// Without a card, the answer's empty value.
template <class Question, class... Arguments>
auto AskCard(const ManagerLocationState& manager, Question question, const Arguments&... arguments) {
  const auto& card = manager.managerState();
  return card ? (*card.*question)(arguments...) : decltype((*card.*question)(arguments...))();
}

// Nothing caps the share at 1. With 30 of 120 seconds left it is 0.25; a length of zero gives 0
// instead of a division by zero.
float ShareLeft(double seconds, int wholeSeconds) {
  return wholeSeconds > 0 ? static_cast<float>(seconds / wholeSeconds) : 0;
}

}  // namespace

// The timer names and remembered positions are not listed, as they can be worked out again from
// these fields.
void ManagerLocationState::Fields(Engine::FieldList& f) {
  f("l", LocationId);
  f("id", ManagerId);
  f("key", ManagerKey);
  f("hp", HasUnlocked);
  f("c", CountValue);
}

const Engine::Ptr<ManagerSetting>& ManagerLocationState::Setting() const {
  // The main table is tried first. Only a key it does not have goes on to the lookup that takes
  // the location as well.
  if (const auto& main =
          _setting.Get([this]() -> auto& { return Sources::Main().Managers.Find(ManagerKey); }))
    return main;
  const auto& setting = GameSettingsManager::FindManager(ManagerKey, LocationId);
  // The exchange sets the flag while reading it and is reached only when the setting is missing,
  // so each object warns at most once.
  if (!setting && !std::exchange(_hasReportedMissingSetting, true))
    Quelmar::Dev::LogWarning("Unable to find setting for Manager: " + ManagerKey +
                             ", location: " + LocationId);
  return setting;
}

ManagerRoles ManagerLocationState::Role() const {
  const auto& setting = Setting();
  return setting ? setting->Role : ManagerRoles::None;
}

const Engine::Ptr<ManagerState>& ManagerLocationState::managerState() const {
  GameState* game = gameState().Get();
  // The method returns a reference, so a lasting empty pointer is needed here, not a temporary
  // one.
  if (!game) return NoRecord<ManagerState>;
  // An event location skips the search among the business's own cards; its card comes from the
  // call below, which is also given the location.
  const auto* card = GameSettingsManager::IsEventId(LocationId)
                         ? nullptr
                         : game->Business->AllManagers.Find(ManagerKey, _cardPosition);
  return card && *card ? *card : game->FindOrCreateManagerState(ManagerKey, LocationId);
}

Engine::Ptr<GrowLocationState> ManagerLocationState::locationState() const {
  return gameState() ? gameState()->FindOrCreateLocationState(LocationId) : nullptr;
}

bool ManagerLocationState::IsUnlocked() const {
  // The cash flag counts only for managers that are sold for cash; for others the card decides.
  // The card is looked up without managerState(), which would create a missing one just because
  // somebody asked.
  if (HasUnlocked && Setting() && Setting()->RequiresCashPurchase()) return true;
  if (!gameState()) return false;
  const auto& card = gameState()->FindManagerState(ManagerKey, LocationId);
  return card && card->IsUnlocked();
}

Engine::Ptr<Booster> ManagerLocationState::Boost() const { return AskCard(*this, &ManagerState::Boost); }
Engine::Ptr<Booster> ManagerLocationState::Boost2() const { return AskCard(*this, &ManagerState::Boost2); }
Engine::Ptr<Booster> ManagerLocationState::NextBoost() const {
  return AskCard(*this, &ManagerState::NextBoost);
}
Engine::Ptr<Booster> ManagerLocationState::NextBoost2() const {
  return AskCard(*this, &ManagerState::NextBoost2);
}
BoosterPair ManagerLocationState::AllBoosts() const { return AskCard(*this, &ManagerState::AllBoosts); }
int ManagerLocationState::Duration() const { return AskCard(*this, &ManagerState::Duration); }
int ManagerLocationState::NextDuration() const { return AskCard(*this, &ManagerState::NextDuration); }
int ManagerLocationState::Cooldown() const { return AskCard(*this, &ManagerState::Cooldown, LocationId); }
int ManagerLocationState::NextCooldown() const {
  return AskCard(*this, &ManagerState::NextCooldown, LocationId);
}

const std::string& ManagerLocationState::ActiveTimerId() const { return TimerId(_activeTimerId, "_act"); }
const std::string& ManagerLocationState::CooldownTimerId() const {
  return TimerId(_cooldownTimerId, "_cool");
}
const std::string& ManagerLocationState::ReuseTimerId() const {
  // Built from the country and the key, without LocationId, which is why placements share it:
  // country "a" and key "b" give "location_a.manager_b_reuseCoolDown". While the setting is
  // missing the name stays empty, and the next call tries again.
  if (_reuseTimerId.empty() && Setting())
    _reuseTimerId = "location_" + Setting()->CountryId + ".manager_" + Setting()->Key + "_reuseCoolDown";
  return _reuseTimerId;
}

double ManagerLocationState::ActiveTimeLeft() const {
  const double* left =
      gameState() ? gameState()->Business->CountdownTimers.Find(ActiveTimerId(), _activeTimerPosition)
                  : nullptr;
  return left ? std::max(0.0, *left) : 0;
}
// With the active countdown at -20 and a cool-down of 60 seconds, 40 are left, just as if the
// cool-down had begun when the boost ran out.
double ManagerLocationState::CooldownTimeLeft() const {
  // A shift that ended while the player was elsewhere has its cool-down yet to be started.
  const double left = Countdowns::HasFinished(ActiveTimerId(), false)
                          ? Countdowns::GetTimeLeft(ActiveTimerId()) + Cooldown()
                          : Countdowns::GetTimeLeft(CooldownTimerId());
  return std::max(0.0, left);
}

float ManagerLocationState::ActivePercentCompleted() const { return ShareLeft(ActiveTimeLeft(), Duration()); }
float ManagerLocationState::CooldownPercentFilled() const {
  // Rises from 0 to 1: with 45 of 60 seconds left it is 0.25. A manager without a cool-down counts
  // as filled.
  return 1 - ShareLeft(CooldownTimeLeft(), Cooldown());
}

void ManagerLocationState::ActivateBoost() {
  // Requires that a shared pointer already owns this object. Holding one here keeps it alive until
  // the event has been raised.
  const Engine::Ptr<ManagerLocationState> self(shared_from_this());
  const Engine::Ptr<ManagerState> card = managerState();
  // A running boost is neither restarted nor prolonged.
  if (!card || IsBoostActive()) return;
  Countdowns::RemoveTimer(CooldownTimerId());
  Countdowns::SetTimeLeft(ActiveTimerId(), card->Duration());
  card->ActivatedCount = SafeConvert::SaturatingAdd(card->ActivatedCount, 1);

  Presentation::Current().PlaySound("PowerupActivated");
  for (const Booster& boost : card->AllBoosts()) {
    // Only a VIP boost writes the count; other types leave the earlier number standing. If both
    // boosts are of this type, the second one's count remains.
    if (boost.BoosterType == BoosterTypes::VIPCustomers)
      CountValue = ManagerBoostQuery::Count(boost.BoosterEffect);
    if (Setting()) Presentation::Current().Rewards().ShowBoostToast(BoostToast(boost, Setting()));
  }
  // Raised last, so that listeners find the timer, the activation count and the customers already
  // up to date.
  GameEvents::Trigger_ManagerActivated(self);
}

void ManagerLocationState::StartCooldown(double secondsPassed) {
  // The active timer has to go: while a finished one exists, CooldownTimeLeft works from it and
  // ignores the cool-down timer set next.
  Countdowns::RemoveTimer(ActiveTimerId());
  // A cool-down of 60 with 20 seconds passed starts at 40. If more has passed than the cool-down
  // lasts, the value is negative and CooldownTimeLeft reports 0.
  Countdowns::SetTimeLeft(CooldownTimerId(), Cooldown() - secondsPassed);
  GameEvents::Trigger_ManagerDeactivated(Engine::Ptr<ManagerLocationState>(shared_from_this()));
}

// Makes the manager ready at once, also out of a running boost, and raises no deactivation event.
void ManagerLocationState::ResetCooldown() {
  Countdowns::RemoveTimer(ActiveTimerId());
  Countdowns::SetTimeLeft(CooldownTimerId(), 0);
}

// Location "7" and placement 3 with "_act" give "l7.mgr_3_act". The name is not rebuilt if the ids
// change afterwards.
const std::string& ManagerLocationState::TimerId(std::string& kept, std::string_view suffix) const {
  if (kept.empty()) kept = 'l' + LocationId + ".mgr_" + std::to_string(ManagerId) + std::string(suffix);
  return kept;
}

}  // namespace Tovra
