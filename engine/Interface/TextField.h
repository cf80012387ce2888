#pragma once

#include <string>
#include <string_view>

#include "engine/Core/Event.h"
#include "engine/Input/Handlers.h"
#include "engine/Interface/EditedText.h"
#include "engine/Interface/TextMarks.h"
#include "engine/Scene/Binding.h"

namespace Engine {

// Takes what the player types or pastes, from a press on it to the next press elsewhere. A press puts the
// caret under the finger, a second one selects a word, and a drag whatever it passes. The text is always
// shown as it is, without tags.
class TextField final : public Component, public SelectionHandler, public PressHandler, public DragHandler {
 public:
  const std::string& Text() const { return _edited.Text(); }

  // Raises no event.
  void SetText(std::string_view text);

  void Enabled() override { ShowText(); }
  void Disabled() override;
  void OnSelect() override { SetFocused(true); }
  void OnDeselect() override { SetFocused(false); }
  void OnUpdateSelected() override;
  void OnPointerDown(Pointer& pointer) override;
  void OnDrag(Pointer& pointer) override;
  void Fields(FieldList& f);

  // In characters.
  int MaxLength = 256;
  Event<> OnChanged;
  // After the handler that its layout names.
  Event<> OnSubmit;

 private:
  void SetFocused(bool isFocused);
  void Unfocus();
  // Takes the keys up to one that submits.
  void TakeKeys(std::string_view& typed);
  void TakeMove(char key, bool selects);
  int PlaceAt(const Pointer& pointer) const;
  void ShowText();
  void ShowMarks();

  EditedText _edited;
  Ref<Label> _label;
  // Shown while the field is empty and not being typed in.
  Ref<SceneObject> _placeholder;
  Ref<TextMarks> _marks;
  Binding _submit;
  bool _isFocused = false;
  bool _showsCaret = false;
  double _timeOfLastKey = 0;
  double _timeOfLastPress = 0;
};

}  // namespace Engine
