#pragma once

#include <png.h>

#include <string>

#include "engine/Graphics/Picture.h"

namespace Engine {

// Decodes a PNG file a few rows at a time, so that a large picture need never lie in memory whole.
class PngReader {
 public:
  // Throws when the bytes are no such file, as Read does where they are damaged.
  explicit PngReader(std::string bytes);
  PngReader(const PngReader&) = delete;
  PngReader& operator=(const PngReader&) = delete;
  ~PngReader();

  PixelSize Size() const { return _size; }
  int RowsLeft() const { return _size.Height - _rowsRead; }

  // The next rows from the top: that many, or what is left. All calls share the memory of the first, since
  // fresh memory costs as much as decoding into it.
  const Picture& Read(int rows);

 private:
  static void Fail(png_structp reader, png_const_charp reason);
  static void TakeBytes(png_structp reader, png_bytep into, std::size_t count);

  template <class Work>
  void Guard(Work work);
  void ReadHeader();

  std::string _bytes;
  std::size_t _taken = 0;
  std::string _failure;
  png_structp _reader = nullptr;
  png_infop _info = nullptr;
  PixelSize _size;
  int _rowsRead = 0;
  Picture _rows;
};

}  // namespace Engine
