/*
 * Looks up the traits of a live event by the type its balance file names. Each table row states
 * only what differs from the defaults in EventKind, and Of falls back to Plain, which is all
 * defaults.
 */
#include "game/Setting/Event/EventKind.h"

#include <algorithm>
#include <iterator>

#include "game/Setting/Event/EventTypes.h"

namespace Tovra {
namespace {

constexpr EventKind EventKinds[] = {
    {.Type = EventTypes::AssignedStrains},
    {.Type = EventTypes::SkillTree, .HasOwnSkillTree = true},
    {.Type = EventTypes::Card, .IsCardBased = true, .NeedsAllCrates = true, .Welcome = "Card Event Tutorial"},
    {.Type = EventTypes::StrainLock,
     .IsCardBased = true,
     .OpensMilestoneDrops = true,
     .AllowsReplanting = false,
     .lockedStrains = EventKind::LockedStrains::NeverDrop,
     .Welcome = "StrainLock Event Tutorial"},
    {.Type = EventTypes::Concentrate,
     .IsCardBased = true,
     .MakesConcentrates = true,
     .lockedStrains = EventKind::LockedStrains::DropOnceReached,
     .Welcome = "Event Concentrate Tutorial"},
};

}  // namespace

// Built at compile time, so it is ready even for code that runs during static initialization.
constinit const EventKind EventKind::Plain{};

const EventKind& EventKind::Of(std::string_view type) {
  const auto* const kind = std::ranges::find(EventKinds, type, &EventKind::Type);
  return kind == std::end(EventKinds) ? Plain : *kind;
}

}  // namespace Tovra
