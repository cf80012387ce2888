/*
 * Turns a text into a flat list of letters on one endless line, which the layout later cuts
 * without moving them. The reader consumes the text from its front: a tag changes the values in
 * force, and other characters become letters. Each letter passes through Add, which stamps it with
 * those values and moves the pen. The pen runs on across line ends, so a position means something
 * only against another of the same text.
 */
#include "engine/Text/Letters.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/Core/Utf8.h"
#include "engine/Graphics/Sprite.h"
#include "engine/Text/Font.h"
#include "engine/Text/FontLibrary.h"
#include "engine/Text/TextTag.h"

namespace Engine {
namespace {

// To the eye.
float Brightness(const Color& color) { return 0.3f * color.R + 0.59f * color.G + 0.11f * color.B; }

constexpr float SmallestSize = 0.001f;
constexpr float LargestSize = 2000;
constexpr char32_t NoBreakSpace = 0xA0;
constexpr char32_t SoftHyphen = 0xAD;
constexpr char32_t ZeroWidthSpace = 0x200B;

// Asked this way round, the comparison also sends a NaN to the smallest size. No letter has size
// 0, by which the mesh would divide an outline's width.
float UsableSize(float size) { return size > SmallestSize ? std::min(size, LargestSize) : SmallestSize; }

// A value that tags replace and closing tags bring back. Tags nested too deeply share one place.
template <class Value>
class Nested {
 public:
  explicit Nested(Value base) { _values[0] = base; }

  Value Current() const { return _values[std::min(_depth, Deepest)]; }

  // The depth counts on beyond the last place, so that each closing tag undoes one opening tag.
  // With 17 open, the last three have all written place 15; after one closes, its value still
  // shows. Place 0 keeps the base, and a surplus closing tag does nothing.
  void Apply(const TextTag& tag, Value value) {
    if (tag.Closes) {
      if (_depth > 0) _depth--;
    } else {
      _values[std::min(++_depth, Deepest)] = value;
    }
  }

 private:
  static constexpr std::size_t Deepest = 15;

  std::array<Value, Deepest + 1> _values{};
  std::size_t _depth = 0;
};

class LetterReader {
 public:
  LetterReader(const TextStyle& style, Font& font, std::vector<Letter>& letters)
      : _style(style),
        _font(font),
        _letters(letters),
        _tint(style.color.Bytes()),
        _size(UsableSize(style.Size)) {}

  void Read(std::string_view text) {
    while (!text.empty()) {
      const auto first = static_cast<unsigned char>(text.front());
      if (first == '<' && _style.ReadsTags) {
        // Percentages refer to the style's own size, not to that of a tag around them. What is no
        // tag falls through, and its bracket is shown.
        if (const auto tag = TakeTag(text, UsableSize(_style.Size))) {
          Apply(*tag);
          continue;
        }
      }
      if (first > ' ' && first < 0x7F && first != '-') {
        text.remove_prefix(1);
        AddGlyph(first);
      } else {
        AddCharacter(TakeCharacter(text));
      }
    }
    // The layout looks for this line end without checking for the end of the list.
    if (!_letters.empty()) Add(Letter::Kind::LineEnd, 0);
  }

 private:
  Color Shown(Color color) const {
    color.A *= _style.color.A;
    const float brightest = std::max({color.R, color.G, color.B});
    // Of the same hue, halfway between its purest and white.
    if (_style.IsOnDark && brightest > 0 && Brightness(color) < 0.5f) {
      // Dark blue (0, 0, 0.5) becomes (0.5, 0.5, 1). Black has no hue and is left alone, which
      // also avoids a division by 0.
      for (float* channel : {&color.R, &color.G, &color.B}) *channel = (1 + *channel / brightest) / 2;
    }
    return color;
  }

  void Apply(const TextTag& tag) {
    switch (tag.kind) {
      case TextTag::Kind::Color:
        return _tint.Apply(tag, Shown(tag.color).Bytes());
      case TextTag::Kind::Size:
        return _size.Apply(tag, UsableSize(tag.Size));
      case TextTag::Kind::Bold:
        return _isBold.Apply(tag, true);
      case TextTag::Kind::NoBreak:
        return _mayBreak.Apply(tag, false);
      case TextTag::Kind::LineBreak:
        return AddCharacter(U'\n');
      case TextTag::Kind::Sprite:
        return AddSprite(tag);
    }
  }

