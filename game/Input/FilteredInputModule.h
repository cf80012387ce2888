#pragma once

#include <string>
#include <string_view>

#include "engine/Input/InputModule.h"
#include "engine/Scene/Component.h"

namespace Tovra {

// The interface's input, which can be switched off or narrowed to the elements around one name. A press
// reaches nothing while a screen has only just opened there or closed. What has only just come to a screen,
// or come to light as one closed, takes none where the player has just tapped, since he means what stood
// there before.
class FilteredInputModule final : public Engine::Component, public Engine::InputModule {
 public:
  bool AllowingInput() const { return _process; }

  void ActivateInput() { _process = true; }
  void DeactivateInput() { _process = false; }
  // An element is reached when it, one above it or one beside it has the name. The floor and whatever closes
  // a screen always are. An empty name changes nothing.
  void SetNameFilter(std::string_view name);
  void UnsetNameFilter() { _filteredGameObjectName.clear(); }

  void Created() override;
  bool MayAnswer(const Engine::Button& button, const Engine::Pointer& press) const override;

 private:
  bool IsBlocked(const Engine::Pointer& pointer) const override;

  bool _process = true;
  std::string _filteredGameObjectName;
};

}  // namespace Tovra
