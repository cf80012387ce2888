#pragma once

#include <vector>

#include "engine/Scene/Component.h"

namespace Tovra {

// One shelf or crate of the dispensary, whose children are the jars that it can show.
class DispensaryBinComponent final : public Engine::Component {
 public:
  // From 0 to 1; what lies outside is empty or full.
  void ShowShare(float share);
  // For all its jars. None brings back their own pictures.
  void SetProduct(const Engine::Sprite* product);
  // Each jar goes behind those before it.
  void SortJars();

  void Fields(Engine::FieldList& f);

  // Its place in the order of filling, from 1.
  int BinId = 1;
  bool DisableChangeOrder = false;

 private:
  std::vector<const Engine::Sprite*> _ownSprites;
};

// In a skin's room art: the bins below it take the place of the room's own.
class CustomBottleContainer final : public Engine::Component {};

}  // namespace Tovra
