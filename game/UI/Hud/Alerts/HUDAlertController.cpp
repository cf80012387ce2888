/*
 * Decides which of the registered kinds stand in the HUD's row, and when. Timed polls ask whether
 * a kind should alert; wanted ones go into _pending, sorted by priority, and CheckPendingAlerts
 * moves at most one per turn from its front into _icons, if need be in place of a less important
 * icon. Remove takes a kind out of both lists and notes the time from which its cooldown counts.
 * Both lists lead to kinds by address, so all kinds have to be registered before Started runs.
 */
#include "game/UI/Hud/Alerts/HUDAlertController.h"

#include <algorithm>
#include <utility>

#include "engine/Drawing/View.h"
#include "engine/Interface/Button.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "engine/Tweens/Tweens.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/ReplantingModeManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/HUDAlertSetting.h"
#include "game/Setting/Features/TutorialTriggerSettings.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Hud/Alerts/HUDAlertIcon.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

using namespace Engine;

const ComponentRegistration<HUDAlertController> RegisteredHUDAlertController;

constexpr double CheapPeriod = 2;
// For all of them together.
constexpr double ExpensiveRound = 10;
// At most one icon appears per turn, so several that wait come in one after the other.
constexpr double ShowPeriod = 0.25;
constexpr float SlideSeconds = 0.5f;
// From the middle of the screen, so that it slides in from the right.
constexpr float FirstX = 200;

// Global kinds keep their times with the player's guidance, the others with the current location.
// The same kind may therefore be on cooldown in one location and free in the next.
OrderedMap<std::string, PastMoment>& LastShownTimes(const HUDAlertKind& kind) {
  GameState& game = *BaseComponent::gameState();
  return kind.IsGlobal ? game.Guidance->GlobalHudAlertLastShownTimeLookup
                       : game.CurrentLocationState()->HudAlertLastShownTimeLookup;
}

bool IsOnCooldown(const HUDAlertKind& kind) {
  // Whoever left it may have another try.
  if (kind.IsForLesson()) return false;
  // A kind that was never removed has no entry and is free. The limit itself still counts as
  // cooldown: with 60, an alert is free only after more than 60.
  const PastMoment* last = LastShownTimes(kind).Find(kind.Type);
  return last && static_cast<double>(kind.Cooldown()) >= static_cast<double>(TimeManager::TimeSince(*last));
}

// Smaller numbers matter more. A lesson that waits for its tap gets 0, and so goes ahead of any
// kind with a positive priority.
int PriorityOf(const HUDAlertKind* kind) {
  return kind->IsForLesson() || !kind->Setting() ? 0 : kind->Setting()->Priority;
}

}  // namespace

// Before a game is loaded there is no trigger, and the answer is no.
bool HUDAlertController::IsEligibleForAlerts() {
  const auto trigger = gameState() ? TutorialTriggerSettings::ById("HUDAlerts") : nullptr;
  // Whoever has used one keeps them, also while a renovated location is built up again.
  return trigger && (gameState()->Guidance->HasCompletedHUDAlertTutorial || trigger->AreConditionsMet());
}

int HUDAlertController::MaxHUDAlertsForLocation() {
  return defaultSettings().MaxHUDAlerts - (EventManager::IsCurrentLocationEvent() ? 1 : 0);
}

bool HUDAlertController::IsAlertTypeVisible(std::string_view type) const {
  return std::ranges::count(_pending, type, &HUDAlertKind::Type) > 0 || FindUIForAlert(type);
}

Ref<HUDAlertIcon> HUDAlertController::FindUIForAlert(std::string_view type) const {
  const auto found = std::ranges::find_if(_icons, [&](const auto& icon) { return icon->Kind->Type == type; });
  return found == _icons.end() ? nullptr : *found;
}

void HUDAlertController::ClearAlert(std::string_view type) {
  // An unknown type is ignored. A known one gets its cooldown even if it was neither shown nor
  // waiting.
  const auto kind = std::ranges::find(HUDAlertKinds(), type, &HUDAlertKind::Type);
  if (kind != HUDAlertKinds().end()) Remove(*kind, Cause::Ended);
}