  void AddCharacter(char32_t character) {
    if (character == U'\n') {
      Add(Letter::Kind::LineEnd, 0);
    } else if (character == U' ' || character == U'\t' || character == NoBreakSpace) {
      Letter& blank = AddGlyph(U' ');
      blank.kind = Letter::Kind::Blank;
      blank.MayEndLine = _mayBreak.Current() && character != NoBreakSpace;
    } else if (character == ZeroWidthSpace) {
      Add(Letter::Kind::Blank, 0).MayEndLine = _mayBreak.Current();
    } else if (character == SoftHyphen) {
      AddSoftHyphen();
    } else if (character == U'-') {
      // Anywhere but within a word it is a sign, which stays with its number.
      const bool followsWord = _previous > U' ' && _previous != U'(';
      AddGlyph(character).MayEndLine = followsWord && _mayBreak.Current();
    } else if (character > U' ' && character != 0x7F) {
      AddGlyph(character);
    }
  }

  // The next letter follows as if it was not there.
  void AddSoftHyphen() {
    // The hyphen keeps its extent for the layout to test, while the pen goes back: one 10 wide at
    // 100 spans 100 to 110, and the next letter starts from 100 again, kerned against the letter
    // before the hyphen.
    const auto [pen, previous] = std::pair(_pen, _previous);
    Letter& hyphen = AddGlyph(U'-');
    hyphen.kind = Letter::Kind::SoftHyphen;
    hyphen.MayEndLine = _mayBreak.Current();
    _pen = pen;
    _previous = previous;
  }

  // Kerning moves the pen before the letter is added, so it belongs to neither letter's extent.
  // Between sizes 20 and 40 it is scaled by 20. The answered reference holds only until the next
  // letter is added, which may move the list.
  Letter& AddGlyph(char32_t character) {
    const Glyph& glyph = _font.GlyphOf(character);
    if (_previous)
      _pen += _font.Kerning(_previous, character) * std::min(_size.Current(), _letters.back().Size);
    Letter& letter =
        Add(Letter::Kind::Visible, glyph.Advance + (_isBold.Current() ? 2 * Letter::BoldGrowth : 0));
    if (glyph.Page) letter.glyph = &glyph;
    // Only after Add, which clears it.
    _previous = character;
    return letter;
  }

  // An unknown sprite leaves nothing behind: a player should not read markup because a picture is missing.
  void AddSprite(const TextTag& tag) {
    if (!FontLibrary::Exists()) return;
    const FontLibrary& library = FontLibrary::Current();
    const Sprite* sprite =
        tag.SpriteName.empty() ? library.FindSprite(tag.SpriteIndex) : library.FindSprite(tag.SpriteName);
    if (!sprite || !(sprite->Size.Y > 0)) return;
    Add(Letter::Kind::Visible, Letter::SpriteHeight * sprite->Size.X / sprite->Size.Y).sprite = sprite;
  }

  Letter& Add(Letter::Kind kind, float ems) {
    Letter& letter = _letters.emplace_back();
    letter.Size = _size.Current();
    letter.Left = _pen;
    letter.Right = _pen += ems * letter.Size;
    letter.Tint = _tint.Current();
    letter.kind = kind;
    letter.IsBold = _isBold.Current();
    // Nothing is kerned across a sprite, a line end or a zero width space. AddGlyph sets it again.
    _previous = 0;
    return letter;
  }

  const TextStyle& _style;
  Font& _font;
  std::vector<Letter>& _letters;
  Nested<ColorBytes> _tint;
  Nested<float> _size;
  Nested<bool> _isBold{false};
  Nested<bool> _mayBreak{true};
  float _pen = 0;
  // The character that the next one is kerned against.
  char32_t _previous = 0;
};

}  // namespace

void ReadLetters(std::string_view text, const TextStyle& style, Font& font, std::vector<Letter>& letters) {
  letters.clear();
  LetterReader(style, font, letters).Read(text);
}

}  // namespace Engine
