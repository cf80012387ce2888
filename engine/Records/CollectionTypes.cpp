#include "engine/Records/CollectionTypes.h"

namespace Engine {

std::string CollectionType::Name() const {
  return _shape == Shape::List ? ElementType()->Name() + "[]" : "map of " + ElementType()->Name();
}

}  // namespace Engine
