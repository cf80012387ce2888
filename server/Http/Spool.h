#pragma once

#include <atomic>
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>

namespace Server {

// Bytes that wait for somebody: in memory, or in a nameless file once too many wait there. One thread at a
// time may use it.
class Spool {
 public:
  static constexpr std::size_t MostBytesOnDisk = std::size_t{2} << 30;

  // Shared by all that wait together, and by their threads.
  struct Store {
    std::filesystem::path Folder;
    std::atomic<std::size_t> BytesInMemory = 0;
    std::atomic<std::size_t> BytesOnDisk = 0;
  };

  // The size is what is expected in the end.
  explicit Spool(Store& store, std::size_t size = 0) : _store(store), _expected(size) {}
  Spool(const Spool&) = delete;
  Spool& operator=(const Spool&) = delete;
  ~Spool();

  std::size_t Size() const { return _size; }
  // Without what it shares with others.
  std::size_t OwnSize() const { return _shared ? 0 : _size; }
  // Both throw a Refusal when there is no room left.
  void Append(std::string_view bytes);
  void Adopt(std::string bytes);
  // These cost nothing here.
  void Adopt(std::shared_ptr<const std::string> bytes);
  // Up to that many from that place on; none only at the end.
  std::size_t Read(std::size_t from, char* target, std::size_t count) const;
  // All of them, which leaves none.
  std::string Take();

 private:
  void Count(std::size_t bytesInMemory);
  void MoveToDisk();
  void WriteToDisk(std::string_view bytes);
  void Clear();

  Store& _store;
  std::size_t _expected;
  std::size_t _size = 0;
  // What the store has been told of.
  std::size_t _counted = 0;
  std::string _memory;
  std::shared_ptr<const std::string> _shared;
  int _file = -1;
};

}  // namespace Server
