#include "game/Boot/StartTimeTracker.h"

#include <optional>
#include <utility>

#include "engine/Platform/Platform.h"
#include "game/Core/Analytics.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Setting/LocationIds.h"
#include "game/State/GameState.h"

namespace Tovra {
namespace {

// Until it has been reported.
std::optional<double> startOfProgram;

}  // namespace

void StartTimeTracker::OnBeforeSceneLoad() { startOfProgram = Engine::Platform::Current().RealTime(); }

void StartTimeTracker::OnSceneLoaded() {
  const std::optional<double> start = std::exchange(startOfProgram, std::nullopt);
  if (!start) return;
  AnalyticsParameters parameters;
  parameters.Set("duration_sec", Engine::Platform::Current().RealTime() - *start);
  const auto& game = BaseNonComponent::gameState();
  // What else would tell of the place is not there yet for a beginner.
  if (game && game->CurrentLocationId == TutorialLocationId)
    parameters.Add({{"location_id", TutorialLocationId},
                    {"highest_location", TutorialLocationId},
                    {"location_unlocked_count", 0}});
  Analytics::Send("startup", parameters);
}

}  // namespace Tovra
