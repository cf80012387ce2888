#include "game/Skins/InstantiationDemo.h"

#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Skins/Outfit.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<InstantiationDemo> RegisteredInstantiationDemo;

void InstantiationDemo::Started() {
  std::unique_ptr<SceneObject> copy = Copy(charprefab->Object());
  // Before it enters the tree, where it would draw its look.
  FindOn<Outfit>(*copy)->randomizeOnStart = false;
  Object().Adopt(std::move(copy));
}

void InstantiationDemo::Fields(FieldList& f) { f("charprefab", charprefab); }

}  // namespace Tovra
