/*
 * Converts bytes to and from text and packed forms with OpenSSL and zlib. Packing and unpacking
 * both run through Pump, which is given the zlib function to repeat until the stream reports its
 * end. The callers set the stream up and hold it in an Owned, so that it is released even when
 * Pump throws.
 */
#include "engine/Core/Codecs.h"

#define ZLIB_CONST
#include <openssl/evp.h>
#include <zlib.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/Core/Owned.h"

namespace Engine::Codecs {
namespace {

// Adding 16 to the window's size is how zlib is asked for the gzip wrapping.
constexpr int GzipWindow = MAX_WBITS + 16;
constexpr int UsualMemoryLevel = 8;

const unsigned char* BytesOf(std::string_view text) {
  return reinterpret_cast<const unsigned char*>(text.data());
}

unsigned char* RoomOf(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

int SizeOf(std::string_view bytes) {
  // OpenSSL counts in int, and Base64 grows by a third; using half the range leaves room for the
  // result.
  if (!std::in_range<int>(bytes.size() * 2)) throw std::length_error("too many bytes to convert at once");
  return static_cast<int>(bytes.size());
}

std::string Pump(z_stream& stream, std::string_view input, int (*step)(z_stream*, int), int flush,
                 std::size_t mostBytes = std::string::npos) {
  stream.next_in = BytesOf(input);
  stream.avail_in = SizeOf(input);
  std::string output;
  // Most of what is packed are pictures, which hardly shrink: a text that grows would copy them again.
  output.reserve(input.size() + input.size() / 8);
  std::string block(1 << 16, '\0');
  for (int status = Z_OK; status != Z_STREAM_END;) {
    stream.next_out = RoomOf(block);
    stream.avail_out = SizeOf(block);
    status = step(&stream, flush);
    // When the input runs out before the stream's end, inflate can make no progress and returns
    // Z_BUF_ERROR without a message, which is reported as cut short.
    if (status != Z_OK && status != Z_STREAM_END) {
      throw std::runtime_error(std::string("not gzip or deflate data: ") +
                               (stream.msg ? stream.msg : "it is cut short"));
    }
    output.append(block, 0, block.size() - stream.avail_out);
    // Checked after each block, so a small input that unpacks hugely is stopped at most 64 KiB
    // past the limit.
    if (output.size() > mostBytes) throw std::length_error("too many bytes are packed in it");
  }
  return output;
}

std::string Inflate(std::string_view packed, int window, std::size_t mostBytes) {
  z_stream stream{};
  if (inflateInit2(&stream, window) != Z_OK) throw std::bad_alloc();
  const Owned<z_stream, inflateEnd> end(&stream);
  return Pump(stream, packed, inflate, Z_NO_FLUSH, mostBytes);
}

}  // namespace

std::string ToHexadecimal(std::string_view bytes) {
  constexpr std::string_view Digits = "0123456789abcdef";
  std::string text;
  // The byte is unsigned, or values from 128 up could give negative indexes: 175 gives 10 and 15,
  // "af".
  for (const unsigned char byte : bytes) text.append({Digits[byte / 16], Digits[byte % 16]});
  return text;
}

std::string ToBase64(std::string_view bytes) {
  // Each three bytes begun take four letters, and the library adds a zero byte: 4 bytes need 8 +
  // 1. The resize cuts the zero off.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
  text.resize(EVP_EncodeBlock(RoomOf(text), BytesOf(bytes), SizeOf(bytes)));
  return text;
}

std::string FromBase64(std::string_view text) {
  std::string digits(text);
  std::erase_if(digits, [](char letter) {
    return letter == ' ' || letter == '\t' || letter == '\r' || letter == '\n';
  });
  std::string bytes(digits.size(), '\0');
  const int size = EVP_DecodeBlock(RoomOf(bytes), BytesOf(digits), SizeOf(digits));

  // The library reads "=" as a zero wherever it stands.
  const std::size_t end = std::min(digits.find('='), digits.size());
  const std::string_view padding = std::string_view(digits).substr(end);
  // "TQ==" decodes to 3 bytes, which match its 4 letters, and then loses 2 for the padding,
  // leaving "M". The length test catches letters that the library skipped at the ends; the other
  // lets no more than two "=" stand, with nothing after them.
  if (size < 0 || static_cast<std::size_t>(size) / 3 * 4 != digits.size() ||
      !std::string_view("==").starts_with(padding)) {
    throw std::runtime_error("not Base64 text");
  }
  bytes.resize(size - padding.size());
  return bytes;
}

std::string ToGzip(std::string_view bytes) {
  z_stream stream{};
  if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GzipWindow, UsualMemoryLevel,
                   Z_DEFAULT_STRATEGY) != Z_OK) {
    throw std::bad_alloc();
  }
  const Owned<z_stream, deflateEnd> end(&stream);
  return Pump(stream, bytes, deflate, Z_FINISH);
}

std::string FromGzip(std::string_view packed, std::size_t mostBytes) {
  return Inflate(packed, GzipWindow, mostBytes);
}

std::string FromDeflate(std::string_view packed, std::size_t mostBytes) {
  // The wrapping begins with the method's number, in two bytes that make a multiple of 31.
  const unsigned char* bytes = BytesOf(packed);
  // The common start 0x78 0x9c passes: 120 % 16 is 8, and 30876 is 31 * 996.
  const bool isWrapped =
      packed.size() >= 2 && bytes[0] % 16 == Z_DEFLATED && (bytes[0] * 256 + bytes[1]) % 31 == 0;
  // A negative window tells zlib to expect no wrapping.
  return Inflate(packed, isWrapped ? MAX_WBITS : -MAX_WBITS, mostBytes);
}

}  // namespace Engine::Codecs
