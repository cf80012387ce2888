/*
 * Turns the number of renovations done into one view name for each renovation on offer, has the
 * list draw a star for each, and then shrinks the row to its width.
 */
#include "game/UI/Popup/Renovation/RenovationStars.h"

#include <algorithm>

#include "engine/Arranging/LineGroup.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<RenovationStars> RegisteredRenovationStars;

}  // namespace

void RenovationStars::Show(const GrowLocationState& location, int renovations) {
  _views.clear();
  for (const auto& row : GameSettingsManager::GetLocationPrestigeSettings(location.LocationId)) {
    // After 2 renovations, numbers 1 and 2 are "Achieved", 3 is "Blinking", and 4 onwards are
    // "Hidden".
    _views.push_back(row->Number <= renovations       ? "Achieved"
                     : row->Number == renovations + 1 ? "Blinking"
                                                      : "Hidden");
  }
  Refresh();
  if (_views.empty()) return;
  const auto count = static_cast<float>(_views.size());
  // The first star is measured, so the list must be refreshed and not empty. Ten stars of 50 with
  // a spacing of 10 need 590; a width of 295 gives a scale of 0.5, and a wider row stays at 1.
  const float needed = count * DisplayItem(0)->transform().Size().X +
                       (count - 1) * Engine::FindOn<Engine::Row>(Object())->Spacing();
  transform().SetScale(Engine::Vector2(1, 1) * std::min(1.0f, transform().Size().X / needed));
}

void RenovationStars::RefreshDisplayItem(TransformToggle& star, const std::string_view& view) {
  star.Show(view);
}

}  // namespace Tovra
