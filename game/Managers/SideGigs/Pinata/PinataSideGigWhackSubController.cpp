/*
 * Times a swing at the ring and turns the tap that ends it into a grade, damage and candy.
 * StartSwing takes the bat, Tick moves the ring on in each frame, and SubmitWhack ends the swing
 * with a result. They share the elapsed time and the clock reading taken with it, which must
 * change together, as a tap is placed by its distance from that reading.
 */
#include "game/Managers/SideGigs/Pinata/PinataSideGigWhackSubController.h"

#include <algorithm>
#include <cmath>

#include "engine/Core/Clock.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigSetting.h"
#include "game/Setting/Features/PinataSideGigGameSettings.h"

namespace Tovra {

void PinataSideGigWhackSubController::StartSwing(const Engine::Ptr<PinataBatCharge>& charge) {
  if (!charge || _isSwingActive) return;
  _charge = charge;
  _isSwingActive = true;
  _elapsedTime = 0;
  _frameTime = Engine::Clock::Current().RealTime();
}

void PinataSideGigWhackSubController::CancelSwing() {
  _isSwingActive = false;
  _charge = nullptr;
  _elapsedTime = 0;
}

void PinataSideGigWhackSubController::Tick(double seconds) {
  if (!_isSwingActive) return;
  _elapsedTime += seconds;
  // The ring starts again from exactly 0; what ran over the duration is dropped.
  if (_elapsedTime >= _setting.General->MinigameDuration) _elapsedTime = 0;
  _frameTime = Engine::Clock::Current().RealTime();
}

std::optional<PinataWhackResult> PinataSideGigWhackSubController::SubmitWhack(double tapTime) {
  if (!_isSwingActive) return {};
  _isSwingActive = false;
  // Elapsed 1.20 at clock 50.00 and a tap at 49.95 give 1.15. A tap from before the ring's start
  // counts as 0, so progress is never negative.
  _elapsedTime = std::max(0.0, _elapsedTime + tapTime - _frameTime);
  const EPinataMinigameResult grade = ClassifyHit(_elapsedTime);
  // The grade's number is the index into the bat's points (OK 0, GOOD 1, PERFECT 2), so the enum's
  // order matters. The bat stays set after the swing, as GetDamage still asks whether it is
  // golden.
  return PinataWhackResult{.HitQuality = grade,
                           .Damage = GetDamage(grade),
                           .Candy = _charge->GetPoints(static_cast<int>(grade)),
                           .Charge = _charge};
}

float PinataSideGigWhackSubController::ProgressAt(double elapsed) const {
  const double duration = _setting.General->MinigameDuration;
  // A tap after the last frame can pass the duration: 2.05 of 2 seconds is 0.025 of the next
  // round.
  return duration > 0 ? static_cast<float>(std::fmod(elapsed, duration) / duration) : 0;
}

EPinataMinigameResult PinataSideGigWhackSubController::ClassifyHit(double elapsed) const {
  const PinataSideGigGameSettings& ring = *_setting.General;
  const float progress = ProgressAt(elapsed);
  // The start belongs to a window, the end does not. Where windows overlap, PERFECT wins, as it is
  // asked first.
  const auto isWithin = [progress](float start, float end) { return start <= progress && progress < end; };
  if (isWithin(ring.PerfectStart, ring.PerfectEnd)) return EPinataMinigameResult::PERFECT;
  if (isWithin(ring.FirstGoodStart, ring.FirstGoodEnd) || isWithin(ring.SecondGoodStart, ring.SecondGoodEnd))
    return EPinataMinigameResult::GOOD;
  return EPinataMinigameResult::OK;
}

int PinataSideGigWhackSubController::GetDamage(EPinataMinigameResult grade) const {
  const PinataSideGigGameSettings& worth = *_setting.General;
  switch (grade) {
    case EPinataMinigameResult::PERFECT:
      return IsGoldenBat() ? worth.GoldenDamagePerfect : worth.StandardDamagePerfect;
    case EPinataMinigameResult::GOOD:
      return IsGoldenBat() ? worth.GoldenDamageGood : worth.StandardDamageGood;
    default:
      return IsGoldenBat() ? worth.GoldenDamageOk : worth.StandardDamageOk;
  }
}

}  // namespace Tovra
