/*
 * Keeps a pool of cube objects and moves them each frame according to their way. Send starts a
 * cube as Entering, Step turns it into Floating when it lands, and MoveCurrentCubesToBattery sends
 * the floating ones to the tank's middle, where they are released. Pose works out place and size
 * from a cube's way, age, starting point and index in _cubes. A cube's index therefore has to stay
 * the same, and released cubes remain in the array for reuse.
 */
#include "game/UI/Popup/PowerStation/PowerStationWidgetCubeController.h"

#include <algorithm>
#include <cmath>

#include "engine/Core/Clock.h"
#include "engine/Math/Ease.h"
#include "engine/Records/FieldList.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

using namespace Engine;

const ComponentRegistration<PowerStationWidgetCubeController> RegisteredPowerStationWidgetCubeController;

constexpr float EnteringSeconds = 0.6f;
constexpr float GatheringSeconds = 0.45f;
constexpr float FloatingScale = 0.72f;
// By how much a cube rises above the straight way.
constexpr float FlightHeight = 90;
constexpr Vector2 Drift{4, 7};

}  // namespace

// Includes cubes still waiting out their delay. Gathering cubes are left out, as they arrived
// earlier.
int PowerStationWidgetCubeController::CountFlying() const { return CountOn(Way::Entering); }

void PowerStationWidgetCubeController::SetFloating(int count) {
  count = std::clamp(count, 0, MostFloating);
  // Below 0, cubes are missing; above 0, there are too many. With 3 floating, a count of 5 gives
  // -2 and takes two more, while a count of 1 gives 2 and releases the last two.
  int surplus = CountOn(Way::Floating) - count;
  for (; surplus < 0; surplus++) Pose(Take(Way::Floating, 0));
  for (auto cube = _cubes.rbegin(); surplus > 0 && cube != _cubes.rend(); ++cube) {
    if (cube->way != Way::Floating) continue;
    Release(*cube);
    surplus--;
  }
}

void PowerStationWidgetCubeController::Send(Vector2 from, float delay) {
  // The delay is stored as a negative age: 0.5 seconds start at -0.5, and the flight begins when
  // Step has brought the age to 0.
  Cube& cube = Take(Way::Entering, -std::max(delay, 0.0f));
  cube.From = Object().transform().ToLocal(from);
  cube.Object->SetAsLastSibling();
  // Posed at once, since a reused object still stands where its last use left it.
  Pose(cube);
}

void PowerStationWidgetCubeController::MoveCurrentCubesToBattery() {
  for (Cube& cube : _cubes) {
    if (cube.way != Way::Floating) continue;
    // Starts from where the drift has carried the cube, so that it does not jump back to its
    // resting place first.
    cube.From = cube.Object->transform().Position();
    cube.way = Way::Gathering;
    cube.Age = 0;
  }
}

void PowerStationWidgetCubeController::FinishAnimations() {
  for (Cube& cube : _cubes) {
    // Entering cubes go too and so stop counting as flying; the owner's next SetFloating makes up
    // for them.
    if (cube.way != Way::Floating) Release(cube);
  }
}

void PowerStationWidgetCubeController::Step() {
  for (Cube& cube : _cubes) {
    if (cube.way == Way::None) continue;
    cube.Age += Clock::Current().FrameSeconds();
    if (cube.way == Way::Gathering && cube.Age >= GatheringSeconds) {
      Release(cube);
      continue;
    }
    if (cube.way == Way::Entering && cube.Age >= EnteringSeconds) {
      cube.way = Way::Floating;
      // The landing does not jump: a flight ends at the resting place in FloatingScale, which is
      // just where a floating cube of age 0 is posed.
      cube.Age = 0;
    }
    Pose(cube);
  }
}

void PowerStationWidgetCubeController::Fields(FieldList& f) { f("cubePreset", _preset); }

int PowerStationWidgetCubeController::CountOn(Way way) const {
  return static_cast<int>(std::ranges::count(_cubes, way, &Cube::way));
}

PowerStationWidgetCubeController::Cube& PowerStationWidgetCubeController::Take(Way way, float age) {
  auto cube = std::ranges::find(_cubes, Way::None, &Cube::way);
  // Adding a cube may move the array, so a reference returned from here holds only until the next
  // Take.
  if (cube == _cubes.end()) cube = _cubes.insert(cube, {.Object = Instantiate(*_preset, Object())});
  cube->way = way;
  cube->Age = age;
  cube->Object->SetActive(true);
  return *cube;
}

void PowerStationWidgetCubeController::Release(Cube& cube) {
  cube.way = Way::None;
  cube.Object->SetActive(false);
}

// These shares of the tank keep all cubes well apart, however many there are.
Vector2 PowerStationWidgetCubeController::RestingPlaceOf(const Cube& cube) const {
  const auto number = static_cast<float>(&cube - _cubes.data());
  // Cube 0 rests at shares 0.5 and 0.5, cube 1 at 0.118 and 0.2549: fmod wraps 1.118 and 1.2549
  // back into the tank.
  const auto share = [number](float step) { return std::fmod(0.5f + number * step, 1.0f); };
  const Rect& tank = Object().transform().Area();
  return {tank.Min.X + tank.Width() * share(0.618f), tank.Min.Y + tank.Height() * share(0.7549f)};
}

void PowerStationWidgetCubeController::Pose(Cube& cube) {
  Transform& transform = cube.Object->transform();
  const Vector2 resting = RestingPlaceOf(cube);
  const auto number = static_cast<float>(&cube - _cubes.data());
  if (cube.way == Way::Floating) {
    // The sideways sway grows over the first second, and the index shifts its phase so that the
    // cubes do not sway in step.
    transform.SetPosition(resting +
                          Vector2{std::sin(cube.Age * 0.7f + number) * std::min(cube.Age, 1.0f) * Drift.X,
                                  std::sin(cube.Age * 1.3f) * Drift.Y});
    transform.SetScale({FloatingScale, FloatingScale});
    return;
  }
  if (cube.way == Way::Gathering) {
    // InBack dips below 0 at first, so the cube draws back before it rushes to the middle. It
    // shrinks once share passes 0.3, down to 0.3 of its floating size.
    const float share = Eased(Ease::InBack, cube.Age / GatheringSeconds);
    const Vector2 middle = Object().transform().Area().Center();
    transform.SetPosition(cube.From + (middle - cube.From) * share);
    transform.SetScale(Vector2{1, 1} * (FloatingScale * std::min(1.0f, 1.3f - share)));
    return;
  }
  const float share = Eased(Ease::InOutQuad, cube.Age / EnteringSeconds);
  // 4 * share * (1 - share) is 0 at both ends and 1 halfway, so the arc peaks at FlightHeight.
  const Vector2 rise{0, FlightHeight * 4 * share * (1 - share)};
  transform.SetPosition(cube.From + (resting - cube.From) * share + rise);
  // While waiting, the cube grows from nothing during the last third of a second: an age of -0.2
  // gives 0.4. In flight it shrinks from 1 to FloatingScale.
  const float grown =
      cube.Age < 0 ? std::clamp(1 + cube.Age * 3, 0.0f, 1.0f) : 1 + (FloatingScale - 1) * share;
  transform.SetScale({grown, grown});
}

}  // namespace Tovra