void HUDAlertController::OpenAlert(const HUDAlertKind& kind) {
  SoundManager::Play("UI-Button");
  // First, so that whatever opens can save that it has been dealt.
  Remove(kind, Cause::Ended);
  kind.Open();
  gameState()->Guidance->HasCompletedHUDAlertTutorial = true;
  GameEvents::Trigger_OnHUDAlertTapped();
}

void HUDAlertController::Started() {
  _pending.reserve(HUDAlertKinds().size());
  _icons.reserve(HUDAlertKinds().size());
  const auto expensive = std::ranges::count(HUDAlertKinds(), true, &HUDAlertKind::IsExpensive);
  Routines::Every(*this, 0, CheapPeriod, [this] { PollForCheapAlerts(); });
  // Divides the round among the expensive kinds: with five of them one is asked every 2 seconds,
  // and each comes up again after 10.
  Routines::Every(*this, 0, ExpensiveRound / static_cast<double>(expensive),
                  [this] { PollNextExpensiveAlert(); });
  Routines::Every(*this, ShowPeriod, ShowPeriod, [this] { CheckPendingAlerts(); });
  GameEvents::OnLocationChanged.Subscribe(*this, &HUDAlertController::OnLocationChanged);
  GameEvents::OnPopupStateChanged.Subscribe(*this, &HUDAlertController::OnModeChanged);
  GameEvents::OnReplantingModeChanged.Subscribe(*this, &HUDAlertController::OnModeChanged);
}

void HUDAlertController::Fields(FieldList& f) {
  f("AlertIconPrefab", AlertIconPrefab);
  f("IconRoot", IconRoot);
  f("IconXSpacing", IconXSpacing);
}

// Icons cleared here do not pass through Remove, so no cooldown starts and they may return as soon
// as the player is eligible again.
void HUDAlertController::RefreshEligibility() {
  _isEligible = IsEligibleForAlerts();
  if (_isEligible) return;
  _pending.clear();
  for (const Ref<HUDAlertIcon>& icon : std::exchange(_icons, {})) icon->Object().Destroy();
}

void HUDAlertController::PollForCheapAlerts() {
  RefreshEligibility();
  if (!_isEligible) return;
  for (const HUDAlertKind& kind : HUDAlertKinds()) {
    if (!kind.IsExpensive) Poll(kind, Cause::Ended);
  }
}

// Goes round the whole list and stops at the next expensive kind, so at least one has to be
// registered for the loop to end. It relies on the eligibility that the cheap poll has last found.
void HUDAlertController::PollNextExpensiveAlert() {
  const std::span<const HUDAlertKind> kinds = HUDAlertKinds();
  do {
    _lastExpensive = (_lastExpensive + 1) % kinds.size();
  } while (!kinds[_lastExpensive].IsExpensive);
  if (_isEligible) Poll(kinds[_lastExpensive], Cause::Ended);
}

void HUDAlertController::Poll(const HUDAlertKind& kind, Cause cause) {
  const bool isThere = IsAlertTypeVisible(kind.Type);
  // The kind's own condition comes last, so it is not asked without a row in the configuration or
  // during the cooldown.
  const bool isWanted = kind.Setting() && !IsOnCooldown(kind) && kind.ShouldAlert();
  if (isThere && !isWanted) Remove(kind, cause);
  if (!isThere && isWanted) Queue(kind);
  // The next deal may have followed on the one that it was for.
  if (const Ref<HUDAlertIcon> icon = FindUIForAlert(kind.Type)) icon->RefreshPicture();
}

