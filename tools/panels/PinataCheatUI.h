#pragma once

#include "tools/panels/Panel.h"

namespace Tools::Panels {

// The team pinata that is on. The server knows nothing of what is changed here, and its next answer about the
// team's candy replaces it.
class PinataCheatUI final : public Panel {
 public:
  // None of these does anything without a pinata.
  static void TestSetTeamCandies(int candies);
  // The player may open the team's gifts.
  static void TestSetMinPinatasBusted();
  static void ForceBustCurrentPinata();
  // Beyond the last comes the first again.
  static void SetCurrentPinataIndex(int index);
  // The ring that is closing goes on by so much.
  static void TickWhack(double seconds);
  // From the server, which has to have room for it.
  static void RequestBat();
  // The wait for the next golden one.
  static void StartGoldenBatCooldown();
  static void RemoveGoldenBatAdCooldown();
  // The game's calendar has it as over, too, until it is read anew.
  static void ForceExpire();

  const char* Title() const override { return "Pinata"; }
  void Draw() override;
};

}  // namespace Tools::Panels
