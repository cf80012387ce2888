#pragma once

#include <string_view>

namespace Tovra {

// What sets one type of live event apart from the others and from the main game. A new type is one more row
// of the table in EventKind.cpp.
struct EventKind {
  // When the crates of a card event drop the cards of strains that a table must unlock first.
  enum class LockedStrains { Drop, DropOnceReached, NeverDrop };

  // That of the main game, of an event without its balance file, and of an unknown type.
  static const EventKind Plain;
  static const EventKind& Of(std::string_view type);

  // As the balance file names it.
  std::string_view Type;
  // Strains and managers are cards of the event's own, which it deals, sells and takes back.
  bool IsCardBased = false;
  bool HasOwnSkillTree = false;
  // Each row has a machine whose products the shop sells in place of buds.
  bool MakesConcentrates = false;
  // A table's milestone hands out its cards at once, and tells their kind beforehand.
  bool OpensMilestoneDrops = false;
  bool AllowsReplanting = true;
  // A balance file of this type fills all five crates.
  bool NeedsAllCrates = false;
  LockedStrains lockedStrains = LockedStrains::Drop;
  // The tutorial that greets the player and tells him what is special here.
  std::string_view Welcome = "Event Tutorial";
};

}  // namespace Tovra
