#pragma once

#include <filesystem>
#include <string>
#include <string_view>

namespace Server {

// What is kept of each player, in files of his own, so that a damaged page costs no other player anything.
// Any thread may use it, but one at a time for the same player.
class PlayerFiles {
 public:
  enum class Kind {
    Account,
    Save,
    // A lost game that he gets back, beside his own until he has chosen.
    Returned,
    Ban
  };
  enum class Condition { Missing, Damaged, Whole };
  struct File {
    bool IsWhole() const { return condition == Condition::Whole; }

    Condition condition = Condition::Missing;
    std::string Text;
  };

  // Made on first use, for its owner only.
  explicit PlayerFiles(std::filesystem::path folder) : _folder(std::move(folder)) {}

  // Whether he has ever signed in or saved here.
  bool Has(std::string_view player) const;
  // Throws where it cannot be told what there is.
  File Read(std::string_view player, Kind kind) const;
  // On return it is on the disk. A damaged file is set aside before another takes its place.
  void Write(std::string_view player, Kind kind, std::string_view text) const;
  void Remove(std::string_view player, Kind kind) const;
  // Notes that there was a file, which is lost.
  void WriteLost(std::string_view player, Kind kind) const;

 private:
  std::filesystem::path PathOf(std::string_view player, Kind kind) const;
  std::filesystem::path PathForWriting(std::string_view player, Kind kind) const;

  std::filesystem::path _folder;
};

}  // namespace Server
