#pragma once

#include <vector>

#include "engine/Arranging/Arranger.h"

namespace Engine {

// Makes its object's rectangle the part of its parent's that no notch or rounded corner covers. The scales
// above it do not count, so a screen that pops up is fitted for where it will come to rest.
class SafeAreaFit final : public Arranger {
 public:
  void Created() override;
  void Fields(FieldList& f);

 private:
  void Arrange(Axis axis) override;

  // A side that is switched off stays at the parent's.
  bool _left = true;
  bool _bottom = true;
  bool _right = true;
  bool _top = true;
  // How much further than the notch it keeps from the sides and the top, where there is one.
  Vector2 _padding;
  // Backgrounds, which fill the parent all the same.
  std::vector<Ref<SceneObject>> _exempt;
};

}  // namespace Engine
