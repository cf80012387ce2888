#pragma once

#include <string>
#include <string_view>

#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Takes the player to another location, behind the travel screen, once its art is there.
class TravelManager final : public BaseGameManager<TravelManager> {
 public:
  // As the travel screen has it, of a town or an event.
  static std::string NameOf(std::string_view locationId);

  bool IsTraveling() const { return _isTraveling; }

  // Abandons a travel that is under way. A time-out gives the screen back to the player; the travel goes on.
  void TravelTo(std::string_view locationId, bool checkForTimeout);
  // The travel after a renovation, which is celebrated on arrival.
  void PrestigeLocation(std::string_view locationId, bool instant, bool checkForTimeout);

  void Step() override;

 private:
  struct Trip;

  void Begin(const Engine::Ptr<Trip>& trip);
  Engine::Routine<> Travel(Engine::Ptr<Trip> trip);
  void LoadSkins(const Engine::Ptr<Trip>& trip);
  void RestoreSkins(const Trip& trip);
  void FinishTravelTo(const Trip& trip);
  bool IsCurrent(const Trip& trip) const { return _trip.Get() == &trip; }
  void End(const Trip& trip);

  // The last one that was begun. What an earlier one still reports, it reports to its own record.
  Engine::Ptr<Trip> _trip;
  bool _isTraveling = false;
};

}  // namespace Tovra
