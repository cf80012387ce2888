#pragma once

#include <cstdint>

#include "engine/Core/Event.h"
#include "game/Core/Singleton.h"
#include "game/UI/Components/ChangeWatch.h"

namespace Tovra {

// Points at the control of the floor that is most worth a tap. Once the player has seen to it, nothing is
// marked for a while.
class ActionMarkerInScene final : public Singleton<ActionMarkerInScene> {
 public:
  enum class Place { Nowhere, LeftOfView, InView, RightOfView };

  // Where the marked control lies as the camera stood last.
  Place TargetPlace() const { return _place; }
  bool IsInCooldown() const;
  // The mark is to be seen there, so the control need not draw attention to itself.
  static bool IsShownAt(const Engine::SceneObject& control);

  // Brings the camera to the marked control.
  void LeadToTarget();

  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  static inline Engine::Event<> OnCalloutItemChanged;

 private:
  Place FindTarget() const;
  void Arrive();
  void ChooseTarget();
  void ShowMark(bool isShown);

  Engine::Ref<Engine::SceneObject> _mark;
  Engine::Ref<Engine::SceneObject> _target;
  Place _place = Place::Nowhere;
  ChangeWatch _changes;
  bool _isMarkShown = false;
  // In trusted seconds.
  std::int64_t _restingSince = 0;
};

}  // namespace Tovra
