#include "game/Online/StartNotes.h"

#include <string>
#include <system_error>

#include "engine/Core/Guarded.h"
#include "engine/Core/ParseNumber.h"
#include "engine/Storage/Files.h"

namespace Tovra {
namespace {

// How many starts in a row have not led to a stay, and then whether the last one has reached the floor.
constexpr const char* StartFile = "Starting.txt";
constexpr const char* OnFloor = " on the floor";
constexpr int MostShortStarts = 3;
constexpr const char* WayFile = "OnTheWay.txt";

}  // namespace

void StartNotes::NoteWay() const { Engine::Files::Write(_folder / WayFile, ""); }

bool StartNotes::NoteStart(bool isFirstOfRun) const {
  bool isInVain = false;
  // Even a full disk keeps nobody away.
  Engine::Guarded("the note of a start", [&] {
    const std::string note = Engine::Files::ReadIfThere(_folder / StartFile);
    const int before = Engine::ParseNumber<int>(note.substr(0, note.find(' '))).value_or(0);
    const bool hasFailed = isFirstOfRun && !note.empty() && !note.ends_with(OnFloor);
    isInVain = hasFailed || before >= MostShortStarts;
    Engine::Files::Write(_folder / StartFile, std::to_string(isInVain ? 1 : before + 1));
  });
  return isInVain;
}

void StartNotes::NoteFloor() const {
  Engine::Guarded("the note of an arrival", [&] {
    const std::string note = Engine::Files::ReadIfThere(_folder / StartFile);
    if (!note.empty()) Engine::Files::Write(_folder / StartFile, note + OnFloor);
    remove(_folder / WayFile);
  });
}

void StartNotes::NoteStay() const {
  std::error_code ignored;
  remove(_folder / StartFile, ignored);
}

bool StartNotes::HasArrived() const { return !exists(_folder / WayFile); }

}  // namespace Tovra
