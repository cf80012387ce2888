#pragma once

#include "engine/Drawing/SortingGroup.h"

// What clips call while buds fly through the rooms.
// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// From its plant to the belt.
class BudToConveyorAnimationController final : public Engine::Component {
 public:
  void HideBud();
  void DestroyBud();

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::SceneObject> _plantBud;
};

// Out of the basket into a sweeper's cart.
class BasketBudToCartAnimationController final : public Engine::Component {
 public:
  void HideBud();

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::SceneObject> _basketBud;
};

// Out of the cart into the bottling machine's hopper.
class CartBudToHopperAnimationController final : public Engine::Component {
 public:
  void SortInFrontOfHopper();
  void SortBehindHopper();

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::SortingGroup> _budSortingGroup;
};

}  // namespace Tovra
