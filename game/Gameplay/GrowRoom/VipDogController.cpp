/*
 * Runs the dog's moods, his bark and what a tap on him brings. Step adds up the seconds since he
 * last barked or was shown, asks Mood what fits them, and sends a trigger only when the mood
 * changes. Bark sets the count to zero and the mood to Idle, on which both Mood and Tapped build.
 */
#include "game/Gameplay/GrowRoom/VipDogController.h"

#include "engine/Clips/Animator.h"
#include "engine/Core/Clock.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<VipDogController> RegisteredVipDogController;

constexpr float SecondsAwake = 5;
constexpr float SecondsUntilSitting = 15;
constexpr float SecondsUntilSleeping = 120;

}  // namespace

void VipDogController::Show() {
  Object().SetActive(true);
  // An empty mood equals none that Mood returns, so the next step sends a trigger unless Bark sets
  // Idle first.
  _mood = {};
  _secondsAlone = 0;
  if (VIPManager::IsVipUser()) Bark();
}

void VipDogController::Hide() { Object().SetActive(false); }

void VipDogController::Tapped(const Engine::Touch&) {
  // However quickly he is stroked.
  const bool hasBarked = _mood == "Idle" && _figure->CurrentClipName() != "Bark";
  SoundManager::Play(VIPManager::GemsToCollect() > 0 ? "Dog-Bark-Playful" : "Dog-Bark");
  Bark();
  if (VIPManager::GemsToCollect() > 0) {
    VIPManager::CollectGems();
  } else if (VIPManager::IsVipUser()) {
    Screens::Show("PopupVIPStatus", {.Source = "dog"});
  } else if (hasBarked && VIPManager::AvailableToPurchase()) {
    Screens::Show("PopupVIPOffer", {.Source = "dog"});
  }
}

void VipDogController::Started() {
  GameEvents::OnVIPSubscriptionChanged.Subscribe(*this, &VipDogController::Show);
}

void VipDogController::Step() {
  _secondsAlone += Engine::Clock::Current().FrameSeconds();
  const std::string_view mood = Mood();
  if (mood != _mood) _figure->SetTrigger(mood);
  _mood = mood;
  _crown->SetActive(VIPManager::IsVipUser());
  _bubble->SetActive(VIPManager::GemsToCollect() > 0);
}

void VipDogController::Fields(Engine::FieldList& f) {
  f("Figure", _figure);
  f("Crown", _crown);
  f("Bubble", _bubble);
}

void VipDogController::Bark() {
  _secondsAlone = 0;
  // The clip ends in it.
  _mood = "Idle";
  _figure->Play("Bark");
}

std::string_view VipDogController::Mood() const {
  if (VIPManager::GemsToCollect() > 0) return "Idle";
  // Without VIP only a bark wakes him, and for 5 seconds. Once the mood is Sleep, a low count
  // alone does not bring Idle back.
  if (!VIPManager::IsVipUser()) return _secondsAlone < SecondsAwake && _mood == "Idle" ? "Idle" : "Sleep";
  if (_secondsAlone < SecondsUntilSitting) return "Idle";
  return _secondsAlone < SecondsUntilSleeping ? "Sit" : "Sleep";
}

}  // namespace Tovra
