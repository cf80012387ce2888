#pragma once

#include <cstdint>
#include <string>

#include "engine/Forward.h"
#include "engine/Records/OrderedMap.h"

namespace Engine {

// Which copies of a record it goes on from, wherever each was made. Its copies are counted within a stretch
// of work on one device, and each stretch has a name that no other has.
class Lineage {
 public:
  // One that says nothing of it.
  bool IsEmpty() const { return _stretches.empty(); }
  // That copy must say something.
  bool GoesOnFrom(const Lineage& copy) const;

  void BeginStretch();
  // A further copy is made, which has this lineage.
  void CountCopy();
  // Whoever works on this record knows the other, and has chosen between them.
  void TakeOver(const Lineage& other);
  // Where the copies go, none from long ago is the latest any more.
  void ForgetOldStretches();

  void Fields(FieldList& f);

 private:
  using Stretches = OrderedMap<std::string, std::int64_t>;

  const Stretches::Entry& Latest() const { return _stretches.EntryAt(_stretches.size() - 1); }
  // With so many copies at least.
  void MakeLatest(const std::string& name, std::int64_t copies);
  void KeepLatest(std::size_t most);

  // How many copies of each it has behind it. Its own stretch comes last.
  Stretches _stretches;
};

}  // namespace Engine
