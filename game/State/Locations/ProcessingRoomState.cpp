#include "game/State/Locations/ProcessingRoomState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void ProcessingRoomState::Fields(Engine::FieldList& f) {
  StateWithLevelMilestones::Fields(f);
  f("l", LocationId);
  f("b", Balance);
  f("pm", ProductionMultiplier);
  f("sm", SpeedMultiplier);
  f("dm", DurationMultiplier);
  f("mid", ManagerId);
  f("mpc", ManagerPurchaseCount);
  f("btc", TapBottlesCount);
  f("upc", UnProcessedConcentrates);
  f("hto", _hasTappedToOpenRoom);
  f("ans", _hasWorkerPlayedStartAnimation);
  f("hpa", _hasPurchasedAutomation);
}

}  // namespace Tovra
