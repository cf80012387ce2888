#pragma once

#include <optional>

#include "game/Managers/SideGigs/Pinata/PinataWhackResult.h"

namespace Tovra {

struct PinataSideGigSetting;

// One swing: a ring that closes again and again until the player taps, and is graded then.
class PinataSideGigWhackSubController {
 public:
  explicit PinataSideGigWhackSubController(const PinataSideGigSetting& setting) : _setting(setting) {}

  bool IsSwingActive() const { return _isSwingActive; }
  bool IsGoldenBat() const { return _charge && _charge->IsGolden; }
  // Empty before the first swing.
  std::string_view SwingChargeId() const { return _charge ? _charge->ChargeId : std::string_view(); }
  // Of the ring's time, from 0 to 1.
  float Progress() const { return ProgressAt(_elapsedTime); }

  // Nothing happens while another one is active.
  void StartSwing(const Engine::Ptr<PinataBatCharge>& charge);
  void CancelSwing();
  void Tick(double seconds);
  // Graded by when the player tapped, in seconds of the frame clock, and not by the frame that hears of it.
  std::optional<PinataWhackResult> SubmitWhack(double tapTime);

 private:
  float ProgressAt(double elapsed) const;
  EPinataMinigameResult ClassifyHit(double elapsed) const;
  int GetDamage(EPinataMinigameResult grade) const;

  const PinataSideGigSetting& _setting;
  bool _isSwingActive = false;
  double _elapsedTime = 0;
  // When that was so: a tap since then saw the ring go on from there.
  double _frameTime = 0;
  Engine::Ptr<PinataBatCharge> _charge;
};

}  // namespace Tovra
