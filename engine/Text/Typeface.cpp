/*
 * Opens one font from memory in two libraries and answers, for characters and pairs, with measures
 * in ems and with distance fields. The constructor sets up both libraries over the same kept
 * bytes, and the queries work through these handles. Render moves a FreeType outline onto a pixel
 * field and passes MeasureDistances both its coverage and its straight pieces. Kerning reuses one
 * buffer and Render the face's one glyph slot, so calls on one typeface must not overlap.
 */
#include "engine/Text/Typeface.h"

#include <freetype/freetype.h>
#include <freetype/ftoutln.h>
#include <hb.h>

#include <array>
#include <stdexcept>

#include "engine/Core/Owned.h"

namespace Engine {
namespace {

// FreeType counts in 64ths of a pixel.
constexpr int Subpixels = 64;

// Cuts an outline that lies on a field into short straight pieces.
class OutlineCutter {
 public:
  static std::vector<OutlinePiece> Cut(FT_Outline& outline, PixelSize field) {
    using Point = const FT_Vector*;
    static constexpr FT_Outline_Funcs Steps{
        .move_to = [](Point to, void* self) { return static_cast<OutlineCutter*>(self)->Move(to); },
        .line_to = [](Point to, void* self) { return static_cast<OutlineCutter*>(self)->Curve(to); },
        .conic_to = [](Point a, Point to,
                       void* self) { return static_cast<OutlineCutter*>(self)->Curve(a, to); },
        .cubic_to = [](Point a, Point b, Point to,
                       void* self) { return static_cast<OutlineCutter*>(self)->Curve(a, b, to); }};
    OutlineCutter cutter;
    cutter._field = field;
    FT_Outline_Decompose(&outline, &Steps, &cutter);
    return std::move(cutter._pieces);
  }

 private:
  static constexpr float PieceLength = 1.5f;

  // Pixel centres lie on whole numbers, and y runs down. On a field 10 high, the point (96, 32)
  // becomes x = 1.5 - 0.5 = 1 and y = 9.5 - 0.5 = 9, the bottom row.
  Vector2 OnField(const FT_Vector* point) const {
    return {static_cast<float>(point->x) / Subpixels - 0.5f,
            _field.Height - 0.5f - static_cast<float>(point->y) / Subpixels};
  }

  int Move(const FT_Vector* to) {
    _pen = OnField(to);
    return 0;
  }

  // A Bézier curve of any degree, from the pen.
  int Curve(auto... points) {
    const std::array controls{_pen, OnField(points)...};
    float length = 0;
    for (std::size_t i = 1; i < controls.size(); i++) length += (controls[i] - controls[i - 1]).Length();
    // The path through the control points is never shorter than the curve, so pieces average less
    // than PieceLength: a length of 4 gives 2 + 1 = 3. A length of 0 still gives one.
    const int count = static_cast<int>(length / PieceLength) + 1;
    for (int piece = 1; piece <= count; piece++) {
      const float share = static_cast<float>(piece) / count;
      auto mixed = controls;
      // De Casteljau's scheme: each round mixes neighbours and leaves one point fewer, until
      // mixed[0] lies on the curve. Two controls make a line, three a conic, four a cubic.
      for (std::size_t left = mixed.size() - 1; left > 0; left--) {
        for (std::size_t i = 0; i < left; i++) mixed[i] = mixed[i] + (mixed[i + 1] - mixed[i]) * share;
      }
      _pieces.push_back({_pen, mixed[0]});
      _pen = mixed[0];
    }
    return 0;
  }

  PixelSize _field;
  Vector2 _pen;
  std::vector<OutlinePiece> _pieces;
};

}  // namespace

// FreeType draws the letters; HarfBuzz measures them, since only it reads the kerning of present-day fonts.
struct Typeface::Handles {
  // Declared first and so destroyed last, because the face and the shaper read these bytes without
  // a copy.
  std::string Bytes;
  Owned<FT_LibraryRec_, FT_Done_FreeType> Library;
  // Not owned here: closing the library also frees its faces.
  FT_Face Face = nullptr;
  Owned<hb_font_t, hb_font_destroy> Shaper;
  Owned<hb_buffer_t, hb_buffer_destroy> Pair{hb_buffer_create()};

