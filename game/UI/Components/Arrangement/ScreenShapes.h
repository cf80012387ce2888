#pragma once

#include <optional>

#include "engine/Math/Vector2.h"
#include "engine/Scene/Component.h"

// What adapts a screen to tablets and foldables. The safe area is the business of the engine's SafeAreaFit.
// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// Refreshes when it starts and whenever the screen takes another shape.
class ScreenShapeFollower : public Engine::Component {
 public:
  static float AspectRatio();

  virtual void Refresh() = 0;

  void Started() override;
};

// One scale within a range of aspect ratios, and another outside it.
class AspectRatioScale : public ScreenShapeFollower {
 public:
  bool IsBetweenAspectRatios() const;

  void Refresh() override;
  void Fields(Engine::FieldList& f);

  float MinAspectRatio = 1.36f;
  float MaxAspectRatio = 1.78f;
  float DefaultScale = 0.8f;
  float ScaleToApply = 1;
  // It grows by as much as it is scaled down, and so still covers its parent.
  bool ExpandToFillParent = false;

 private:
  virtual float ChooseScale() const { return IsBetweenAspectRatios() ? ScaleToApply : DefaultScale; }
};

// A third scale for tablets.
class TabletScale final : public AspectRatioScale {
 public:
  TabletScale();

  static bool IsTablet();
  static bool IsFoldable();
  float ScaleBetweenAspectRatio() const;

  void Fields(Engine::FieldList& f);

  float ScaleIfTablet = 0.8f;
  bool ScaleIfFoldable = true;
  bool ScaleIfBetweenAspectRatio = false;
  bool Interpolate = false;

 private:
  float ChooseScale() const override;
};

// Swaps parts for others on a nearly square screen.
class FoldableCheckUI final : public ScreenShapeFollower {
 public:
  static bool IsFoldableDevice() { return AspectRatio() < 1.44f; }

  void Refresh() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> FoldUI, NonFoldUI, RibbonFoldUI, RibbonNonFoldUI;
};

// As wide as the screen, whatever its parent.
class ForceScreenWidth final : public ScreenShapeFollower {
 public:
  void Refresh() override;
};

// Moves an object of the world, and changes its size, by what a notch covers at that border.
class SafeAreaWorldSpaceOffset final : public ScreenShapeFollower {
 public:
  enum class OffsetBorder { Bottom, Left, Right };

  void Refresh() override;
  void Fields(Engine::FieldList& f);

  OffsetBorder Border = OffsetBorder::Bottom;
  Engine::Vector2 Offset;

 private:
  // As they were on a screen without a notch.
  std::optional<Engine::Vector2> _position, _size;
};
constexpr auto EnumNames(SafeAreaWorldSpaceOffset::OffsetBorder) { return "Bottom, Left, Right"; }

// Keeps an object of the world at the lower edge of the safe area.
class WorldSpaceSafeAreaAnchor final : public Engine::Component {
 public:
  void Enabled() override { AnchorIf(AnchorOnEnable); }
  void Started() override { AnchorIf(AnchorOnStart); }
  void Step() override { AnchorIf(AnchorOnUpdate); }
  void Fields(Engine::FieldList& f);

  Engine::Vector2 Offset;
  bool AnchorOnStart = false;
  bool AnchorOnEnable = false;
  bool AnchorOnUpdate = false;

 private:
  void AnchorIf(bool isAsked);
};

}  // namespace Tovra