void HUDAlertController::CheckPendingAlerts() {
  if (_pending.empty() || Screens::IsAnyVisible() || TimeManager::IsSyncing()) return;
  const bool isFull = std::ssize(_icons) >= MaxHUDAlertsForLocation();
  // A full row gives way only to something more important; otherwise the front waits, and with it
  // all behind it.
  const HUDAlertKind* leaving = isFull ? FindLesserThan(*_pending.front()) : nullptr;
  if (isFull && !leaving) return;
  // A screen has kept it waiting, on which it may have ended.
  if (!_pending.front()->ShouldAlert()) return static_cast<void>(_pending.erase(_pending.begin()));
  // The icon that makes room has not ended, so it goes back to waiting without a cooldown. Its
  // priority number is larger than that of the front, so it lands behind it and the front stays
  // the one to show.
  if (leaving) {
    TakeDown(*leaving);
    Queue(*leaving);
  }
  // Taken after an icon has made room, so that the sound fits the new icon's place: with one icon
  // there and room for four it is 0.25.
  const float place = static_cast<float>(_icons.size()) / static_cast<float>(MaxHUDAlertsForLocation());
  SoundManager::PlayRising("Hud-Alert", place, 0);
  HUDAlertIcon& icon = Instantiate(*AlertIconPrefab, *IconRoot);
  // Has to be set before the icon's Started runs, which reads it for picture and name.
  icon.Kind = _pending.front();
  icon.Object().SetName(std::string(icon.Kind->Type));
  _pending.erase(_pending.begin());
  _icons.emplace_back(icon);
  icon.transform().SetWorldPosition({View::Center().X + FirstX, icon.transform().WorldPosition().Y});
  UpdateAlertLayout();
  GameEvents::Trigger_OnHUDAlertShown(icon);
}

// Among equals the one shown first is chosen, and an equal priority does not push it out. With
// icons of 20, 50 and 50, a kind of 30 replaces the first 50, but another 50 has to wait.
const HUDAlertKind* HUDAlertController::FindLesserThan(const HUDAlertKind& kind) const {
  const auto least =
      std::ranges::max_element(_icons, {}, [](const auto& icon) { return PriorityOf(icon->Kind); });
  return least != _icons.end() && PriorityOf(&kind) < PriorityOf((*least)->Kind) ? (*least)->Kind : nullptr;
}

void HUDAlertController::Queue(const HUDAlertKind& kind) {
  // Goes behind those of equal priority, so they keep the order in which they came: a new 20 among
  // 10, 20 and 30 lands just before the 30.
  _pending.insert(std::ranges::upper_bound(_pending, PriorityOf(&kind), {}, PriorityOf), &kind);
}

void HUDAlertController::TakeDown(const HUDAlertKind& kind) {
  const Ref<HUDAlertIcon> icon = FindUIForAlert(kind.Type);
  if (!icon) return;
  std::erase(_icons, icon);
  icon->Object().Destroy();
  UpdateAlertLayout();
}

// A kind that was only waiting gets its cooldown as well.
void HUDAlertController::Remove(const HUDAlertKind& kind, Cause cause) {
  std::erase(_pending, &kind);
  TakeDown(kind);
  // What was left behind has not ended, and the new location has never shown it.
  if (cause == Cause::Travelled && !kind.IsGlobal) return;
  LastShownTimes(kind).Set(kind.Type, TimeManager::Time());
}

void HUDAlertController::OnLocationChanged() {
  RefreshEligibility();
  if (!_isEligible) return;
  // Asks the expensive kinds too, instead of waiting for their turn, so that nothing from the old
  // location stays in the row.
  for (const HUDAlertKind& kind : HUDAlertKinds()) Poll(kind, Cause::Travelled);
  for (const Ref<HUDAlertIcon>& icon : _icons) icon->Refresh();
}

void HUDAlertController::OnModeChanged() {
  // Only hides the row. Polling goes on behind it, and the icons keep their places.
  IconRoot->SetActive(!Screens::IsAnyVisible() && !ReplantingModeManager::Instance()->IsReplanting());
}

void HUDAlertController::UpdateAlertLayout() {
  for (std::size_t place = 0; place < _icons.size(); place++) {
    const Ref<Button> button = FindBelow<Button>(_icons[place]->Object());
    // Further taps there are meant for the one before it.
    const auto showAnew = [button] {
      if (button) button->ShowAnew();
    };
    showAnew();
    // The places follow from the order in _icons: with a spacing of 100 the first three slide to
    // 0, 100 and 200. When one is taken down, those after it close the gap.
    TweenX(_icons[place], IconXSpacing * static_cast<float>(place), SlideSeconds).OnComplete(showAnew);
  }
}

}  // namespace Tovra
