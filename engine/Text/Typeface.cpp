#include "engine/Text/Typeface.h"

#include <freetype/freetype.h>
#include <freetype/ftmodapi.h>
#include <hb.h>

#include <stdexcept>

#include "engine/Core/Owned.h"

namespace Engine {

// FreeType draws the letters; HarfBuzz measures them, since only it reads the kerning of present-day fonts.
struct Typeface::Handles {
  std::string Bytes;
  Owned<FT_LibraryRec_, FT_Done_FreeType> Library;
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
  FT_Property_Set(library, "bsdf", "spread", &DistanceField::Spread);
  if (FT_New_Memory_Face(library, reinterpret_cast<const FT_Byte*>(kept.data()), std::ssize(kept), 0,
                         &_handles->Face) != 0 ||
      FT_Set_Pixel_Sizes(_handles->Face, 0, DistanceField::PixelsPerEm) != 0) {
    throw std::runtime_error(name + ": not a font file");
  }

  const Owned<hb_blob_t, hb_blob_destroy> blob(
      hb_blob_create(kept.data(), kept.size(), HB_MEMORY_MODE_READONLY, nullptr, nullptr));
  const Owned<hb_face_t, hb_face_destroy> face(hb_face_create(blob.get(), 0));
  _handles->Shaper.reset(hb_font_create(face.get()));
}

Typeface::Typeface(Typeface&&) noexcept = default;

Typeface::~Typeface() = default;

bool Typeface::Has(char32_t character) const { return FT_Get_Char_Index(_handles->Face, character) != 0; }

float Typeface::Advance(char32_t character) const {
  const FT_UInt glyph = FT_Get_Char_Index(_handles->Face, character);
  return _handles->ToEms(hb_font_get_glyph_h_advance(_handles->Shaper.get(), glyph));
}

float Typeface::Kerning(char32_t left, char32_t right) const {
  hb_buffer_t* pair = _handles->Pair.get();
  const std::uint32_t characters[] = {left, right};
  hb_buffer_clear_contents(pair);
  hb_buffer_add_utf32(pair, characters, 2, 0, 2);
  hb_buffer_guess_segment_properties(pair);
  const hb_feature_t noLigatures{HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START,
                                 HB_FEATURE_GLOBAL_END};
  hb_shape(_handles->Shaper.get(), pair, &noLigatures, 1);

  unsigned count = 0;
  const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(pair, &count);
  return count == 2 ? _handles->ToEms(places[0].x_advance + places[1].x_offset) - Advance(left) : 0;
}

DistanceField Typeface::Render(char32_t character) const {
  // Distances taken from the filled letter are right where its contours overlap; those from the outline are
  // not.
  if (FT_Load_Char(_handles->Face, character, FT_LOAD_RENDER | FT_LOAD_NO_HINTING) != 0) return {};
  const FT_GlyphSlot slot = _handles->Face->glyph;
  const FT_Bitmap& bitmap = slot->bitmap;
  if (bitmap.width == 0 || bitmap.rows == 0 || FT_Render_Glyph(slot, FT_RENDER_MODE_SDF) != 0) return {};

  DistanceField field{.Size = {static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows)}};
  for (int y = 0; y < field.Size.Height; y++) {
    const unsigned char* row = bitmap.buffer + y * bitmap.pitch;
    field.Distances.insert(field.Distances.end(), row, row + bitmap.width);
  }
  const auto toEms = [](int x, int y) {
    return Vector2{static_cast<float>(x), static_cast<float>(y)} * (1.0f / DistanceField::PixelsPerEm);
  };
  field.Area = {toEms(slot->bitmap_left, slot->bitmap_top - field.Size.Height),
                toEms(slot->bitmap_left + field.Size.Width, slot->bitmap_top)};
  return field;
}

}  // namespace Engine
