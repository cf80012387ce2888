#pragma once

#include <filesystem>
#include <utility>

namespace Tovra {

// How the player's starts in a folder went. What the host of a server has sent may stop the game, or begin it
// anew, and must not do so for ever.
class StartNotes {
 public:
  explicit StartNotes(std::filesystem::path folder) : _folder(std::move(folder)) {}

  // Before he goes there.
  void NoteWay() const;
  // It stands on the disk until he has been on the floor for a while, or has left it himself. Answers whether
  // it would be in vain: the last run had not reached the floor, or one start after the other has soon ended.
  bool NoteStart(bool isFirstOfRun) const;
  void NoteFloor() const;
  void NoteStay() const;

  // He has been on the floor since he went there.
  bool HasArrived() const;

 private:
  std::filesystem::path _folder;
};

}  // namespace Tovra
