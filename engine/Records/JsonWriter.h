#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

namespace Engine {

// Writes compact JSON over the contents of a text, whose memory it reuses. The text is complete once the
// writer is gone.
class JsonWriter {
 public:
  explicit JsonWriter(std::string& text);
  JsonWriter(const JsonWriter&) = delete;
  JsonWriter& operator=(const JsonWriter&) = delete;
  ~JsonWriter();

  void Null();
  void Bool(bool truth);
  void Number(std::int64_t number);
  // JSON has no word for what is not finite: NaN becomes 0, an infinity the largest number of its type.
  void Number(float number);
  void Number(double number);
  void String(std::string_view text);
  // A value that is JSON already.
  void Raw(std::string_view json);

  void BeginObject();
  void Key(std::string_view key);
  void Key(std::int64_t key);
  void EndObject();
  void BeginArray();
  void EndArray();

 private:
  char* Room(std::size_t size);
  void EndValue(char* end);
  void Open(char bracket);
  void Close(char bracket);
  template <class Real>
  void WriteReal(Real number);

  std::string& _text;
  std::size_t _length = 0;
};

}  // namespace Engine
