#include "engine/Records/Json.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <set>
#include <utility>
#include <vector>

#include "engine/Records/JsonScanner.h"

namespace Engine::Json {
namespace {

using Shape = ValueType::Shape;

// The reader calls itself for each level, also on a worker's small stack.
constexpr std::size_t DeepestNesting = 64;
constexpr std::size_t LongestQuote = 40;
constexpr std::string_view ByteOrderMark = "\xef\xbb\xbf";

std::string Shortened(std::string_view text) {
  if (text.size() <= LongestQuote) return std::string(text);
  std::size_t end = LongestQuote;
  while (end > 0 && (text[end] & 0xc0) == 0x80) --end;
  return std::string(text.substr(0, end)) + "...";
}

// Where a value goes; without a type it is skipped.
struct Target {
  void* Value = nullptr;
  const ValueType* Type = nullptr;
  bool IsFlexibleArray = false;
  bool IsRequired = false;
};

// An object or array that has not ended yet.
struct Level {
  // Sets only what every shape needs, because clearing the whole is a tenth of the time of reading.
  void Begin(const Target& owner, bool isArray, std::size_t start) {
    Owner = owner;
    IsArray = isArray;
    Start = start;
    Key = {};
    Count = 0;
    Table = nullptr;
    ElementType = nullptr;
  }

  Target Owner;
  bool IsArray = false;
  std::size_t Start = 0;
  // The member being read; no key between two members.
  std::string_view Key;
  std::size_t Count = 0;

  const FieldTable* Table = nullptr;
  std::span<const Field> Fields;
  std::size_t NextField = 0;
  // Where its fields' notes begin in the reader's, and with which number those count as its own.
  std::size_t FirstNote = 0;
  std::uint32_t Number = 0;

  const ValueType* ElementType = nullptr;
  bool HadElements = false;
};

// Keys mostly come in the order of their declaration, with those left out that keep their default, so the
// text is first held against the next few. None is taken where it has another.
const Field* TakeFieldAhead(Scanner& scanner, const Level& level) {
  constexpr std::size_t Reach = 12;
  const std::span<const Field> ahead = level.Fields.subspan(level.NextField);
  scanner.Peek();
  for (const Field& field : ahead.first(std::min(Reach, ahead.size()))) {
    if (scanner.TakeString(field.Key)) return &field;
  }
  return nullptr;
}

// Walks through the text and puts each value in its place.
class Reader {
 public:
  Reader(std::string_view text, Target root, const UnknownKeyListener& listener, NullRecords nullRecords)
      : _text(text), _scanner(text), _listener(listener), _nullRecords(nullRecords), _next(root) {}

  void Run() {
    try {
      if (!ReadValue()) throw Error(Path(), LineAt(_scanner.Offset()), _reason);
      _scanner.Peek();
      if (_scanner.Offset() != _text.size()) throw Scanner::Fault{"something follows the document"};
    } catch (const Scanner::Fault& fault) {
      const bool isCutShort = _scanner.Offset() == _text.size();
      throw Error(Path(), LineAt(_scanner.Offset()), isCutShort ? "the text ends too early" : fault.Reason);
    }
  }

 private:
  bool ReadValue() {
    const char first = _scanner.Peek();
    if (first == '"') return String(_scanner.TakeString());
    if (first == '{') return ReadObject();
    if (first == '[') return ReadArray();
    if (first == 't' && _scanner.TakeWord("true")) return Bool(true);
    if (first == 'f' && _scanner.TakeWord("false")) return Bool(false);
    if (first == 'n' && _scanner.TakeWord("null")) return Null();
    return Number(_scanner.TakeNumber());
  }

  bool ReadObject() {
    _scanner.Take('{');
    if (!Open(false)) return false;
    if (_scanner.Take('}')) return Close();
    do {
      if (!ReadKey()) return false;
      _scanner.Require(':', "expected a colon after the key");
      if (!ReadValue()) return false;
    } while (_scanner.Take(','));
    _scanner.Require('}', "expected a comma or a closing brace");
    return Close();
  }

  bool ReadArray() {
    _scanner.Take('[');
    if (!Open(true)) return false;
    if (_scanner.Take(']')) return Close();
    do {
      if (!ReadValue()) return false;
    } while (_scanner.Take(','));
    _scanner.Require(']', "expected a comma or a closing bracket");
    return Close();
  }

