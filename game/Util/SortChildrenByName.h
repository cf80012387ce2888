#pragma once

#include "engine/Scene/Component.h"

// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// Puts the children of its object into the order of their names when asked to.
class SortChildrenByName final : public Engine::Component {
 public:
  void Sort();
  void Fields(Engine::FieldList& f);
};

}  // namespace Tovra
