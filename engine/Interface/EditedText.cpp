/*
 * Edits UTF-8 text by places counted in characters, which Offset turns into byte offsets wherever
 * the text is cut or joined. The selection lies between _caret and _otherEnd; MoveTo keeps the
 * caret within the text, and without selecting brings both ends together. Inserting and erasing
 * end that way, so neither place is left beyond a shortened text.
 */
#include "engine/Interface/EditedText.h"

#include "engine/Core/Utf8.h"

namespace Engine {
namespace {

// Bytes of the form 10xxxxxx continue a character: the two bytes C3 A9 count once.
bool StartsCharacter(char byte) { return (byte & 0xC0) != 0x80; }

bool IsPrintable(char32_t character) {
  return character >= 0x20 && !(character >= 0x7F && character < 0xA0) && character != ReplacementCharacter;
}

}  // namespace

int EditedText::Length() const { return static_cast<int>(std::ranges::count_if(_text, StartsCharacter)); }

void EditedText::Set(std::string_view text, int maxLength) {
  // The text given may be a view into _text, which is erased before the insertion.
  const std::string copy(text);
  SelectAll();
  EraseSelected();
  Insert(copy, maxLength);
}

void EditedText::Insert(std::string_view text, int maxLength) {
  EraseSelected();
  std::string added;
  int count = 0;
  // Counted after the selection is gone: 8 characters of at most 10 leave room for 2. What cannot
  // be printed is dropped and takes up none.
  for (const int room = maxLength - Length(); !text.empty() && count < room;) {
    const std::string_view rest = text;
    if (!IsPrintable(TakeCharacter(text))) continue;
    added += rest.substr(0, rest.size() - text.size());
    count++;
  }
  _text.insert(Offset(_caret), added);
  MoveTo(_caret + count);
}

void EditedText::EraseBefore() {
  // At the very start nothing gets selected, so nothing is erased.
  if (!HasSelection()) MoveBack(true);
  EraseSelected();
}

void EditedText::EraseBehind() {
  if (!HasSelection()) MoveOn(true);
  EraseSelected();
}

void EditedText::MoveTo(int place, bool selects) {
  _caret = std::clamp(place, 0, Length());
  if (!selects) _otherEnd = _caret;
}

void EditedText::MoveBack(bool selects) {
  MoveTo(HasSelection() && !selects ? SelectionStart() : _caret - 1, selects);
}

void EditedText::MoveOn(bool selects) {
  MoveTo(HasSelection() && !selects ? SelectionEnd() : _caret + 1, selects);
}

void EditedText::SelectAll() {
  MoveTo(0);
  MoveTo(Length(), true);
}

void EditedText::SelectWordAt(int place) {
  const std::size_t offset = Offset(place);
  // At offset 0 the subtraction would wrap round and search the whole text.
  const std::size_t blank = offset == 0 ? std::string::npos : _text.rfind(' ', offset - 1);
  const std::string_view before =
      std::string_view(_text).substr(0, blank == std::string::npos ? 0 : blank + 1);
  const std::string_view upToEnd = std::string_view(_text).substr(0, _text.find(' ', offset));
  // In "ab cd", place 4 selects from 3 to 5.
  MoveTo(static_cast<int>(std::ranges::count_if(before, StartsCharacter)));
  MoveTo(static_cast<int>(std::ranges::count_if(upToEnd, StartsCharacter)), true);
}

std::size_t EditedText::Offset(int place) const {
  std::size_t offset = 0;
  for (; offset < _text.size(); offset++) {
    if (StartsCharacter(_text[offset]) && place-- == 0) break;
  }
  return offset;
}

std::string_view EditedText::Part(int from, int to) const {
  return std::string_view(_text).substr(Offset(from), Offset(to) - Offset(from));
}

void EditedText::EraseSelected() {
  const int start = SelectionStart();
  _text.erase(Offset(start), Selected().size());
  MoveTo(start);
}

}  // namespace Engine
