/*
 * Decodes a PNG held in memory with libpng, as many rows at a time as asked for. The constructor
 * reads the header and settles the pixel layout, and each Read goes on where the last one stopped.
 * The library draws its input from TakeBytes and reports errors to Fail, which jumps back into
 * Guard, where they become exceptions; header and rows are therefore read inside Guard.
 */
#include "engine/Graphics/PngReader.h"

#include <algorithm>
#include <csetjmp>
#include <cstring>
#include <stdexcept>

namespace Engine {

PngReader::PngReader(std::string bytes) : _bytes(std::move(bytes)) {
  // Fail gets this object back as the error pointer; warnings are dropped.
  _reader = png_create_read_struct(PNG_LIBPNG_VER_STRING, this, Fail, [](png_structp, png_const_charp) {});
  if (_reader) _info = png_create_info_struct(_reader);
  if (!_info) throw std::bad_alloc();
  try {
    ReadHeader();
  } catch (...) {
    // No destructor runs for an object whose constructor throws.
    png_destroy_read_struct(&_reader, &_info, nullptr);
    throw;
  }
}

PngReader::~PngReader() { png_destroy_read_struct(&_reader, &_info, nullptr); }

const Picture& PngReader::Read(int rows) {
  // Asked for 64 rows with 10 left, it decodes 10.
  _rows.Resize({_size.Width, std::min(rows, RowsLeft())});
  Guard([this] {
    for (int y = 0; y < _rows.Size().Height; y++) {
      png_read_row(_reader, reinterpret_cast<png_bytep>(&_rows.At(0, y)), nullptr);
    }
  });
  _rowsRead += _rows.Size().Height;
  return _rows;
}

void PngReader::Fail(png_structp reader, png_const_charp reason) {
  static_cast<PngReader*>(png_get_error_ptr(reader))->_failure = reason;
  png_longjmp(reader, 1);
}

void PngReader::TakeBytes(png_structp reader, png_bytep into, std::size_t count) {
  PngReader& self = *static_cast<PngReader*>(png_get_io_ptr(reader));
  // Compared with what is left, since adding count to _taken could overflow.
  if (count > self._bytes.size() - self._taken) png_error(reader, "the file ends too soon");
  std::memcpy(into, &self._bytes[self._taken], count);
  self._taken += count;
}

// The library reports a failure by a long jump, which must pass over no destructor.
template <class Work>
void PngReader::Guard(Work work) {
  if (setjmp(png_jmpbuf(_reader))) throw std::runtime_error("cannot decode a picture: " + _failure);
  work();
}

void PngReader::ReadHeader() {
  Guard([this] {
    png_set_read_fn(_reader, this, TakeBytes);
#ifdef PNG_IGNORE_ADLER32
    // Each chunk has a checksum already. Newer libraries may be built without this choice.
    png_set_option(_reader, PNG_IGNORE_ADLER32, PNG_OPTION_ON);
#endif
    png_read_info(_reader, _info);
    // Interlaced rows are completed over several passes, which reading once from the top cannot
    // do.
    if (png_get_interlace_type(_reader, _info) != PNG_INTERLACE_NONE)
      png_error(_reader, "its rows are interlaced");
    // Whatever the file holds comes out as four bytes a pixel.
    png_set_expand(_reader);
    png_set_strip_16(_reader);
    png_set_gray_to_rgb(_reader);
    // Only pictures still without opacity get this full one.
    png_set_add_alpha(_reader, 0xFF, PNG_FILLER_AFTER);
    // Must follow the choices above, to which it fits the row layout.
    png_read_update_info(_reader, _info);
    _size = {static_cast<int>(png_get_image_width(_reader, _info)),
             static_cast<int>(png_get_image_height(_reader, _info))};
  });
}

}  // namespace Engine
