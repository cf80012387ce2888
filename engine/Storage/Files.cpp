#include "engine/Storage/Files.h"

#include <cerrno>
#include <cstdio>
#include <system_error>

#include "engine/Core/Owned.h"

namespace Engine::Files {
namespace {

void Close(std::FILE* file) { std::fclose(file); }

using File = Owned<std::FILE, Close>;

[[noreturn]] void Fail(const char* action, const std::filesystem::path& path) {
  const int reason = errno;
  throw std::system_error(reason, std::generic_category(), action + path.string());
}

}  // namespace

std::string Read(const std::filesystem::path& path) {
  const File file(std::fopen(path.c_str(), "rb"));
  if (!file) Fail("cannot read ", path);
  std::string bytes;
  char block[1 << 16];
  while (const std::size_t count = std::fread(block, 1, sizeof block, file.get())) bytes.append(block, count);
  if (std::ferror(file.get())) Fail("cannot read ", path);
  return bytes;
}

void Write(const std::filesystem::path& path, std::string_view bytes) {
  const File file(std::fopen(path.c_str(), "wb"));
  const bool written = file && std::fwrite(bytes.data(), 1, bytes.size(), file.get()) == bytes.size() &&
                       std::fflush(file.get()) == 0;
  if (!written) Fail("cannot write ", path);
}

}  // namespace Engine::Files
