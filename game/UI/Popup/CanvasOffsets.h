#pragma once

#include "engine/Drawing/Sorting.h"
#include "game/Core/BaseComponent.h"

// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// Keeps something within a screen at a fixed distance from that screen's place in the order of drawing.
class CanvasOffset : public BaseComponent {
 public:
  void UpdateOrder();

  // For one that is added to a screen which is open already.
  void Started() override { UpdateOrder(); }
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::Canvas> ReferenceCanvas;
  int OrderOffset = 0;

 private:
  virtual void Sort(Engine::SortKey key) = 0;
};

// For the canvas of its object.
class PopupCanvasOffset final : public CanvasOffset {
  void Sort(Engine::SortKey key) override;
};

// For the particles of its object.
class ParticleSortFromCanvasOffset final : public CanvasOffset {
  void Sort(Engine::SortKey key) override;
};

// For the sorting group of its object, which comes one later than the others.
class SortingGroupSortFromCanvasOffset final : public CanvasOffset {
  void Sort(Engine::SortKey key) override;
};

}  // namespace Tovra
