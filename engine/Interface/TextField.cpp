#include "engine/Interface/TextField.h"

#include <algorithm>
#include <cmath>

#include "engine/Core/Clock.h"
#include "engine/Core/Utf8.h"
#include "engine/Input/EventSystem.h"
#include "engine/Interface/Label.h"
#include "engine/Platform/Device.h"
#include "engine/Platform/EditingKeys.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Registration.h"

namespace Engine {
namespace {

const ComponentRegistration<TextField> RegisteredTextField;

constexpr double BlinkSeconds = 1;

bool StartsCharacter(char byte) { return (byte & 0xC0) != 0x80; }

bool IsPrintable(char32_t character) {
  return character >= 0x20 && !(character >= 0x7F && character < 0xA0) && character != ReplacementCharacter;
}

}  // namespace

void TextField::SetText(std::string_view text) {
  if (text == _text) return;
  const std::string copy(text);
  _text.clear();
  Append(copy);
  ShowText();
}

void TextField::Disabled() { Unfocus(); }

void TextField::OnUpdateSelected() {
  Platform& platform = Platform::Current();
  const double now = Clock::Current().RealTime();
  std::string_view typed = platform.Typed();
  if (typed.empty()) {
    const bool showsCaret = std::fmod(now - _timeOfLastKey, BlinkSeconds) < BlinkSeconds / 2;
    if (std::exchange(_showsCaret, showsCaret) != showsCaret) ShowText();
    return;
  }

  const std::string before = _text;
  while (!typed.empty() && typed.front() != EditingKeys::Submit) {
    const std::string_view rest = typed;
    const char32_t character = TakeCharacter(typed);
    if (character == EditingKeys::Erase) {
      EraseLast();
    } else if (character == EditingKeys::Paste) {
      Append(platform.device().ClipboardText());
    } else {
      Append(rest.substr(0, rest.size() - typed.size()));
    }
  }
  _timeOfLastKey = now;
  _showsCaret = true;
  ShowText();
  if (_text != before) OnChanged.Raise();
  if (typed.empty()) return;
  Unfocus();
  _submit.Invoke();
  OnSubmit.Raise();
}

void TextField::Fields(FieldList& f) {
  f("text", _text);
  f("label", _label);
  f("placeholder", _placeholder, FieldOption::MayBeAbsent);
  f("submit", _submit);
  f("maxLength", MaxLength);
}

void TextField::SetFocused(bool isFocused) {
  if (std::exchange(_isFocused, isFocused) == isFocused) return;
  _showsCaret = isFocused;
  _timeOfLastKey = Clock::Current().RealTime();
  Platform::Current().SetKeyboardWanted(isFocused);
  if (IsRunning()) ShowText();
}

void TextField::Unfocus() {
  if (EventSystem::Current().Selected().Get() == &Object()) EventSystem::Current().SetSelected(nullptr);
  SetFocused(false);
}

void TextField::Append(std::string_view text) {
  auto length = std::ranges::count_if(_text, StartsCharacter);
  while (!text.empty() && length < MaxLength) {
    const std::string_view rest = text;
    if (!IsPrintable(TakeCharacter(text))) continue;
    _text += rest.substr(0, rest.size() - text.size());
    length++;
  }
}

void TextField::EraseLast() {
  while (!_text.empty()) {
    const char last = _text.back();
    _text.pop_back();
    if (StartsCharacter(last)) break;
  }
}

void TextField::ShowText() {
  if (_placeholder) _placeholder->SetActive(_text.empty() && !_isFocused);
  if (!_label) return;
  TextStyle style = _label->Style();
  style.ReadsTags = false;
  _label->SetStyle(style);
  _label->SetText(_showsCaret ? _text + '|' : _text);
}

}  // namespace Engine
