#pragma once

#include <string_view>
#include <vector>

#include "game/Core/BaseGameManager.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// Puts a small reward on display now and then, which the player claims for a video, for gems or, as a VIP,
// for free. One stands at a time; then there is a pause, and no more than so many end within a cycle. The
// main game and every event go through this by themselves.
class AdOfferManager final : public BaseGameManager<AdOfferManager> {
 public:
  // For which a visitor of the main game stays.
  static constexpr std::string_view OfferTimerId = "host_offer_timer";

  // Missing while there is none, and for one that the configuration no longer knows.
  static const Engine::Ptr<AdOfferSetting>& ActiveOffer();
  static bool IsAdOfferActive() { return static_cast<bool>(ActiveOffer()); }
  static double SecondsLeft();

  // How many have ended in this cycle.
  static int CurrentCycleAdOfferCount();
  static void SetCurrentCycleAdOfferCount(int count);

  // Ends the offer and gives what it promised, whoever paid for it and how. One that ended while its video
  // ran is given, too, and leaves alone whatever came after it.
  static void ClaimOffer(const AdOfferSetting& offer, std::string_view source);
  // Ends it without a reward.
  static void StartCooldown();
  static void UpdateOfferState();

  void Started() override;

 private:
  Engine::Routine<> Run();
  // It is looked for every second, and told of once.
  void NoteLack(bool isLacking);

  bool _isLacking = false;
};

}  // namespace Tovra
