/*
 * Shows the machine for concentrates inside a running event. The event has to be started and
 * reached before its business is built and the machine's level set, and the screen opens last, by
 * the key of the machine's row.
 */
#include "bench/samples/Furnishing.h"
#include "engine/Application/Application.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/ConcentrateState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// The first machine, or a late one on its way up.
void ShowMachine(bool isLate) {
  EventSetting& perfume = *EventManager::FindEventSetting("eventPerfume");
  // Starts the event now, whatever time its setting holds.
  perfume.SetStartTimestamp(TimeManager::Time());
  EventManager::StartEvent(perfume.Key, perfume.EventType(), true);
  // Travel goes on over many frames; the business is built only once he has arrived and the
  // loading screen is gone.
  while (TravelManager::Instance()->IsTraveling() || Screens::IsVisible("PopupLocationLoading"))
    Engine::Application::Current().RunFrame();
  EventState& event = *EventManager::FindEventState(perfume.Key);
  GrowLocationState& location = ::Bench::BuildBusiness({.LocationId = event.Key,
                                                        .Rooms = isLate ? 4 : 1,
                                                        .Level = isLate ? 600 : 5,
                                                        .Strains = event.StrainsInDeck()});
  event.SetGears(isLate ? 99'999 : 0);
  // Room 4 exists only because the late business was built with 4 rooms, so both numbers have to
  // change together.
  const std::string& row = location.GrowRoom->FindRoomNumber(isLate ? 4 : 1)->PlotGroupId;
  State().FindOrCreateConcentrateState(row)->ConcentrateLevel = isLate ? 5 : 1;
  Screens::Show("ConcentratePopup", {.Key = row});
}

const ScreenSampleRegistration ConcentrateSample{"ConcentratePopup", ShowMachine, "event"};

}  // namespace
}  // namespace Tools::Lab