  float ToEms(hb_position_t length) const { return static_cast<float>(length) / Face->units_per_EM; }
};

Typeface::Typeface(const std::string& name, std::string bytes) : _handles(std::make_unique<Handles>()) {
  const std::string& kept = _handles->Bytes = std::move(bytes);
  FT_Library library = nullptr;
  if (FT_Init_FreeType(&library) != 0) throw std::runtime_error("cannot start FreeType");
  _handles->Library.reset(library);
  if (FT_New_Memory_Face(library, reinterpret_cast<const FT_Byte*>(kept.data()), std::ssize(kept), 0,
                         &_handles->Face) != 0 ||
      FT_Set_Pixel_Sizes(_handles->Face, 0, DistanceField::PixelsPerEm) != 0) {
    throw std::runtime_error(name + ": not a font file");
  }

  const Owned<hb_blob_t, hb_blob_destroy> blob(
      hb_blob_create(kept.data(), kept.size(), HB_MEMORY_MODE_READONLY, nullptr, nullptr));
  // Face 0, as for FreeType, so that glyph numbers agree in both. The font keeps its own
  // references, so blob and face may be released here.
  const Owned<hb_face_t, hb_face_destroy> face(hb_face_create(blob.get(), 0));
  _handles->Shaper.reset(hb_font_create(face.get()));
}

// Only the pointer to the handles moves, so the bytes keep the address that both libraries hold.
Typeface::Typeface(Typeface&&) noexcept = default;

Typeface::~Typeface() = default;

bool Typeface::Has(char32_t character) const { return FT_Get_Char_Index(_handles->Face, character) != 0; }

float Typeface::Advance(char32_t character) const {
  const FT_UInt glyph = FT_Get_Char_Index(_handles->Face, character);
  return _handles->ToEms(hb_font_get_glyph_h_advance(_handles->Shaper.get(), glyph));
}

Rect Typeface::Ink(char32_t character) const {
  hb_glyph_extents_t ink{};
  hb_font_get_glyph_extents(_handles->Shaper.get(), FT_Get_Char_Index(_handles->Face, character), &ink);
  // HarfBuzz counts the height downwards from the top as negative: a bearing of 700 and a height
  // of -710 put the bottom at -10.
  return {{_handles->ToEms(ink.x_bearing), _handles->ToEms(ink.y_bearing + ink.height)},
          {_handles->ToEms(ink.x_bearing + ink.width), _handles->ToEms(ink.y_bearing)}};
}

float Typeface::Kerning(char32_t left, char32_t right) const {
  hb_buffer_t* pair = _handles->Pair.get();
  const std::uint32_t characters[] = {left, right};
  hb_buffer_clear_contents(pair);
  hb_buffer_add_utf32(pair, characters, 2, 0, 2);
  hb_buffer_guess_segment_properties(pair);
  // With ligatures, a pair such as f and i could merge into one glyph and leave no distance to
  // measure.
  const hb_feature_t noLigatures{HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START,
                                 HB_FEATURE_GLOBAL_END};
  hb_shape(_handles->Shaper.get(), pair, &noLigatures, 1);

  unsigned count = 0;
  const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(pair, &count);
  // Kerning is what shaping changed: at 1000 units per em, a plain advance of 600 shaped to 560
  // gives -0.04.
  return count == 2 ? _handles->ToEms(places[0].x_advance + places[1].x_offset) - Advance(left) : 0;
}

// FreeType's own distance fields take milliseconds a letter, which a screen of new text cannot afford.
DistanceField Typeface::Render(char32_t character) const {
  if (FT_Load_Char(_handles->Face, character, FT_LOAD_NO_BITMAP | FT_LOAD_NO_HINTING) != 0) return {};
  FT_Outline& outline = _handles->Face->glyph->outline;
  if (outline.n_points == 0) return {};

  FT_BBox box;
  FT_Outline_Get_CBox(&outline, &box);
  // Floor and not a bare cast, since places left of the pen are negative: -10 / 64 lies in pixel
  // -1, but a cast would give 0.
  const auto pixelOf = [](FT_Pos place) {
    return static_cast<int>(std::floor(static_cast<float>(place) / Subpixels));
  };
  const int left = pixelOf(box.xMin) - DistanceField::Spread;
  const int bottom = pixelOf(box.yMin) - DistanceField::Spread;
  const int right = pixelOf(box.xMax) + 1 + DistanceField::Spread;
  const int top = pixelOf(box.yMax) + 1 + DistanceField::Spread;
  const PixelSize size{right - left, top - bottom};
  constexpr int LongestSide = 8 * DistanceField::PixelsPerEm;
  if (size.Width > LongestSide || size.Height > LongestSide) return {};
  // A shift by whole pixels, which puts the field's lower left corner at the origin for both the
  // bitmap and the cutter.
  FT_Outline_Translate(&outline, -left * Subpixels, -bottom * Subpixels);

  std::vector<std::uint8_t> coverage(size.Width * size.Height);
  // A positive pitch puts the top row first, which matches the turned y of OnField.
  const FT_Bitmap bitmap{.rows = static_cast<unsigned>(size.Height),
                         .width = static_cast<unsigned>(size.Width),
                         .pitch = size.Width,
                         .buffer = coverage.data(),
                         .num_grays = 256,
                         .pixel_mode = FT_PIXEL_MODE_GRAY};
  if (FT_Outline_Get_Bitmap(_handles->Library.get(), &outline, &bitmap) != 0) return {};

  const auto toEms = [](int x, int y) {
    return Vector2{static_cast<float>(x), static_cast<float>(y)} * (1.0f / DistanceField::PixelsPerEm);
  };
  return {size,
          MeasureDistances(size, OutlineCutter::Cut(outline, size), coverage),
          {toEms(left, bottom), toEms(right, top)}};
}

}  // namespace Engine
