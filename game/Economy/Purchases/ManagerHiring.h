#pragma once

#include <optional>
#include <string>

#include "engine/Records/Ptr.h"
#include "game/Forward.h"
#include "game/Setting/ManagerRoles.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {
struct Prospect;
}

// Who can be put to work in a room, and what it takes. Whatever is refused changes nothing.
namespace Tovra::ManagerHiring {

// A room of the location; a row only where that is a grow room.
struct Post {
  // Below 1 while nobody is placed there.
  int ManagerId() const;
  Engine::Ptr<ManagerLocationState> Manager() const;
  bool IsWorking() const;
  // Nothing grows that would keep the room busy, so a shift would be wasted.
  bool IsIdle() const;
  // Whether the whole business would earn more during a shift here: it waits for this room alone.
  bool PaysForShift() const;

  Engine::Ptr<GrowLocationState> Location;
  ManagerRoles Role = ManagerRoles::None;
  std::string PlotGroupId;
};

// Has a price in cash, and is not bought at this location yet.
bool IsForSale(const ManagerLocationState& manager);
double CashPrice(const ManagerLocationState& manager);
// Of those for the room whom cash can still buy at this location. Money::NotForSale without any, as at
// events.
double FindCheapestManagerCostForLocation(const GrowLocationState& location, ManagerRoles role);
// Never one who can be reused.
bool IsResting(const ManagerLocationState& manager);
// Whether another shift would cost gems now. Whoever asks for them does so before hiring.
bool IsReused(const ManagerLocationState& manager);

// What the business would earn more during a shift. Nothing of somebody who works already.
Prospect ProspectOfShift(const Post& post, const ManagerLocationState& manager);

// A room of the location with something to do and nobody at work, for which the player has somebody whom no
// gems must wake: the one that holds up the others, if it is among them. The role None stands for any room in
// the question, and for no room in the answer.
Post FindFreePost(const Engine::Ptr<GrowLocationState>& location, ManagerRoles role,
                  std::optional<RarityLevels> rarity = {});

// Not one who rests, or works there already.
bool CanHire(const Post& post, const ManagerLocationState& manager);
// Takes the cash for one who is not bought yet, whose card gets its first level with that. Ends the shift
// that runs there.
bool Hire(const Post& post, ManagerLocationState& manager);
// Without starting a shift.
void Place(const Post& post, const ManagerLocationState& manager);

}  // namespace Tovra::ManagerHiring