  bool Null() {
    if (_nullRecords == NullRecords::Dropped && IsInListOfRecords()) return Done();
    const Target& target = Next();
    if (target.IsRequired) return RefuseValue(target, "null");
    if (target.IsFlexibleArray) return RefuseToken(target, "null");
    if (_depth == 0 && target.Type->shape() != Shape::Simple) return RefuseValue(target, "null");
    if (_nullRecords == NullRecords::Dropped && target.Type && target.Type->shape() == Shape::Record) {
      return DropMember();
    }
    if (target.Type) target.Type->ReadNull(target.Value);
    return Done();
  }

  bool Bool(bool truth) {
    const Target& target = Next();
    if (!target.Type || target.Type->ReadBool(target.Value, truth)) return Done();
    return target.IsFlexibleArray ? RefuseToken(target, "boolean")
                                  : RefuseValue(target, truth ? "true" : "false");
  }

  // As its digits, so that it is rounded once, to the type of its field.
  bool Number(std::string_view digits) {
    const Target& target = Next();
    if (!target.Type || target.Type->ReadNumber(target.Value, digits)) return Done();
    return target.IsFlexibleArray ? RefuseToken(target, "number") : RefuseValue(target, Shortened(digits));
  }

  bool String(std::string_view text) {
    const Target& target = Next();
    if (target.IsFlexibleArray) return ReadArrayInString(target, text);
    if (!target.Type || target.Type->ReadString(target.Value, text)) return Done();
    return RefuseValue(target, '"' + Shortened(text) + '"');
  }

  bool ReadKey() {
    Level& level = _levels[_depth];
    if (level.Table) return ReadFieldKey(level);
    level.Key = _scanner.TakeString();
    _next = {};
    return !level.ElementType || AddMapEntry(level);
  }

  // By reference, because copying what has only just been written stalls the processor.
  const Target& Next() {
    const Level& level = _levels[_depth];
    if (level.IsArray) {
      _next = {};
      if (level.ElementType) _next = {level.Owner.Type->AddElement(level.Owner.Value, {}), level.ElementType};
    }
    return _next;
  }

  bool IsInListOfRecords() const {
    const Level& level = _levels[_depth];
    return level.IsArray && level.ElementType && level.ElementType->shape() == Shape::Record;
  }

  // Does not count it, because the count of a map is held against its size.
  bool DropMember() {
    Level& level = _levels[_depth];
    if (level.ElementType) level.Owner.Type->RemoveElement(level.Owner.Value, level.Key);
    level.Key = {};
    return true;
  }

  bool Done() {
    _levels[_depth].Key = {};
    ++_levels[_depth].Count;
    return true;
  }

  bool Open(bool isArray) {
    if (_depth == DeepestNesting) return Refuse("nested too deeply");
    const Target& target = Next();
    const Shape shape = target.Type ? target.Type->shape() : Shape::Simple;
    if (shape != Shape::Simple && isArray != (shape == Shape::List)) return RefuseTree(target, isArray);

    Level& level = _levels[++_depth];
    level.Begin(target, isArray, _scanner.Offset() - 1);
    if (shape == Shape::Record) {
      level.Owner.Value = target.Type->OpenRecord(target.Value);
      level.Table = target.Type->Table();
      level.Fields = level.Table->Fields();
      level.NextField = 0;
      level.FirstNote = _noteCount;
      level.Number = ++_recordCount;
      _noteCount += level.Fields.size();
      if (_noteCount > _seenIn.size()) _seenIn.resize(_noteCount);
    } else if (shape != Shape::Simple) {
      level.ElementType = target.Type->ElementType();
      level.HadElements = target.Type->OpenCollection(target.Value) > 0;
    }
    return true;
  }

  bool HasRequiredFields(Level& level) {
    for (const std::size_t position : level.Table->RequiredFields()) {
      if (_seenIn[level.FirstNote + position] == level.Number) continue;
      level.Key = level.Fields[position].Key;
      return false;
    }
    return true;
  }

