/*
 * Edits a line of text by the keys and presses that reach it while it is selected.
 * OnUpdateSelected feeds typed characters through TakeKeys into the edited text, ShowText copies
 * that into the label, and ShowMarks lays the caret or selection over it. The marks are measured
 * from the label, so the label must have its text first. Focus decides whether marks and
 * placeholder are seen and whether the keyboard is wanted.
 */
#include "engine/Interface/TextField.h"

#include <algorithm>
#include <cmath>

#include "engine/Core/Clock.h"
#include "engine/Input/EventSystem.h"
#include "engine/Input/Pointer.h"
#include "engine/Interface/Label.h"
#include "engine/Platform/Device.h"
#include "engine/Platform/EditingKeys.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Registration.h"

namespace Engine {
namespace {

const ComponentRegistration<TextField> RegisteredTextField;

constexpr double BlinkSeconds = 1;
constexpr double SecondsOfADoublePress = 0.4;
// A finger means the line that it touches, however far from it the nearest letter is.
constexpr float WeightOfLines = 100;

}  // namespace

void TextField::SetText(std::string_view text) {
  if (text == Text()) return;
  _edited.Set(text, MaxLength);
  ShowText();
}

void TextField::Disabled() { Unfocus(); }

// Without keys only the blink is worked out: after a key at 10.0 the caret shows at 10.3 and is
// hidden at 10.7. The marks are laid out again only when that changes.
void TextField::OnUpdateSelected() {
  const double now = Clock::Current().RealTime();
  std::string_view typed = Platform::Current().Typed();
  if (typed.empty()) {
    const bool showsCaret = std::fmod(now - _timeOfLastKey, BlinkSeconds) < BlinkSeconds / 2;
    if (std::exchange(_showsCaret, showsCaret) != showsCaret) ShowMarks();
    return;
  }

  // A copy, because Text returns a reference to the string that TakeKeys is about to change. Keys
  // that only move the caret thus raise no OnChanged.
  const std::string before = Text();
  TakeKeys(typed);
  _timeOfLastKey = now;
  _showsCaret = true;
  ShowText();
  if (Text() != before) OnChanged.Raise();
  // TakeKeys stops early only at a submitting key, so anything left means submit. Focus is given
  // up before the handlers run, so one that selects another field has the last word.
  if (typed.empty()) return;
  Unfocus();
  _submit.Invoke();
  OnSubmit.Raise();
}

void TextField::OnPointerDown(Pointer& pointer) {
  const int place = PlaceAt(pointer);
  // The exchange stands first so that each press leaves its time behind, even one at another
  // place. Presses at 5.0 and 5.3 on the same caret place select the word there.
  const bool isSecond =
      pointer.PressTime - std::exchange(_timeOfLastPress, pointer.PressTime) < SecondsOfADoublePress &&
      place == _edited.Caret();
  isSecond ? _edited.SelectWordAt(place) : _edited.MoveTo(place);
  _timeOfLastKey = Clock::Current().RealTime();
  _showsCaret = true;
  ShowMarks();
}

void TextField::OnDrag(Pointer& pointer) {
  _edited.MoveTo(PlaceAt(pointer), true);
  ShowMarks();
}

void TextField::Fields(FieldList& f) {
  f("label", _label);
  f("placeholder", _placeholder, FieldOption::MayBeAbsent);
  f("submit", _submit);
  f("maxLength", MaxLength);
}

// Repeated calls do nothing, so Unfocus may call this whether or not the event system has already
// told the field through OnDeselect.
void TextField::SetFocused(bool isFocused) {
  if (std::exchange(_isFocused, isFocused) == isFocused) return;
  _showsCaret = isFocused;
  _timeOfLastKey = Clock::Current().RealTime();
  Platform::Current().SetKeyboardWanted(isFocused);
  if (IsRunning()) ShowText();
}

// The selection is cleared only if it is this field's own; another object that is selected by now
// keeps it.
void TextField::Unfocus() {
  if (EventSystem::Current().Selected().Get() == &Object()) EventSystem::Current().SetSelected(nullptr);
  SetFocused(false);
}

// Cuts the input into runs of letters and single editing keys. In front of an editing key the run
// is empty, and one character is still removed, so the loop always moves on. For "ab", Left, "c"
// it inserts "ab", moves the caret and inserts "c".
void TextField::TakeKeys(std::string_view& typed) {
  Device& device = Platform::Current().device();
  bool selects = false;
  while (!typed.empty() && typed.front() != EditingKeys::Submit) {
    const char key = typed.front();
    const std::size_t end = std::min(typed.find_first_of(EditingKeys::All), typed.size());
    const std::string_view letters = typed.substr(0, end);
    typed.remove_prefix(std::max<std::size_t>(end, 1));
    if (!letters.empty()) {
      _edited.Insert(letters, MaxLength);
      continue;
    }
    // Copied before Cut erases it. Without a selection the clipboard keeps what it had.
    if ((key == EditingKeys::Copy || key == EditingKeys::Cut) && _edited.HasSelection())
      device.SetClipboardText(std::string(_edited.Selected()));
    if (key == EditingKeys::Cut && _edited.HasSelection()) _edited.EraseBefore();
    if (key == EditingKeys::Erase) _edited.EraseBefore();
    if (key == EditingKeys::Delete) _edited.EraseBehind();
    if (key == EditingKeys::Paste) _edited.Insert(device.ClipboardText(), MaxLength);
    if (key == EditingKeys::SelectAll) _edited.SelectAll();
    TakeMove(key, selects);
    // Shift comes as a key of its own, before the one that it changes. Shift, Left, Left selects
    // with the first Left, and the second moves without selecting.
    selects = key == EditingKeys::Shift;
  }
}

void TextField::TakeMove(char key, bool selects) {
  if (key == EditingKeys::Left) _edited.MoveBack(selects);
  if (key == EditingKeys::Right) _edited.MoveOn(selects);
  if (key == EditingKeys::Home || key == EditingKeys::Up) _edited.MoveTo(0, selects);
  if (key == EditingKeys::End || key == EditingKeys::Down) _edited.MoveTo(_edited.Length(), selects);
}

// The index of a caret in the label's list is its place in the text. A caret 30 units aside and 1
// below the finger weighs 130, one straight above it by 12 weighs 1200, so the first wins. With no
// carets the result is 0.
int TextField::PlaceAt(const Pointer& pointer) const {
  const std::vector<Rect> carets = _label->Carets();
  const Vector2 finger = _label->transform().ToLocal(pointer.WorldPosition());
  const auto nearest = std::ranges::min_element(carets, {}, [finger](const Rect& caret) {
    const Vector2 way = caret.Center() - finger;
    return std::abs(way.X) + std::abs(way.Y) * WeightOfLines;
  });
  return static_cast<int>(nearest - carets.begin());
}

void TextField::ShowText() {
  if (_placeholder) _placeholder->SetActive(Text().empty() && !_isFocused);
  if (!_label) return;
  TextStyle style = _label->Style();
  style.ReadsTags = false;
  _label->SetStyle(style);
  _label->SetText(Text());
  ShowMarks();
}

void TextField::ShowMarks() {
  // Made at first need, as a child that spans the label and shares its pivot, so that the label's
  // caret rectangles fit it without conversion.
  if (!_marks) {
    SceneObject& object = _label->Object().AddChild("Marks");
    object.transform().SetPivot(_label->transform().Pivot());
    object.transform().SetAnchors({{0, 0}, {1, 1}});
    _marks = object.Add<TextMarks>();
  }
  // Before Show, which sets the opacity by itself.
  _marks->SetColor(_label->color());
  // Only a bare caret blinks; a selection stays visible for as long as the field has focus.
  if (!_isFocused || (!_showsCaret && !_edited.HasSelection())) return _marks->Clear();
  _marks->Show(_label->Carets(), _edited.SelectionStart(), _edited.SelectionEnd());
}

}  // namespace Engine
