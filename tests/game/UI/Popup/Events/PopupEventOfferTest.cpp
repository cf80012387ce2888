/*
 * Boots the game, starts an event and plants at two tables, then follows when the offer popup
 * opens unasked: not while another screen is up, soon after that screen closes, and not a second
 * time.
 */
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Presentation.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/UI/Popup/Screens.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

TEST_F(GameTest, ANewOfferOfAnEventComesUpByItselfButNeverOverAScreen) {
  // This switch is shared by the whole test program, so its old value is kept and put back at the
  // end.
  const bool wasOn = std::exchange(Presentation::OpensUnasked, true);
  Boot();
  EventSetting& fair = *EventManager::FindEventSetting("eventFair");
  fair.SetStartTimestamp(TimeManager::Time());
  EventManager::StartEvent(fair.Key, fair.EventType(), true);
  RunUntil([] {
    return !TravelManager::Instance()->IsTraveling() && !Screens::IsVisible("PopupLocationLoading");
  });
  Screens::HideAll();
  for (int table = 1; table <= 2; table++) {
    BaseComponent::gameState()->CurrentLocationState()->FindOrCreatePlot(table)->SetStrainKey("FairStrain1");
    // The strain is set before the trigger, so listeners find the plot already planted.
    GameEvents::Trigger_PlotAssigned(table);
  }
  TimerManager::Instance()->AdvanceTimers(300);
  Screens::Show("PopupSettings");
  RunFor(30);
  EXPECT_FALSE(Screens::IsVisible("PopupEventOffer"));
  Screens::Hide("PopupSettings");
  // 0.1 is enough here, while 30 was not under the settings screen: the popup was held back, not
  // merely slow.
  RunFor(0.1);
  EXPECT_TRUE(Screens::IsVisible("PopupEventOffer"));
  Screens::HideAll();
  RunFor(30);
  EXPECT_FALSE(Screens::IsAnyVisible()) << "once is enough";
  Presentation::OpensUnasked = wasOn;
}

}  // namespace
}  // namespace Tovra
