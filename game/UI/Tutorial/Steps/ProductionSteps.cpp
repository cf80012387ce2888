/*
 * Walks the player along the first chain of production, from buds in a basket over a tapped
 * bottling machine to a customer who pays. The steps mostly watch: Step polls the location's
 * balances and counters and goes by what it finds there, however that came about. On the same pass
 * it decides which hints are shown. The serving step also helps along, with stock and a customer.
 * Timers and flags are set back in OnStepStart, so that has to run before the first Step.
 */
#include "game/UI/Tutorial/Steps/ProductionSteps.h"

#include <algorithm>

#include "engine/Core/Clock.h"
#include "engine/Input/BoxCollider.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registrations.h"
#include "game/Gameplay/Camera/DraggableCamera.h"
#include "game/Gameplay/Dispensary/CustomerController.h"
#include "game/Gameplay/Dispensary/CustomerQueue.h"
#include "game/Gameplay/Dispensary/DispensaryController.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/PlotBasketTouchController.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Tutorial/Aids/TutorialHighlightController.h"
#include "game/Util/Followers.h"

namespace Tovra {
namespace {

using namespace Engine;

const ComponentRegistrations<TutorialStepTapToDeliverBuds, TutorialStepStartBottlingMachine,
                             TutorialStepServeFirstCustomer>
    RegisteredTutorialStepTapToDeliverBuds;

constexpr float SecondsToDeliver = PlotBasketTouchController::FlightSeconds + 1;
constexpr Vector2 AroundBasket{50, 50};

bool HasProduce(const GrowLocationState& location) {
  return std::ranges::any_of(location.AssignedPlots(),
                             [](const auto& table) { return table->ProductionAmount > 0; });
}

}  // namespace

void TutorialStepTapToDeliverBuds::OnStepStart() {
  TutorialStepController::OnStepStart();
  // One full delivery back, so that nothing counts as under way at the start: at time 0 the
  // difference is exactly SecondsToDeliver, which is not less than itself, and TrimRoot may show
  // at once.
  _timeTapped = -SecondsToDeliver;
}

void TutorialStepTapToDeliverBuds::OnStepExit() {
  // The highlight is a shared instance and not part of this step, so it would stay lit after it.
  ShowHighlight(false);
  TriggerTutorialAnalyticsEvent("buds_transferred");
}

void TutorialStepTapToDeliverBuds::Step() {
  TutorialStepController::Step();
  // Leaving at once keeps the lines below from switching the hints on again for a step that is
  // over.
  if (locationState()->ProcessingRoom->Balance > 0) return NextTutorialStep();
  const bool isFree = !IsScrollingCamera() && !Screens::IsAnyVisible();
  const bool hasProduce = HasProduce(*locationState());
  // An emptied basket is on its way.
  if (hasProduce) _timeTapped = TimeSinceStepStarted;
  // Counted from the last pass that saw produce. With a flight of 1 second, say, SecondsToDeliver
  // is 2, and produce last seen at second 7 keeps TrimRoot hidden until second 9.
  const bool isWaiting = TimeSinceStepStarted - _timeTapped < SecondsToDeliver;
  HostRoot->SetActive(isFree && hasProduce);
  TrimRoot->SetActive(isFree && !hasProduce && !isWaiting);
  ShowHighlight(isFree && hasProduce);
}

void TutorialStepTapToDeliverBuds::Fields(FieldList& f) {
  TutorialStepController::Fields(f);
  f("HostRoot", HostRoot);
  f("TrimRoot", TrimRoot);
}

void TutorialStepTapToDeliverBuds::ShowHighlight(bool isShown) {
  const auto highlight = TutorialHighlightController::Instance();
  // Step asks on each pass, and only a change gets through. The area is therefore measured once,
  // as the highlight appears. Where no basket is found nothing is shown, and the next pass tries
  // again.
  if (!highlight || highlight->IsShowing() == isShown) return;
  if (!isShown) return highlight->Hide();
  const auto basket = FindBelow<PlotBasketTouchController>(GameScene::Instance()->FindPlot(1)->Object());
  if (!basket) return;
  const Rect area = FindOn<BoxCollider>(basket->Object())->WorldBounds();
  // The margin is added to the whole size: a basket of 100 by 80 gets an area of 150 by 130.
  highlight->Show(Rect::Around(area.Center(), area.Size() + AroundBasket));
}

void TutorialStepStartBottlingMachine::OnStepStart() {
  TutorialStepController::OnStepStart();
  _timeSinceTapped = 0;
}

void TutorialStepStartBottlingMachine::Step() {
  TutorialStepController::Step();
  const bool hasTapped = locationState()->ProcessingRoom->TapBottlesCount > 0;
  TapHand->SetActive(!hasTapped && !IsScrollingCamera());
  if (hasTapped) _timeSinceTapped += Clock::Current().FrameSeconds();
  // Strictly more, so that even a transition time of 0 needs the tap: before it 0 > 0 fails, after
  // it the first counted frame passes.
  if (_timeSinceTapped > TimeAfterTappingToTransition) NextTutorialStep();
}

void TutorialStepStartBottlingMachine::Fields(FieldList& f) {
  TutorialStepController::Fields(f);
  f("TimeAfterTappingToTransition", TimeAfterTappingToTransition);
  f("TapHand", TapHand);
}

void TutorialStepServeFirstCustomer::OnStepStart() {
  TutorialStepController::OnStepStart();
  _hasSold = false;
  ShowOnSale->SetActive(false);
  FollowCustomer->Object().SetActive(false);
  // Whoever has sold and was interrupted is not sent back.
  if (gameState()->Guidance->FirstSellTime > 0) return;
  // Step takes any earning above 0 for the first sale, so what was earned before must not count.
  countryState()->LifeTimeEarning = 0;
  double& stock = locationState()->Dispensary->Balance;
  // Raises the stock but never lowers it: 0.4 becomes 1, and 30 stays 30.
  stock = std::max(stock, 1.0);
}

void TutorialStepServeFirstCustomer::Step() {
  TutorialStepController::Step();
  if (_hasSold) return;
  float& firstSale = gameState()->Guidance->FirstSellTime;
  // The saved time is also the mark that a sale took place, and 0 stands for none. A sale at game
  // time 0 would go unnoticed, hence the least value of 1.
  if (firstSale <= 0 && countryState()->LifeTimeEarning > 0)
    firstSale = static_cast<float>(std::max(Clock::Current().GameTime(), 1.0));
  if (firstSale <= 0) return ServeCustomer();
  // Step keeps running during the delay, and without this mark would start another celebration on
  // each pass.
  _hasSold = true;
  Character->SetActive(false);
  FollowCustomer->Object().SetActive(false);
  ShowOnSale->SetActive(true);
  StartRoutine(Celebrate());
}

void TutorialStepServeFirstCustomer::Fields(FieldList& f) {
  TutorialStepController::Fields(f);
  f("Character", Character);
  f("ShowOnSale", ShowOnSale);
  f("FollowCustomer", FollowCustomer);
  f("DelayAfterSale", DelayAfterSale);
}

void TutorialStepServeFirstCustomer::ServeCustomer() {
  DispensaryController& shop = *GameScene::Instance()->Dispensary;
  // One who was sent away, by a journey or a new skin, is followed by another.
  if (shop.Queue->Count() == 0 && !IsScrollingCamera()) shop.SpawnCustomer();
  // The queue can still be empty here while the camera scrolls. The follower then keeps its former
  // target but is hidden.
  const Ref<CustomerController> first = shop.Queue->Count() > 0 ? shop.Queue->Customers().front() : nullptr;
  if (first) FollowCustomer->Target = &first->Object();
  FollowCustomer->Object().SetActive(first && first->IsPurchasing());
}

Routine<> TutorialStepServeFirstCustomer::Celebrate() {
  co_await Seconds(DelayAfterSale);
  const auto camera = SceneCamera();
  const auto table = GameScene::Instance()->FindPlot(1);
  // Nothing waits between this and the scroll, so the camera sets out in the same frame in which
  // the step is left.
  NextTutorialStep();
  if (camera && table) camera->ScrollToTransform(table->transform(), CameraScrollSpeed());
}

}  // namespace Tovra