  bool Close() {
    if (_levels[_depth].Table && !HasRequiredFields(_levels[_depth])) return Refuse("the key is missing");
    const Level& level = _levels[_depth--];
    if (level.Table) {
      _noteCount = level.FirstNote;
    } else if (level.Owner.Type && !level.ElementType) {
      const std::string_view json = _text.substr(level.Start, _scanner.Offset() - level.Start);
      if (!level.Owner.Type->ReadTree(level.Owner.Value, json)) return RefuseTree(level.Owner, level.IsArray);
    }
    return Done();
  }

  bool ReadFieldKey(Level& level) {
    const Field* field = TakeFieldAhead(_scanner, level);
    level.Key = field ? field->Key : _scanner.TakeString();
    if (!field) field = level.Table->Find(level.Key);
    if (!field) {
      _next = {};
      if (_listener && !level.Table->IsEcho(level.Key)) _listener(Path());
      return true;
    }
    const auto position = static_cast<std::size_t>(field - level.Fields.data());
    if (std::exchange(_seenIn[level.FirstNote + position], level.Number) == level.Number)
      return Refuse("the key comes twice");
    level.NextField = position + 1;
    _next = {field->In(level.Owner.Value), field->Type, field->Option == FieldOption::FlexibleArray,
             field->Option == FieldOption::Required};
    if (_next.IsFlexibleArray) _next.Type->Clear(_next.Value);
    return true;
  }

  bool AddMapEntry(const Level& level) {
    const Target& map = level.Owner;
    void* element = map.Type->AddElement(map.Value, level.Key);
    if (!element) return Refuse("the key is no whole number");
    // An entry that the constructor made may be replaced once, so the count tells only about a new map.
    const bool isFirst = level.HadElements ? _seenEntries.emplace(level.Start, element).second
                                           : map.Type->OpenCollection(map.Value) > level.Count;
    _next = {element, level.ElementType};
    return isFirst || Refuse("the key comes twice");
  }

  bool ReadArrayInString(const Target& list, std::string_view text) {
    try {
      Read(text, list.Value, *list.Type, {});
    } catch (const Error&) {
      list.Type->Clear(list.Value);
    }
    return Done();
  }

  bool Refuse(std::string reason) {
    _reason = std::move(reason);
    return false;
  }

  bool RefuseValue(const Target& target, const std::string& found) {
    return Refuse("expected " + target.Type->Name() + ", found " + found);
  }

  bool RefuseToken(const Target& list, const std::string& token) {
    return Refuse("Unexpected token " + token + " when parsing " + list.Type->Name());
  }

  bool RefuseTree(const Target& target, bool isArray) {
    if (target.IsFlexibleArray) return RefuseToken(target, "object");
    return RefuseValue(target, isArray ? "an array" : "an object");
  }

  std::string Path() const {
    std::string path;
    for (const Level& level : std::span(_levels).subspan(1, _depth)) {
      if (level.IsArray) {
        path += '[' + std::to_string(level.Count) + ']';
      } else if (level.Key.data()) {
        path += (path.empty() ? "" : ".") + Shortened(level.Key);
      }
    }
    return path;
  }

  std::size_t LineAt(std::size_t offset) const {
    return 1 + std::ranges::count(_text.substr(0, offset), '\n');
  }

  std::string_view _text;
  Scanner _scanner;
  const UnknownKeyListener& _listener;
  NullRecords _nullRecords;

  Target _next;
  // The first stands for the text around the root.
  std::array<Level, DeepestNesting + 1> _levels;
  std::size_t _depth = 0;
  // For each field of the open records: the number of the record that it was last seen in. Clearing a flag
  // for each record would cost more.
  std::vector<std::uint32_t> _seenIn;
  std::size_t _noteCount = 0;
  std::uint32_t _recordCount = 0;
  std::set<std::pair<std::size_t, void*>> _seenEntries;
  std::string _reason;
};

}  // namespace

Error::Error(std::string path, std::size_t line, std::string reason)
    : std::runtime_error((path.empty() ? "the document" : path) +
                         (line > 0 ? " (line " + std::to_string(line) + ')' : "") + ": " + reason),
      Path(std::move(path)),
      Line(line),
      Reason(std::move(reason)) {}

void Read(std::string_view text, void* value, const ValueType& type, const UnknownKeyListener& listener,
          NullRecords nullRecords) {
  if (text.starts_with(ByteOrderMark)) text.remove_prefix(ByteOrderMark.size());
  Reader(text, {value, &type}, listener, nullRecords).Run();
}

}  // namespace Engine::Json
