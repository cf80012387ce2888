#pragma once

#include <string_view>

#include "game/Forward.h"

namespace Tovra {

// What the rules ask of the map, of whatever shows a travel, and of the welcome at its end.
class TravelPresentation {
 public:
  virtual ~TravelPresentation() = default;

  // While it shows, the floor stands still and the current location is paid like those far away.
  virtual bool IsCountryMapShowing() const { return false; }
  virtual void HideCountryMap() {}
  // Its own screen, or its country's map.
  virtual bool IsPowerStationShowing(std::string_view /*stationId*/) const { return false; }

  virtual void ShowTravelScreen(std::string_view /*locationId*/, std::string_view /*name*/,
                                bool /*isRenovation*/) {}
  virtual bool IsTravelScreenFadingIn() const { return false; }
  virtual void SetTravelProgress(float /*progress*/) {}
  virtual void HideTravelScreen() {}
  // Until it has faded out.
  virtual bool IsTravelScreenShowing() const { return false; }

  // The current location's.
  virtual void PlayMusic() {}
  // The player has arrived there for the first time.
  virtual void IntroduceLocation(std::string_view /*locationId*/) {}
  virtual void CelebrateRenovation(std::string_view /*locationId*/, bool /*keptLayout*/) {}
  // Of the current country. The cash is paid already.
  virtual void ShowIdleIncome(const Timestep& /*timeAway*/) {}
};

}  // namespace Tovra
