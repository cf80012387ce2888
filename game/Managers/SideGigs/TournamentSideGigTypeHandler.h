#pragma once

#include "game/Core/BaseComponent.h"
#include "game/Managers/SideGigs/ISideGigTypeHandler.h"

namespace Tovra {

// Has the TournamentEventManager join those tournaments that are scheduled as side gigs.
class TournamentSideGigTypeHandler final : public BaseComponent, public ISideGigTypeHandler {
 public:
  ESideGigType SideGigType() const override { return ESideGigType::Tournament; }
  void EnsureController(const SideGigSetting& gig) override;
  bool HasOpenSideGig() const override;
  bool IsOpenSideGig(const SideGigSetting& gig) const override;
  // Only one that the schedule has dropped.
  void TryReleaseOpenSideGig() override;
  std::vector<Engine::Ptr<ISideGigController>> GetSideGigControllers() const override;
  void RemoveSideGig(std::string_view id) override;
};

}  // namespace Tovra
