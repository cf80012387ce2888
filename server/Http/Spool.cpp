/*
 * Bytes gather in memory and move to a file once the shared store counts too many; from then on
 * appends go to that file until Clear. _size is the length wherever the bytes lie, while _counted
 * is this spool's part of the store's sum and changes only in Count. Adopted shared bytes are not
 * counted.
 */
#include "server/Http/Spool.h"

#include <fcntl.h>
#include <unistd.h>

#include <cstring>

#include "server/Refusal.h"

namespace Server {
namespace {

constexpr std::size_t MostBytesInMemory = 80 << 20;
// Whatever is shorter always stays in memory.
constexpr std::size_t ShortBytes = 32 << 10;

int OpenNamelessFile(const std::filesystem::path& folder) {
  std::string name = folder / "waiting-XXXXXX";
  const int file = mkostemp(name.data(), O_CLOEXEC);
  // Without its name the file lasts only until its descriptor is closed, which also happens when
  // the process dies.
  if (file >= 0) unlink(name.c_str());
  return file;
}

}  // namespace

Spool::~Spool() { Clear(); }

void Spool::Append(std::string_view bytes) {
  const bool isLong = _size + bytes.size() > ShortBytes;
  // All at once, since growing would copy it again and again.
  const std::size_t wanted = std::max(_size + bytes.size(), isLong ? _expected : 0);
  // What this spool has counted already is taken off. With 79 MiB in the store, 1 of them from
  // here, wanting 3 would make 81, so it moves to disk.
  if (_file < 0 && isLong && _store.BytesInMemory + wanted - _counted > MostBytesInMemory) MoveToDisk();
  if (_file >= 0) return WriteToDisk(bytes);
  _memory.reserve(wanted);
  Count(wanted);
  _memory.append(bytes);
  _size += bytes.size();
}

void Spool::Adopt(std::string bytes) {
  Clear();
  _memory = std::move(bytes);
  _size = _memory.size();
  Count(_size);
  if (_size > ShortBytes && _store.BytesInMemory > MostBytesInMemory) MoveToDisk();
}

void Spool::Adopt(std::shared_ptr<const std::string> bytes) {
  Clear();
  _size = bytes->size();
  _shared = std::move(bytes);
}

std::size_t Spool::Read(std::size_t from, char* target, std::size_t count) const {
  count = std::min(count, _size - from);
  if (_file < 0) {
    std::memcpy(target, (_shared ? *_shared : _memory).data() + from, count);
    return count;
  }
  const ssize_t read = pread(_file, target, count, static_cast<off_t>(from));
  // pread may give fewer bytes than asked, and Take then reads on; a zero would keep its loop
  // going forever.
  if (read <= 0 && count > 0) throw Refusal(500, "what waited on the disk is gone");
  return static_cast<std::size_t>(read);
}

std::string Spool::Take() {
  std::string bytes;
  if (_file < 0) {
    bytes = std::move(_memory);
  } else {
    bytes.resize(_size);
    for (std::size_t done = 0; done < _size;) done += Read(done, bytes.data() + done, _size - done);
  }
  // The bytes are the caller's from now on.
  Clear();
  return bytes;
}

void Spool::Count(std::size_t bytesInMemory) {
  // Unsigned numbers wrap around, so going from 5 down to 2 still lowers the sum by 3.
  _store.BytesInMemory += bytesInMemory - _counted;
  _counted = bytesInMemory;
}

void Spool::MoveToDisk() {
  if ((_file = OpenNamelessFile(_store.Folder)) < 0) throw Refusal(503, "the server has no room left");
  const std::string bytes = std::move(_memory);
  _memory = {};
  Count(0);
  // WriteToDisk counts the size up again from here.
  _size = 0;
  WriteToDisk(bytes);
}

void Spool::WriteToDisk(std::string_view bytes) {
  while (!bytes.empty()) {
    const ssize_t count =
        _store.BytesOnDisk < MostBytesOnDisk ? write(_file, bytes.data(), bytes.size()) : -1;
    if (count < 0) throw Refusal(503, "the server has no room left");
    bytes.remove_prefix(static_cast<std::size_t>(count));
    // Counted after each write, so that Clear gives back just what was written, even when a later
    // write fails.
    _size += static_cast<std::size_t>(count);
    _store.BytesOnDisk += static_cast<std::size_t>(count);
  }
}

void Spool::Clear() {
  Count(0);
  if (_file >= 0) {
    _store.BytesOnDisk -= _size;
    close(_file);
  }
  _file = -1;
  _size = 0;
  _memory = {};
  _shared = nullptr;
}

}  // namespace Server
