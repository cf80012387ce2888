/*
 * Shows either the coop or the nest according to the state of the current country's chicken, and
 * plays the scenes in between as routines. Refresh sets what is visible, but holds back while _act
 * runs, so that an event during MoveIn or Lay does not change the picture under the clip. Both end
 * by clearing _act and refreshing. Tapped reads the mode from the nest and opens the matching
 * popup.
 */
#include "game/Gameplay/Dispensary/GoldenChickenDispensaryController.h"

#include "engine/Clips/Animator.h"
#include "engine/Clips/ClipPlayer.h"
#include "engine/Core/Clock.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Core/GameEvents.h"
#include "game/Gameplay/Camera/DraggableCamera.h"
#include "game/Gameplay/GameScene.h"
#include "game/Input/TouchController.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Store/GoldenChickenManager.h"
#include "game/Skins/AssetManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {

using namespace Engine;

namespace {

const ComponentRegistration<GoldenChickenDispensaryController> RegisteredGoldenChickenDispensaryController;

constexpr float RideSpeed = 3600;
// Until the egg is there, in the clip in which she lays it.
constexpr float LayingSeconds = 0.9f;
// Where the coop begins to shake in its clip.
constexpr float Rattling = 3.25f;
// Whoever knocks again meanwhile has not heard her yet.
constexpr double RattleSeconds = 0.6;

// She may be part of a gift, which the player sees whole before she comes.
bool IsGiftShowing() { return Screens::IsVisible("PopupAdminReward") || Screens::IsVisible("PopupRewards"); }

}  // namespace

void GoldenChickenDispensaryController::Refresh() {
  if (!gameState() || _act.IsRunning()) return;
  const std::string& country = gameState()->CurrentCountryId();
  const auto chicken = GoldenChickenManager::GetGoldenChickenController(country);
  // Without a chicken, or before the room is opened, this is false and coop, nest, egg and button
  // are all hidden.
  const bool isOpen = chicken && locationState()->Dispensary->HasTappedToOpenRoom();
  const bool isHome = isOpen && chicken->IsUnlocked();
  const bool isOnSale = isOpen && GoldenChickenManager::CanPurchaseGoldenChicken(country);
  _coop->Object().SetActive(isOnSale);
  _nest->SetActive(isHome);
  _egg->SetActive(isHome && chicken->HasEgg());
  _button->SetActive(isHome || isOnSale);
  if (chicken) _hat->SetSprite(AssetManager::FindSprite("Chicken-Hat-" + country));
}

void GoldenChickenDispensaryController::Started() {
  GameEvents::OnLocationChanged.Subscribe(*this, [this] {
    // Refresh returns at once for as long as a routine runs, so the routine is stopped and its
    // handle cleared first.
    _act.Stop();
    _act = {};
    _knockedAt = {};
    Refresh();
  });
  GameEvents::OnGameConfigReloaded.Subscribe(*this, &GoldenChickenDispensaryController::Refresh);
  GameEvents::OnGoldenChickenControllersRefresh.Subscribe(*this, &GoldenChickenDispensaryController::Refresh);
  using Self = GoldenChickenDispensaryController;
  GameEvents::OnGoldenChickenUnlocked.Subscribe(*this, &Self::OnUnlocked);
  GameEvents::OnGoldenChickenRewardAvailable.Subscribe(*this, &Self::OnRewardAvailable);
  Refresh();
}

void GoldenChickenDispensaryController::Fields(FieldList& f) {
  f("coop", _coop);
  f("nest", _nest);
  f("egg", _egg);
  f("button", _button);
  f("hen", _hen);
  f("hat", _hat);
  f("arrivalEffect", _arrivalEffect);
  f("Tapped", &GoldenChickenDispensaryController::Tapped);
}

void GoldenChickenDispensaryController::OnUnlocked(const Ptr<IGoldenChickenController>& chicken) {
  if (IsHere(*chicken)) {
    _act = StartRoutine(MoveIn());
  } else {
    // Not kept in _act: it touches nothing in this corner, so it need not block Refresh, and a
    // change of location does not stop it.
    StartRoutine(Introduce(chicken->Setting().Key));
  }
}

void GoldenChickenDispensaryController::OnRewardAvailable(const Ptr<IGoldenChickenController>& chicken) {
  // A reward that comes during a routine starts no second one; the Refresh at that routine's end
  // shows the egg.
  if (IsHere(*chicken) && !_act.IsRunning()) _act = StartRoutine(Lay());
}

void GoldenChickenDispensaryController::Tapped() {
  // A finger that scrolled the view is no tap.
  if (TouchController::DidScrollLastTouch) return;
  const bool isOffer = !_nest->IsActive();
  SoundManager::Play("Chicken-Sound");
  if (isOffer) {
    _coop->SetTime(Rattling);
    const double now = Engine::Clock::Current().GameTime();
    const auto before = std::exchange(_knockedAt, now);
    // The first knock only rattles. With knocks at 10.0, 10.4 and 11.1 seconds the second is too
    // early, since 10.4 is below 10.6, but it restarts the wait; the third is past 11.0 and opens
    // the offer.
    if (!before || now < *before + RattleSeconds) return;
  }
  Screens::Show(isOffer ? "PopupGoldenChickenOffer" : "PopupGoldenChickenStatus",
                {.Key = gameState()->CurrentCountryId(), .Source = "dispensary"});
}

Routine<> GoldenChickenDispensaryController::MoveIn() {
  _coop->Object().SetActive(true);
  _nest->SetActive(false);
  // The purchase is still being booked, and its screens have yet to hear of it.
  co_await NextFrame();
  co_await Until([] { return !IsGiftShowing(); });
  Screens::HideAll();
  // Shared, because the camera holds the callback and a change of location can stop this routine
  // before the scroll has ended.
  const auto hasArrived = std::make_shared<bool>();
  TouchController::Instance()->draggableCamera->ScrollToTransform(transform(), RideSpeed,
                                                                  [hasArrived] { *hasArrived = true; });
  const auto isThere = [&hasArrived] { return *hasArrived; };
  co_await Until(isThere);
  co_await Seconds(0.5f);
  Instantiate(*_arrivalEffect, Object()).SetActive(true);
  SoundManager::Play("Manager-Hired");
  GameScene::Instance()->Shake();
  // Refresh is blocked here, so the routine swaps coop and nest itself.
  _coop->Object().SetActive(false);
  _nest->SetActive(true);
  _hen->SetTrigger("Flap");
  co_await Seconds(1.2f);
  // Lay also clears _act, which here stands for MoveIn, and its Refresh then shows the egg if
  // there is one.
  auto lay = Lay();
  co_await lay;
}

Routine<> GoldenChickenDispensaryController::Introduce(std::string countryId) {
  co_await NextFrame();
  co_await Until([] { return !IsGiftShowing(); });
  Screens::Show("PopupGoldenChickenStatus", {.Key = countryId, .Source = "unlocked"});
}

Routine<> GoldenChickenDispensaryController::Lay() {
  _hen->SetTrigger("Lay");
  co_await Seconds(LayingSeconds);
  SoundManager::Play("Egg-Laid");
  // What stands there may have changed meanwhile.
  _act = {};
  Refresh();
}

bool GoldenChickenDispensaryController::IsHere(const IGoldenChickenController& chicken) const {
  return chicken.Setting().Key == gameState()->CurrentCountryId() &&
         locationState()->Dispensary->HasTappedToOpenRoom();
}

}  // namespace Tovra
