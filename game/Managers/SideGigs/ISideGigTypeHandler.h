#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Setting/Features/ESideGigType.h"

namespace Tovra {

struct SideGigSetting;
struct Timestep;

// One side gig that the player has entered. It may have ended.
class ISideGigController {
 public:
  virtual ~ISideGigController() = default;

  // Among those of its type.
  virtual const std::string& Id() const = 0;
  virtual std::int64_t EndTimestamp() const = 0;
};

// Plays all side gigs of one type. It is a component at or below the SideGigManager's object.
class ISideGigTypeHandler {
 public:
  virtual ~ISideGigTypeHandler() = default;

  virtual ESideGigType SideGigType() const = 0;

  // Each for all handlers before the next: once the player may have side gigs at all.
  virtual void Initialize() {}
  virtual void RestoreControllersFromState() {}
  virtual void SubscribeToEvents() {}

  // While the player may have none any more.
  virtual void SetSuspended(bool /*isSuspended*/) {}
  // Of a new configuration.
  virtual void RefreshControllerSettings() {}
  virtual void Tick(float /*deltaTime*/) {}
  // The time away, once after the boot.
  virtual void ApplyBootTimeSync(const Timestep&) {}

  // Enters a live side gig, unless the player is in it already.
  virtual void EnsureController(const SideGigSetting& gig) = 0;
  // Entered, or about to be, and not yet done with.
  virtual bool HasOpenSideGig() const = 0;
  virtual bool IsOpenSideGig(const SideGigSetting& gig) const = 0;
  // Gives it up where the type's own rules allow that.
  virtual void TryReleaseOpenSideGig() = 0;
  // Those that have ended included.
  virtual std::vector<Engine::Ptr<ISideGigController>> GetSideGigControllers() const = 0;
  // With all that the saved game has of it.
  virtual void RemoveSideGig(std::string_view id) = 0;
};

}  // namespace Tovra
