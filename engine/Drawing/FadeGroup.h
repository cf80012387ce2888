#pragma once

#include "engine/Drawing/DrawScope.h"

namespace Engine {

// Fades its whole branch, and can make it deaf to touches.
class FadeGroup final : public DrawScope {
 public:
  float Alpha() const { return _alpha; }
  void SetAlpha(float alpha) { _alpha = alpha; }

  void Apply(DrawState& state) const override;
  void Fields(FieldList& f);

  bool TakesTouches = true;

 private:
  float _alpha = 1;
};

}  // namespace Engine
