/*
 * Shows the event's offer popup and the sections of its store, with the player actually at the
 * event. GoToFair starts the event, runs frames until the journey is over and then replaces the
 * offers. The samples adjust the returned state and open the screen last. EventSectionSample makes
 * one registration for each tab, in a full and an empty form.
 */
#include "engine/Application/Application.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventOfferState.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/Screens/Fair.h"
#include "tools/lab/Screens/MilestoneCards.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// Takes the player there, with those offers, or none.
EventState& GoToFair(std::initializer_list<const char*> offers) {
  EventSetting& fair = *EventManager::FindEventSetting(Fair);
  fair.SetStartTimestamp(TimeManager::Time());
  EventManager::StartEvent(fair.Key, fair.EventType(), true);
  // This blocks and runs the game frame by frame until the travel has ended and the loading screen
  // is gone, so the code below works on a player who has arrived.
  while (TravelManager::Instance()->IsTraveling() || Screens::IsVisible("PopupLocationLoading"))
    Engine::Application::Current().RunFrame();
  EventState& event = *EventManager::FindEventState(fair.Key);
  // Offers that came with the start of the event are removed, which leaves exactly the ones asked
  // for.
  event.EventOffers.clear();
  for (const char* offer : offers) event.EventOffers.push_back(Engine::MakePtr<EventOfferState>(offer));
  // The offers were changed behind the game's back after arrival, so the change of location is
  // announced again for its listeners.
  GameEvents::Trigger_LocationChanged();
  return event;
}

// Both offers are present in either form; the flag only decides which one the key selects.
void ShowEventOffer(bool isForMoney) {
  GoToFair({"fair_bundle", "fair_till"});
  Screens::Show("PopupEventOffer", {.Key = isForMoney ? "fair_till" : "fair_bundle"});
}

ScreenSampleRegistration EventSectionSample(const std::string& tab) {
  return {"PopupEventStore " + tab,
          [tab](bool isFull) {
            EventState& event = isFull ? GoToFair({"fair_growth", "fair_till"}) : GoToFair({});
            // A stamp of 0 puts the last free crate far in the past, while the present time means
            // it was collected just now.
            event.SetLastFreeEventCrateCollectedStamp(isFull ? 0 : TimeManager::Time());
            Screens::Show("PopupEventStore", {.Key = tab});
          },
          "store"};
}

const ScreenSampleRegistration EventStoreSamples[] = {{"PopupEventOffer", ShowEventOffer, "store"},
                                                      EventSectionSample("Offers"),
                                                      EventSectionSample("DailyDeals"),
                                                      EventSectionSample("Crates"),
                                                      EventSectionSample("Resources")};

}  // namespace
}  // namespace Tools::Lab
