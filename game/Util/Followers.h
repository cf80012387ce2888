#pragma once

#include <string_view>

#include "engine/Math/Vector2.h"
#include "engine/Scene/Component.h"

namespace Engine {
class ScrollView;
class SortingGroup;
}  // namespace Engine

// What takes its place or its order from something else.
// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// Stays at a point of the screen, given in shares of it.
class ScreenPointAnchor final : public Engine::Component {
 public:
  // After all that may move the camera.
  static constexpr int StepOrder = 10000;

  void LateStep() override;
  void Fields(Engine::FieldList& f);

  Engine::Vector2 ViewportPosition;
};

// Goes to a point of the screen when it is shown, and stays there only if it is asked to.
class AttachTransformToAnchor final : public Engine::Component {
 public:
  static constexpr int StepOrder = ScreenPointAnchor::StepOrder;

  void RefreshPosition();

  void Enabled() override { RefreshPosition(); }
  void LateStep() override;
  void Fields(Engine::FieldList& f);

  Engine::Vector2 Anchor;
  bool PositionOnUpdate = false;
};

// Stands where another object stands.
class TransformFollowTarget : public Engine::Component {
 public:
  void RefreshPosition();
  // From now on it stands in the middle of that rectangle.
  void AimAt(const Engine::Ref<Engine::SceneObject>& target);

  void Created() override { RefreshIf(RefreshOnAwake); }
  void Enabled() override { RefreshIf(RefreshOnEnable); }
  void Started() override { RefreshIf(RefreshOnStart); }
  void Step() override { RefreshIf(RefreshOnUpdate); }
  void LateStep() override { RefreshIf(RefreshOnLateUpdate); }
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> Target;
  Engine::Vector2 Offset;
  bool FollowX = true;
  bool FollowY = true;
  bool RefreshOnAwake = true;
  bool RefreshOnEnable = true;
  bool RefreshOnStart = true;
  bool RefreshOnUpdate = true;
  bool RefreshOnLateUpdate = true;

 private:
  void RefreshIf(bool isAsked);
};

// The same for a part of the interface, after the canvas has followed the camera.
class UIWorldAnchor final : public TransformFollowTarget {
 public:
  static constexpr int StepOrder = ScreenPointAnchor::StepOrder + 1;
};

// Travels between two places as a scroll view travels between its ends.
class ScrollRectOffset final : public Engine::Component {
 public:
  void RefreshPosition();

  void Step() override { RefreshPosition(); }
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::ScrollView> ScrollRect;
  Engine::Vector2 MinLocalPos;
  Engine::Vector2 MaxLocalPos;
};

// Scrolls sideways until an item stands in the middle.
class ScrollCenterContent final : public Engine::Component {
 public:
  void CenterContent(std::string_view childName);

  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::ScrollView> ScrollRect;
};

// Sorts the sprite of its object just before or behind another.
class RelativeSpriteSort final : public Engine::Component {
 public:
  void Refresh();

  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SpriteRenderer> SpriteRelativeTo;
  int Delta = 0;
  bool SetOnStart = true;
  bool SetPerFrame = false;
};

// Draws what stands lower in front.
class SortOrderFromPosition final : public Engine::Component {
 public:
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SortingGroup> sortingGroup;
  Engine::Ref<Engine::SpriteRenderer> sprite;
  int BaseSortOrder = 0;
  float YMultiplier = -0.1f;
};

}  // namespace Tovra
