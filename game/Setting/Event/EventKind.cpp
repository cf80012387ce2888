#include "game/Setting/Event/EventKind.h"

#include <algorithm>
#include <iterator>

#include "game/Setting/Event/EventTypes.h"

namespace Tovra {
namespace {

using Language::Text;

constexpr EventKind EventKinds[] = {
    {.Type = EventTypes::AssignedStrains,
     .Lesson = Text{"event-lesson-seeds", "I have packed your seeds already, so just plant and grow."}},
    {.Type = EventTypes::SkillTree,
     .HasOwnSkillTree = true,
     .Lesson = Text{"event-lesson-lab", "I packed your seeds, and the lab here makes them better."}},
    {.Type = EventTypes::Card,
     .IsCardBased = true,
     .NeedsAllCrates = true,
     .Lesson =
         Text{"event-lesson-cards", "Open crates for cards, dear, because strong cards grow rich plants."}},
    {.Type = EventTypes::StrainLock,
     .IsCardBased = true,
     .OpensMilestoneDrops = true,
     .AllowsReplanting = false,
     .lockedStrains = EventKind::LockedStrains::NeverDrop,
     .Lesson = Text{"event-lesson-tables", "Each table here wants its own plant, so find the card!"}},
    {.Type = EventTypes::Concentrate,
     .IsCardBased = true,
     .MakesConcentrates = true,
     .lockedStrains = EventKind::LockedStrains::DropOnceReached,
     .Lesson =
         Text{"event-lesson-press", "Grow the buds, dear, and press them into something much stronger."}},
};

}  // namespace

constinit const EventKind EventKind::Plain{};

const EventKind& EventKind::Of(std::string_view type) {
  const auto* const kind = std::ranges::find(EventKinds, type, &EventKind::Type);
  return kind == std::end(EventKinds) ? Plain : *kind;
}

}  // namespace Tovra
