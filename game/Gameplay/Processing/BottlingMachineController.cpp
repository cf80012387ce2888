/*
 * Sets the speeds of the belt and the claw, and moves the claw towards the latest bottle.
 * RefreshMachineSpeed works both speeds out and writes the belt's into its animator, while Step
 * uses the claw's. The settings aren't read in Step, so a change takes effect through the events
 * that Started subscribes to.
 */
#include "game/Gameplay/Processing/BottlingMachineController.h"

#include <algorithm>

#include "engine/Core/Clock.h"
#include "engine/Math/Movement.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Core/GameEvents.h"
#include "game/Gameplay/GrowRoom/ConveyorAnimator.h"
#include "game/Gameplay/Processing/BottledBud.h"
#include "game/Gameplay/Processing/ProcessingRoomController.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/SkillTreeSkills.h"
#include "game/State/Cards/ActiveSkills.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/ProcessingRoomState.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<BottlingMachineController> RegisteredBottlingMachineController;

// A missing skill or a value below 1 gives 1, so it can't slow anything down. BottledBud speeds
// its clip up by the same factor, which keeps the bottles in step with the belt's skill boost.
float BottlingMachineController::SkillBoost() {
  static constinit ActiveSkills::Reader bottlerSpeed(SkillTreeSkills::BottlerSpeed);
  return std::max(bottlerSpeed.At(gameState()->CurrentLocationId).value_or(1), 1.0f);
}

// Starts from the settings each time and not from the present speeds, so repeated events don't
// pile the boosts up.
void BottlingMachineController::RefreshMachineSpeed() {
  const auto location = locationState();
  const auto& setting = location->LocationSetting();
  // A location's own speed counts only above 0; otherwise the common one applies.
  const auto ownOr = [&](float LocationGameSettings::*speed, float common) {
    return setting && (*setting).*speed > 0 ? (*setting).*speed : common;
  };
  _clawSpeed =
      ownOr(&LocationGameSettings::BottlingMachineClawSpeed, defaultSettings().BottlingMachineClawSpeed);
  _conveyorAnimator->Speed =
      ownOr(&LocationGameSettings::BottlingMachineBeltSpeed, defaultSettings().BottlingMachineConveyorSpeed) *
      location->ProcessingRoom->SpeedMultiplier;
  // Both base speeds are already set here, so an event without its own skill tree runs on them
  // without boosts.
  if (EventManager::IsCurrentLocationEvent() && !EventManager::CurrentKind().HasOwnSkillTree) return;
  _clawSpeed *= SkillBoost();
  // The boosts are added before they multiply: a belt at 100 with a skill boost of 1.5 and a
  // station effect of 0.5 runs at 200.
  _conveyorAnimator->Speed *=
      SkillBoost() + PowerStationManager::GetActiveBoostEffect(location->CountryId(), location->LocationId,
                                                               BoosterTypes::ConveyorSpeed);
}

void BottlingMachineController::Started() {
  _room = FindAbove<ProcessingRoomController>(Object());
  GameEvents::OnLocationChanged.Subscribe(*this, &BottlingMachineController::RefreshMachineSpeed);
  GameEvents::OnSkillLevelUp.Subscribe(*this, &BottlingMachineController::RefreshMachineSpeed);
  GameEvents::OnProcessingMilestoneReached.Subscribe(*this, &BottlingMachineController::RefreshMachineSpeed);
  GameEvents::OnPowerStationBoostAchieved.Subscribe(*this, &BottlingMachineController::RefreshMachineSpeed);
  RefreshMachineSpeed();
}

void BottlingMachineController::Step() {
  if (!_room->IsInView()) return;
  const Vector2 from = _claw->transform().Position();
  // Without a bottle the claw heads for the middle: limits of -100 and 300 give 100.
  Vector2 target{(_clawMinX + _clawMaxX) / 2, from.Y};
  if (const Ref<BottledBud> bottle = _room->MostRecentBottle()) {
    // The bottle's world position is brought into the plane of the claw's parent first, because
    // the offset and the limits are given there.
    const float x = _claw->Parent()->transform().ToLocal({bottle->WorldX(), 0}).X + _clawBudOffsetX;
    target.X = std::max(std::min(x, _clawMaxX), _clawMinX);
  }
  // At a speed of 200 and a frame of 0.02 seconds the claw moves by 4 at most, so it glides to a
  // new bottle and doesn't jump.
  _claw->transform().SetPosition(
      MoveTowards(from, target, _clawSpeed * Clock::Current().SmoothFrameSeconds()));
}

void BottlingMachineController::Fields(FieldList& f) {
  f("Claw", _claw);
  f("ConveyorAnimator", _conveyorAnimator);
  f("ClawBudOffsetX", _clawBudOffsetX);
  f("ClawMinX", _clawMinX);
  f("ClawMaxX", _clawMaxX);
}

}  // namespace Tovra
