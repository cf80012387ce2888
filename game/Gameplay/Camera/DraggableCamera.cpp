/*
 * Moves the camera in three ways: directly with a finger, by momentum or a spring that Step works
 * off frame by frame, and by a tweened ride to a target. Press(true) ends the other movements
 * before a new one begins, and while the camera is pressed Step does nothing. Bounds come from
 * rootBoundsCollider and apply to X alone; ConstrainToBounds sends an overshooting view back,
 * usually through the spring.
 */
#include "game/Gameplay/Camera/DraggableCamera.h"

#include <algorithm>

#include "engine/Core/Clock.h"
#include "engine/Drawing/View.h"
#include "engine/Input/BoxCollider.h"
#include "engine/Scene/Registration.h"
#include "engine/Tweens/Tweens.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"

namespace Tovra {
namespace {

using Engine::Vector2;

const Engine::ComponentRegistration<DraggableCamera> RegisteredDraggableCamera;

constexpr float LeastMomentum = 0.01f;
// Nearer than this to its bounds the view counts as within them, or the spring would never rest.
constexpr float Tolerance = 0.05f;

}  // namespace

// Strength is the share covered per millisecond, in thousandths. At strength 10, 0.1 seconds
// covers 1 - 0.99^100, about 0.63. Two frames of 0.05 seconds come to the same, so the spring does
// not depend on the frame rate.
float DraggableCamera::SpringFactor(float strength, float seconds) {
  const float milliseconds = std::nearbyint(std::clamp(seconds, 0.0f, 1.0f) * 1000);
  return 1 - std::pow(1 - std::clamp(strength * 0.001f, 0.0f, 1.0f), milliseconds);
}

// Half a view inside the edge: with bounds that begin at -500 and a view 800 wide, the camera
// stops at -100. The collider must be set.
float DraggableCamera::CameraMinX() const {
  return rootBoundsCollider->WorldBounds().Min.X + Engine::View::Size().X / 2;
}

float DraggableCamera::CameraMaxX() const {
  return rootBoundsCollider->WorldBounds().Max.X - Engine::View::Size().X / 2;
}

bool DraggableCamera::HasMoreToTheLeft() const {
  // The spring may come to rest just short of its goal; without the tolerance that remainder would
  // count as more to see.
  return rootBoundsCollider && transform().Position().X > CameraMinX() + Tolerance;
}

bool DraggableCamera::HasMoreToTheRight() const {
  return rootBoundsCollider && transform().Position().X < CameraMaxX() - Tolerance;
}

void DraggableCamera::Press(bool isPressed) {
  if (isPressed) {
    _hasDragStarted = false;
    _momentum = {};
    _spring.reset();
    EndRide();
  }
  _isPressed = isPressed;
  // A ride still playing is not to be disturbed by a spring.
  if (!isPressed && !_ride.IsPlaying()) ConstrainToBounds(false);
}

void DraggableCamera::Drag(Vector2 delta, float seconds) {
  // The exchange answers whether a drag was already under way, so the first movement after a press
  // only sets the flag.
  if (!std::exchange(_hasDragStarted, true)) return;
  const Vector2 movement = -(delta * scale);
  MoveBy(movement);
  // In units per second, so that Step can carry on at the finger's pace: 12 units in 0.02 seconds
  // make 600. Without a time there is no pace, and dividing by it is avoided.
  _momentum = seconds > 0 ? movement * (1 / seconds) : Vector2{};
}

void DraggableCamera::Roll(float way) {
  if (!rootBoundsCollider) return;
  EndRide();
  _momentum = {};
  // Starts from the goal of a roll still under way, so two quick rolls of 100 add up to 200.
  const Vector2 from = _spring.value_or(transform().Position());
  _spring = Vector2{Within(from.X + way), from.Y};
}

bool DraggableCamera::ConstrainToBounds(bool immediate) {
  const float overshoot = Overshoot();
  if (std::abs(overshoot) < Tolerance) return false;
  const Vector2 target = transform().Position() - Vector2{overshoot, 0};
  _momentum = {};
  if (immediate) {
    transform().SetPosition(target);
  } else {
    _spring = target;
  }
  return true;
}

void DraggableCamera::ScrollToTransform(const Engine::Transform& target, float cameraScrollSpeed,
                                        std::function<void()> onScrollCallback) {
  // Not a clamp, which needs its lower end below its upper one; in bounds narrower than the view
  // they are the other way round.
  const float x = std::min(std::max(target.WorldPosition().X, CameraMinX()), CameraMaxX());
  const float distance = std::abs(x - transform().Position().X);
  // Must come before the new callback is stored, since it ends an earlier ride and calls what is
  // stored then. It also leaves the camera pressed, so Step does not work against the ride.
  Press(true);
  _onRideEnd = std::move(onScrollCallback);
  // Too short a way for a ride or its sound; the callback is called at once.
  if (distance <= 1) return EndRide();
  SoundManager::Play("Camera-Ride");
  _ride = Engine::TweenX(*this, x, cameraScrollSpeed > 0 ? distance / cameraScrollSpeed : 0)
              .WithEase(Engine::Ease::InOutQuad)
              .OnComplete([this] { EndRide(); });
}

void DraggableCamera::ReturnToStart() {
  Press(true);
  transform().SetPosition({});
}

void DraggableCamera::Hold(const Engine::Component& holder) {
  if (std::ranges::count(_holders, &holder, &Engine::Ref<const Engine::Component>::Get) == 0)
    _holders.emplace_back(holder);
}

// Also clears out holders that no longer exist.
void DraggableCamera::Release(const Engine::Component& holder) {
  std::erase_if(_holders, [&](const auto& held) { return !held || held.Get() == &holder; });
}

// Nothing in this class asks for it: Press, Drag and Roll work all the same, so whoever passes on
// the fingers has to ask first.
bool DraggableCamera::IsHeld() const {
  return std::ranges::any_of(_holders, [](const auto& holder) { return holder && holder->IsRunning(); });
}

void DraggableCamera::Started() {
  ReadSettings();
  GameEvents::OnGameConfigReloaded.Subscribe(*this, &DraggableCamera::ReadSettings);
}

void DraggableCamera::Step() {
  const float seconds = Engine::Clock::Current().SmoothFrameSeconds();
  if (_isPressed) return;
  if (_momentum.Length() > LeastMomentum) {
    MoveBy(_momentum * seconds);
    // The floor of 0 keeps a long frame from turning the movement round.
    _momentum = _momentum * std::max(1 - momentumDampner * seconds, 0.0f);
    // Once past the bounds this ends the momentum and sets the spring, which already pulls in the
    // same frame.
    ConstrainToBounds(false);
  }
  if (!_spring) return;
  const Vector2 way = *_spring - transform().Position();
  transform().SetPosition(transform().Position() + way * SpringFactor(springStrength, seconds));
  if (way.Length() < Tolerance) _spring.reset();
}

void DraggableCamera::Fields(Engine::FieldList& f) {
  f("dragScale", scale);
  f("MaxScrollPastEdge", MaxScrollPastEdge);
}

float DraggableCamera::Within(float x) const {
  // Bounds narrower than the view are kept within it.
  return std::clamp(x, std::min(CameraMinX(), CameraMaxX()), std::max(CameraMinX(), CameraMaxX()));
}

// With 300 as the greatest x, a camera at 350 gives 50. Without a collider nothing is out of
// bounds.
float DraggableCamera::Overshoot() const {
  const float x = transform().Position().X;
  return rootBoundsCollider ? x - Within(x) : 0;
}

void DraggableCamera::ReadSettings() {
  // Without a manager the values from the header stay in force.
  if (!GameSettingsManager::Instance()) return;
  momentumDampner = defaultSettings().ScrollingMomentumDampner;
  springStrength = defaultSettings().ScrollingSpringStrength;
}

void DraggableCamera::EndRide() {
  _ride.Kill();
  // Emptied before the call, so the callback runs once and may itself start another ride.
  if (const auto callback = std::exchange(_onRideEnd, {})) callback();
}

void DraggableCamera::MoveBy(Vector2 movement) {
  // A view that lies further out already, since its bounds have shrunk, must not jump.
  const float limit = std::max(MaxScrollPastEdge, std::abs(Overshoot()));
  // Moves first and then takes back what exceeds the limit: at a limit of 120, an overshoot of 150
  // is set back by 30. A view already 200 out has 200 as its limit, so it can move inwards but no
  // further out.
  transform().SetPosition(transform().Position() + movement);
  const float overshoot = Overshoot();
  transform().SetPosition(transform().Position() -
                          Vector2{overshoot - std::clamp(overshoot, -limit, limit), 0});
}

}  // namespace Tovra
