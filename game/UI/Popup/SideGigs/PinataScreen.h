#pragma once

#include <string>

#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// A screen about one team pinata, whose id is the key of its request. It does not open without one, and
// closes when that is removed.
class PinataScreen : public Popup {
 public:
  void Open(const ScreenRequest& request) override;

 protected:
  const std::string& GigId() const { return _id; }
  // Good for as long as the screen shows.
  const IPinataSideGigController& Gig() const { return *_gig; }
  static PinataSideGigTypeHandler& Pinatas() { return *PinataSideGigTypeHandler::Instance(); }
  // For OnBeforeShow of a screen that has nothing to say once its pinata is over.
  void FollowGig();
  virtual void OnGigEnded() { Hide(); }

 private:
  std::string _id;
  PinataSideGigTypeHandler::Controller _gig;
};

// As a player reads an amount of candy.
std::string CandyText(double candies);
// What is called so in the configuration.
std::string PinataName(const PinataSideGigStatsGameSettings& pinata);

}  // namespace Tovra
