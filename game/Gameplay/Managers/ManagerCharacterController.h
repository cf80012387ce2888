#pragma once

#include "game/Core/Singleton.h"

namespace Tovra {

class ManagerCharacter;

// Gives each manager who works at the current location one figure on the floor.
class ManagerCharacterController final : public Singleton<ManagerCharacterController> {
 public:
  void SpawnManagers();
  // Only while the boost runs. A figure that shows the manager already makes way, as the room may be another.
  void SpawnManager(const Engine::Ptr<ManagerLocationState>& manager);
  void RemoveManagers();

  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<ManagerCharacter> ManagerCharacterPrefab;
  Engine::Ref<Engine::SceneObject> ManagerRoot;

 private:
  // The rows are built on the same event, perhaps after this has heard of it.
  bool _spawnsNext = true;
};

}  // namespace Tovra
