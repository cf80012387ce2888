#pragma once

#include "game/Core/BaseGameManager.h"
#include "game/Input/FilteredInputModule.h"

namespace Tovra {

// How tutorials and animations steer what the player can touch of the interface.
class InputManager final : public BaseGameManager<InputManager> {
 public:
  bool AllowingInput() const { return _inputModule->AllowingInput(); }

  void ActivateInput() { _inputModule->ActivateInput(); }
  void DeactivateInput() { _inputModule->DeactivateInput(); }
  void SetNameFilter(std::string_view name) { _inputModule->SetNameFilter(name); }
  void UnsetNameFilter() { _inputModule->UnsetNameFilter(); }

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<FilteredInputModule> _inputModule;
};

}  // namespace Tovra
