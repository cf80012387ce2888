#pragma once

#include "engine/Scene/Component.h"

namespace Engine {

// Tells the group of its object's parent to treat the object differently.
class LayoutItem final : public Component {
 public:
  // In a row or column, it gets an equal share of the room that the others leave.
  bool IsFlexible() const { return _isFlexible; }
  // The group neither moves nor counts it: a background, a badge on a corner.
  bool IsIgnored() const { return _isIgnored; }
  void SetIgnored(bool isIgnored);

  void Enabled() override { TellGroup(); }
  void Disabled() override { TellGroup(); }
  void Fields(FieldList& f);

 private:
  void TellGroup();

  bool _isFlexible = false;
  bool _isIgnored = false;
};

}  // namespace Engine
