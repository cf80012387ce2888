#pragma once

#include <string>
#include <string_view>

#include "engine/Core/Event.h"
#include "engine/Input/Handlers.h"
#include "engine/Scene/Binding.h"

namespace Engine {

// Takes what the player types or pastes, from a press on it to the next press elsewhere. The text grows and
// shrinks at its end, and is always shown as it is, without tags.
class TextField final : public Component, public SelectionHandler {
 public:
  const std::string& Text() const { return _text; }

  // Raises no event.
  void SetText(std::string_view text);

  void Enabled() override { ShowText(); }
  void Disabled() override;
  void OnSelect() override { SetFocused(true); }
  void OnDeselect() override { SetFocused(false); }
  void OnUpdateSelected() override;
  void Fields(FieldList& f);

  // In characters.
  int MaxLength = 256;
  Event<> OnChanged;
  // After the handler that its layout names.
  Event<> OnSubmit;

 private:
  void SetFocused(bool isFocused);
  void Unfocus();
  void Append(std::string_view text);
  void EraseLast();
  void ShowText();

  std::string _text;
  Ref<Label> _label;
  // Shown while the field is empty and not being typed in.
  Ref<SceneObject> _placeholder;
  Binding _submit;
  bool _isFocused = false;
  bool _showsCaret = false;
  double _timeOfLastKey = 0;
};

}  // namespace Engine
