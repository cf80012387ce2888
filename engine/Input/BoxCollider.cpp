/*
 * Finds the running colliders of a layer under a world point and orders them as they are drawn.
 * Enabled and Disabled keep the shared list of running ones; SortedHits tests that list, and both
 * searches read its result. The box is kept in its object's own space, so a point goes through the
 * inverse world matrix before it is compared.
 */
#include "engine/Input/BoxCollider.h"

#include <algorithm>
#include <tuple>

#include "engine/Drawing/DrawOrder.h"
#include "engine/Drawing/Drawable.h"
#include "engine/Scene/Registration.h"

namespace Engine {
namespace {

struct Hit {
  BoxCollider* collider = nullptr;
  int Rank = 0;
  // How many of the hits it stands within.
  int Depth = 0;
  std::size_t Number = 0;
};

// Plain pointers in the order of enabling: a collider must leave through Disabled before it is
// destroyed.
std::vector<BoxCollider*> Running;

// Good until the next call.
const std::vector<Hit>& SortedHits(Vector2 point, std::string_view layer) {
  static std::vector<Hit> hits;
  hits.clear();
  for (BoxCollider* collider : Running) {
    if (collider->Layer != layer || !collider->Contains(point)) continue;
    hits.push_back({collider, DrawOrder::Current().RankOf(collider->Object()), 0, hits.size()});
  }
  // A room's branch holds all that its tables draw, and would otherwise always win over them.
  for (Hit& outer : hits) {
    for (Hit& inner : hits) {
      if (!inner.collider->Object().IsWithin(outer.collider->Object())) continue;
      // A room of rank 9 around a table of rank 4 falls to 4 as well; the table then wins the tie
      // by its greater depth.
      outer.Rank = std::min(outer.Rank, inner.Rank);
      inner.Depth++;
    }
  }
  // Descending in all three, so on a full tie the collider that was enabled last comes first.
  std::ranges::sort(hits, std::greater(),
                    [](const Hit& hit) { return std::tuple(hit.Rank, hit.Depth, hit.Number); });
  return hits;
}

}  // namespace

const ComponentRegistration<BoxCollider> RegisteredBoxCollider;

void BoxCollider::FindAt(Vector2 point, std::string_view layer, std::vector<Ref<BoxCollider>>& hits) {
  hits.clear();
  for (const Hit& hit : SortedHits(point, layer)) hits.emplace_back(hit.collider);
}

Ref<BoxCollider> BoxCollider::TopmostAt(Vector2 point, std::string_view layer) {
  const std::vector<Hit>& hits = SortedHits(point, layer);
  return hits.empty() ? nullptr : hits.front().collider;
}

Rect BoxCollider::WorldBounds() const { return transform().World().Bounds(Area()); }

bool BoxCollider::Contains(Vector2 worldPoint) const {
  const std::optional<Matrix> inverse = transform().World().Inverse();
  // Without an inverse, as at a scale of 0, no point is inside.
  return inverse && !Area().IsEmpty() && Area().Contains(inverse->Point(worldPoint));
}

void BoxCollider::FitTo(const Drawable& drawable) {
  const std::optional<Matrix> inverse = transform().World().Inverse();
  // An object that is about to grow from a scale of 0 can still be fitted to its own picture.
  const bool isOwn = &drawable.Object() == &Object();
  if (!isOwn && !inverse) return;
  // A foreign picture goes from its own space to the world and from there into this object's
  // space.
  const Rect area =
      isOwn ? drawable.Bounds() : (*inverse * drawable.transform().World()).Bounds(drawable.Bounds());
  Size = area.Size();
  Offset = area.Center();
}

void BoxCollider::Created() {
  // A box with just one side of 0 counts as given and is kept. The offset is added to the center:
  // (0, 5) on an area around (10, 0) gives (10, 5).
  if (Size != Vector2{}) return;
  Size = transform().Size();
  Offset = Offset + transform().Area().Center();
}

void BoxCollider::Enabled() { Running.push_back(this); }

void BoxCollider::Disabled() { std::erase(Running, this); }

void BoxCollider::Fields(FieldList& f) {
  f("boxSize", Size);
  f("offset", Offset);
  f("layer", Layer);
}

}  // namespace Engine
