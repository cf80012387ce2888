#pragma once

#include <algorithm>
#include <string>
#include <string_view>

namespace Engine {

// A text as it is being written, with a caret and with what is selected from there to another place. Places
// are counted in characters.
class EditedText {
 public:
  const std::string& Text() const { return _text; }
  int Length() const;
  int Caret() const { return _caret; }
  int SelectionStart() const { return std::min(_caret, _otherEnd); }
  int SelectionEnd() const { return std::max(_caret, _otherEnd); }
  bool HasSelection() const { return _caret != _otherEnd; }
  std::string_view Selected() const { return Part(SelectionStart(), SelectionEnd()); }

  // The caret stands behind it.
  void Set(std::string_view text, int maxLength);
  // In place of what is selected: all that a text can hold, and as much as there is room for.
  void Insert(std::string_view text, int maxLength);
  // What is selected, or else the character before the caret or behind it.
  void EraseBefore();
  void EraseBehind();

  // What is selected grows or shrinks with it, or else is no longer selected.
  void MoveTo(int place, bool selects = false);
  // To the next character on that side, or to that end of what was selected.
  void MoveBack(bool selects);
  void MoveOn(bool selects);
  void SelectAll();
  // From blank to blank.
  void SelectWordAt(int place);

 private:
  std::size_t Offset(int place) const;
  std::string_view Part(int from, int to) const;
  void EraseSelected();

  std::string _text;
  int _caret = 0;
  int _otherEnd = 0;
};

}  // namespace Engine
