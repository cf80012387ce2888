#include "game/UI/Popup/Renovation/RenovationStars.h"

#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Components/TransformToggle.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<RenovationStars> RegisteredRenovationStars;

}  // namespace

void RenovationStars::Show(const GrowLocationState& location, int renovations) {
  _views.clear();
  for (const auto& row : GameSettingsManager::GetLocationPrestigeSettings(location.LocationId)) {
    _views.push_back(row->Number <= renovations       ? "Achieved"
                     : row->Number == renovations + 1 ? "Blinking"
                                                      : "Hidden");
  }
  Refresh();
}

void RenovationStars::RefreshDisplayItem(TransformToggle& star, const std::string_view& view) {
  star.Show(view);
}

}  // namespace Tovra
