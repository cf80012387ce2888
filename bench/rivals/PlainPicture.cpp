/*
 * Decodes a PNG from memory with libpng and uploads it to a new OpenGL texture in bands of rows,
 * so that the whole decoded picture never lies in memory at once. It needs a current graphics
 * context.
 */
#include "bench/rivals/PlainPicture.h"

#include <GLES2/gl2.h>
#include <png.h>

#include <algorithm>
#include <cstring>
#include <stdexcept>
#include <vector>

namespace Bench {
namespace {

constexpr int RowsAtOnce = 64;

}  // namespace

void UploadPlainPicture(std::string_view png) {
  // Without a handler the library ends the process at a picture that it cannot decode.
  png_structp reader = png_create_read_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
  png_infop info = png_create_info_struct(reader);
  // The view itself is the reading position: each read cuts off what it took, so the parameter
  // must stay in place until the last row.
  png_set_read_fn(reader, &png, [](png_structp from, png_bytep into, std::size_t count) {
    auto& rest = *static_cast<std::string_view*>(png_get_io_ptr(from));
    if (count > rest.size()) png_error(from, "the picture ends too soon");
    std::memcpy(into, rest.data(), count);
    rest.remove_prefix(count);
  });
  png_read_info(reader, info);
  // Four bytes per pixel match the upload format, and rows then meet OpenGL's default alignment of
  // four.
  if (png_get_color_type(reader, info) != PNG_COLOR_TYPE_RGBA || png_get_bit_depth(reader, info) != 8)
    throw std::runtime_error("the rival reads only colours with opacity");

  const auto width = static_cast<GLsizei>(png_get_image_width(reader, info));
  const auto height = static_cast<GLsizei>(png_get_image_height(reader, info));
  GLuint texture = 0;
  glGenTextures(1, &texture);
  glBindTexture(GL_TEXTURE_2D, texture);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);

  const std::size_t bytesPerRow = png_get_rowbytes(reader, info);
  std::vector<png_byte> rows(bytesPerRow * RowsAtOnce);
  for (int top = 0; top < height; top += RowsAtOnce) {
    // The last band may be shorter: a height of 150 goes up as 64, 64 and 22.
    const int count = std::min(RowsAtOnce, height - top);
    for (int row = 0; row < count; row++) png_read_row(reader, &rows[row * bytesPerRow], nullptr);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, top, width, count, GL_RGBA, GL_UNSIGNED_BYTE, rows.data());
  }
  png_destroy_read_struct(&reader, &info, nullptr);
}

}  // namespace Bench
