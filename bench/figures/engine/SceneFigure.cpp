/*
 * Compares 5,000 moving scene objects with a flat rival built from the same plan. Mover carries
 * out the behaviour of each kind as a component, and after every frame the world positions are
 * read and added up. The sums of the last frame must agree, which shows that both sides did the
 * same work.
 */
#include <stdexcept>

#include "bench/figures/Figure.h"
#include "bench/rivals/FlatScene.h"
#include "engine/Application/Application.h"
#include "engine/Core/Clock.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Scene/World.h"

namespace Bench {
namespace {

using namespace Engine;

constexpr int ObjectCount = 5000;
constexpr int FramesPerTurn = 50;

template <FlatScene::Kind Kind>
struct Mover : Component {
  void Step() override {
    const float seconds = Clock::Current().FrameSeconds();
    Vector2 position = transform().Position();
    Time += Kind == FlatScene::Bobber ? seconds * 2 : seconds;
    if constexpr (Kind == FlatScene::Walker) {
      position.X += seconds;
    } else if constexpr (Kind == FlatScene::Bobber) {
      // Subtracting rather than resetting keeps the excess: 6.02 becomes 0.02.
      if (Time > 6) Time -= 6;
      position.Y += Time * 0.01f;
    } else if constexpr (Kind == FlatScene::Flipper) {
      if (Time > 0.1f) {
        Time -= 0.1f;
        // The mask wraps the look from 15 back to 0.
        Look = (Look + 1) & 15;
      }
      position.X += 0.5f;
    } else {
      Look = static_cast<int>(Time * 255);
      position.Y += 0.5f;
    }
    transform().SetPosition(position);
  }

  float Time = 0;
  int Look = 0;
};

double MeasureMovingObjects() {
  HeadlessPlatform platform;
  Application application(platform, {});
  const std::vector<FlatScene::Node> plan = FlatScene::Plan(ObjectCount);
  FlatScene rival(plan);

  std::vector<SceneObject*> objects;
  for (const FlatScene::Node& node : plan) {
    // A parent is found by its index among the objects made so far, so the plan must list it
    // before its children. A negative index means the root.
    SceneObject& parent = node.Parent < 0 ? World::Current().Root() : *objects[node.Parent];
    SceneObject& object = *objects.emplace_back(&parent.AddChild("Thing"));
    object.transform().SetPosition(node.Position);
    object.transform().SetRotation(node.Degrees);
    // The kind is known only at run time, but Mover takes it as a template argument, so each kind
    // needs its own branch.
    if (node.kind == FlatScene::Walker) object.Add<Mover<FlatScene::Walker>>();
    if (node.kind == FlatScene::Bobber) object.Add<Mover<FlatScene::Bobber>>();
    if (node.kind == FlatScene::Flipper) object.Add<Mover<FlatScene::Flipper>>();
    if (node.kind == FlatScene::Filler) object.Add<Mover<FlatScene::Filler>>();
  }

  float ourSum = 0;
  float rivalSum = 0;
  const auto ours = [&] {
    for (int frame = 0; frame < FramesPerTurn; frame++) {
      application.RunFrame();
      float sum = 0;
      // Reading every world position makes working it out part of the timed frame.
      for (const SceneObject* object : objects) sum += object->transform().WorldPosition().X;
      ourSum = sum;
    }
  };
  const double ratio = MedianRatio(ours, [&] {
    for (int frame = 0; frame < FramesPerTurn; frame++) rivalSum = rival.RunFrame(1.0f / FramesPerSecond);
  });
  // Allows a thousandth of the rival's sum, 20 for a sum of 20,000, because float rounding differs
  // with the order of the arithmetic.
  if (std::abs(ourSum - rivalSum) > std::abs(rivalSum) / 1000)
    throw std::logic_error("the rival ended elsewhere");
  return ratio;
}

const FigureRegistration Registration({"engine", "moving-objects", 5, MeasureMovingObjects});

}  // namespace
}  // namespace Bench
