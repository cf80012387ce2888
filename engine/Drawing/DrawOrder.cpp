/*
 * Flattens the scene into a list of drawables from back to front, which serves drawing, touches
 * and ranks. Draw, FindHits and RankOf begin with Update, which gathers the tree again only when
 * the world's version has changed but works out the scopes' states every time. A run is a stretch
 * of items that sort together, so sorting compares runs and carries their items along. A scope
 * holds the opacity, clip, mask and touch state of its items.
 */
#include "engine/Drawing/DrawOrder.h"

#include <algorithm>
#include <numeric>
#include <ranges>

#include "engine/Core/Counters.h"
#include "engine/Core/Guarded.h"
#include "engine/Core/Prefetch.h"
#include "engine/Drawing/Cover.h"
#include "engine/Drawing/Drawable.h"
#include "engine/Drawing/SpriteMask.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Drawing/ViewCulling.h"
#include "engine/Scene/World.h"

namespace Engine {
namespace {

void Use(const DrawState& state, DrawList& list) {
  list.SetOpacity(state.Opacity);
  list.SetClip(state.Clip);
  if (!state.Mask) return list.SetMask(nullptr);
  const ImageMask mask = state.Mask->Shape();
  list.SetMask(&mask);
}

bool LetsThrough(const DrawState& state, Vector2 point) {
  return state.TakesTouches && (!state.Clip || state.Clip->Contains(point)) &&
         (!state.Mask || state.Mask->Shows(point));
}

}  // namespace

DrawOrder::DrawOrder(std::vector<std::string> layerNames) : _layerNames(std::move(layerNames)) {}

std::optional<SortingLayer> DrawOrder::FindLayer(std::string_view name) const {
  const auto found = std::ranges::find(_layerNames, name);
  if (found == _layerNames.end()) return std::nullopt;
  // Layers count from "Default": with Back, Default and Front, Back is -1 and Front is 1.
  return SortingLayer{static_cast<int>(found - std::ranges::find(_layerNames, "Default"))};
}

void DrawOrder::Watch(ViewCulling& culling) { _cullings.push_back({culling, &culling.transform()}); }

// The first pass only looks, and stops at the first entry that has to change or whose target is
// gone. Most of the work is thus skipped while nothing changes.
void DrawOrder::Cull(const Rect& view) {
  bool mustChange = false;
  for (std::size_t index = 0; !mustChange && index < _cullings.size(); index++) {
    const Watched& coming = _cullings[std::min(index + PrefetchDistance, _cullings.size() - 1)];
    Prefetch(coming.culling.Get(), sizeof(ViewCulling));
    Prefetch(coming.transform, sizeof(Transform));
    const ViewCulling* culling = _cullings[index].culling.Get();
    mustChange = !culling || (culling->IsRunning() && culling->MustChange(view));
  }
  if (!mustChange) return;

  std::erase_if(_cullings, [](const Watched& watched) { return !watched.culling; });
  // What comes into view may add to the list.
  for (std::size_t index = 0; index < _cullings.size(); index++) {
    ViewCulling* culling = _cullings[index].culling.Get();
    if (culling && culling->IsRunning()) culling->Follow(view);
  }
}

// Moves a group's items without gathering the tree again. This fails when the list is out of date,
// or when the group has no run: it drew nothing, lies inside another group, or the runs were
// cleared for a screen cover.
bool DrawOrder::TryMove(const SceneObject& group, int order) {
  const auto run = std::ranges::find(_runs, &group, &Run::Group);
  if (run == _runs.end() || _version != World::Current().Version()) return false;
  Run moved = *run;
  moved.Key.Order = order;
  const auto target = std::lower_bound(_runs.begin(), _runs.end(), moved);
  // Adds up the counts of the runs before, since Run::First is not updated when runs change
  // places.
  const auto itemsOf = [this](auto at) {
    const auto add = [](std::size_t sum, const Run& before) { return sum + before.Count; };
    return _items.begin() +
           static_cast<std::ptrdiff_t>(std::accumulate(_runs.begin(), at, std::size_t(0), add));
  };
  *run = moved;
  // Moving run 1 behind run 3 rotates 1, 2, 3 into 2, 3, 1; moving run 3 before run 1 gives 3, 1,
  // 2.
  const auto [first, middle, last] =
      target <= run ? std::array{target, run, run + 1} : std::array{run, run + 1, target};
  // The items go first, as their positions are counted from the runs in their old order.
  std::rotate(itemsOf(first), itemsOf(middle), itemsOf(last));
  std::rotate(first, middle, last);
  PlaceCoverings();
  return true;
}

void DrawOrder::Draw(DrawList& list) {
  Update();
  const std::size_t coveredEnd = HideCovered(list);
  // Scope 0 is the plain outermost state, so the list is given no state until an item has another
  // scope.
  std::uint32_t scope = 0;
  bool isSeen = true;
  for (std::size_t index = 0; index < _items.size(); index++) {
    const Item& item = _items[index];
    // Lifts the covered area just before the covering picture, which would otherwise be left out
    // itself.
    if (index == coveredEnd) list.SetCovered({});
    const Item& coming = _items[std::min(index + PrefetchDistance, _items.size() - 1)];
    Prefetch(coming.drawable, sizeof(SpriteRenderer));
    Prefetch(coming.transform, sizeof(Matrix) * 2);
    if (item.Scope != scope) {
      scope = item.Scope;
      isSeen = _scopes[scope].State.Opacity > 0;
      Use(_scopes[scope].State, list);
    }
    if (!isSeen || item.drawable->IsBlank) continue;
    list.SetPlacement(item.transform->World());
    Guarded([&] { return Describe(*item.drawable) + ", Draw"; }, [&] { item.drawable->Draw(list); });
  }
}

// Walks from front to back, so the topmost hit comes first.
void DrawOrder::FindHits(Vector2 point, std::vector<Ref<Drawable>>& hits) {
  Update();
  hits.clear();
  for (const Item& item : _items | std::views::reverse) {
    if (!item.drawable->TakesTouches || !LetsThrough(_scopes[item.Scope].State, point)) continue;
    // Takes the point into the drawable's own space. A drawable scaled to nothing has no inverse
    // and cannot be hit.
    const std::optional<Matrix> inverse = item.transform->World().Inverse();
    if (inverse && item.drawable->Contains(inverse->Point(point))) hits.emplace_back(item.drawable);
  }
}

// Gives the position of the branch's frontmost item, or -1 when it draws nothing.
int DrawOrder::RankOf(const SceneObject& branch) {
  Update();
  int rank = static_cast<int>(_items.size()) - 1;
  while (rank >= 0 && !_items[rank].drawable->Object().IsWithin(branch)) rank--;
  return rank;
}

void DrawOrder::Update() {
  World& world = World::Current();
  if (std::exchange(_version, world.Version()) != world.Version()) {
    Counters::Work.DrawOrders++;
    _items.clear();
    _runs.clear();
    _scopes.assign(1, {});
    _coverings.clear();
    Gather(world.Root(), {}, 0, 0);
    SortRuns(0);
    // Finds the last item that covers the screen and points just past it. With such items at 2 and
    // 5, cover is at 6, items 0 to 4 go and item 5 becomes the first.
    const auto cover = std::ranges::find(_items | std::views::reverse, true, &Item::CoversScreen).base();
    if (cover != _items.begin()) {
      _items.erase(_items.begin(), cover - 1);
      // The runs no longer match the shortened list, so TryMove must not use them.
      _runs.clear();
    }
    PlaceCoverings();
  }
  // An outer scope is added before its inner ones, so its state is ready by the time they copy it.
  for (Scope& scope : _scopes | std::views::drop(1)) {
    scope.State = _scopes[scope.Outer].State;
    if (scope.component) {
      scope.component->Apply(scope.State);
    } else {
      // Without a component, the scope belongs to a drawable that is not maskable: it keeps the
      // opacity but drops clip and mask.
      scope.State.Clip.reset();
      scope.State.Mask = nullptr;
    }
  }
}

// Collects a branch depth first, parents before children. Here firstRun is where the runs of the
// enclosing group begin; runs before it are not touched.
void DrawOrder::Gather(const SceneObject& object, SortKey key, std::uint32_t scope, std::size_t firstRun) {
  Arrangement arrangement{key};
  for (const std::unique_ptr<Component>& component : object._components) {
    if (!component->Class().IsDrawScope) continue;
    const auto& drawScope = static_cast<const DrawScope&>(*component);
    drawScope.Arrange(arrangement);
    // Comes after Arrange, so that a disabled scope can still hide the branch, though it adds no
    // state.
    if (!drawScope.IsEnabled()) continue;
    scope = AddScope(&drawScope, scope);
    if (&component->Class() == &ClassOf<Cover>())
      _coverings.push_back({static_cast<const Cover*>(&drawScope), scope});
  }
  object._wasLeftOut = arrangement.IsHidden;
  if (arrangement.IsHidden) return;

  const std::size_t firstItem = _items.size();
  if (arrangement.GroupKey) firstRun = _runs.size();
  for (const std::unique_ptr<Component>& component : object._components) {
    if (!component->Class().IsDrawable || !component->IsEnabled()) continue;
    AddItem(static_cast<Drawable&>(*component), arrangement.Key, scope, firstRun);
  }
  for (const std::unique_ptr<SceneObject>& child : object._children)
    Prefetch(child.get(), sizeof(SceneObject));
  for (const std::unique_ptr<SceneObject>& child : object._children) {
    if (child->_isActiveInTree) Gather(*child, arrangement.Key, scope, firstRun);
  }
  if (_items.size() == firstItem) return;

  // Marks the first item as gathered, before SortRuns may move it; the mark travels with the item.
  if (arrangement.CoversScreen) _items[firstItem].CoversScreen = true;
  if (arrangement.GroupKey) {
    // Sorts the group within itself, then folds it into one run. If its runs are 4 to 6, they
    // become a single run 4, so nothing from outside can sort in between.
    SortRuns(firstRun);
    _runs.resize(firstRun);
    _runs.push_back({*arrangement.GroupKey, firstItem, _items.size() - firstItem, &object});
  }
}

void DrawOrder::AddItem(Drawable& drawable, SortKey key, std::uint32_t scope, std::size_t firstRun) {
  key = drawable.sorting().Over(key);
  // Extends the last run only for an equal key, and neither across the start of a group nor onto a
  // finished group.
  if (_runs.size() == firstRun || _runs.back().Key != key || _runs.back().Group)
    _runs.push_back({key, _items.size()});
  _runs.back().Count++;
  _items.push_back(
      {&drawable, &drawable.transform(), drawable.IsMaskable() ? scope : AddScope(nullptr, scope)});
}

std::uint32_t DrawOrder::AddScope(const DrawScope* component, std::uint32_t outer) {
  _scopes.push_back({component, outer});
  return static_cast<std::uint32_t>(_scopes.size() - 1);
}

// Points each covering at the first item directly in its scope, or at the end of the list if there
// is none. Has to run again whenever items move.
void DrawOrder::PlaceCoverings() {
  for (Covering& covering : _coverings) {
    const auto first = std::ranges::find(_items, covering.Scope, &Item::Scope);
    covering.FirstItem = static_cast<std::size_t>(first - _items.begin());
  }
}

// Picks the covering with the largest area and returns the index of its picture, so only items
// before that are tested against it. Returns 0 when nothing covers.
std::size_t DrawOrder::HideCovered(DrawList& list) const {
  Rect largest;
  std::size_t end = 0;
  for (const Covering& covering : _coverings) {
    if (covering.FirstItem == _items.size()) continue;
    const DrawState& state = _scopes[covering.Scope].State;
    const Drawable& picture = *_items[covering.FirstItem].drawable;
    // Whatever lets the background show through rules the picture out.
    if (state.Opacity < 1 || state.Mask || picture.IsBlank || picture.Alpha() < 1) continue;
    Rect area = covering.component->Area();
    // Outside the clip the picture is not drawn, so it hides nothing there.
    if (state.Clip) area = area.Intersection(*state.Clip);
    if (area.IsEmpty() || area.Width() * area.Height() <= largest.Width() * largest.Height()) continue;
    largest = area;
    end = covering.FirstItem;
  }
  list.SetCovered(largest);
  return end;
}

// Expects the runs from firstRun on to match the items from there to the end, without gaps.
void DrawOrder::SortRuns(std::size_t firstRun) {
  const std::span<Run> runs = std::span(_runs).subspan(firstRun);
  // Also returns when there are no runs, which the call to front below relies on.
  if (std::ranges::is_sorted(runs, {}, &Run::Key)) return;
  // Read before sorting, while the first run still starts at the lowest item.
  const std::size_t firstItem = runs.front().First;
  std::sort(runs.begin(), runs.end());
  _sorted.clear();
  // Rebuilds the items in the new order of the runs: if items 0 and 1 sort after item 2, the
  // buffer receives 2, 0, 1.
  for (const Run& run : runs) {
    const std::span<const Item> items = std::span(_items).subspan(run.First, run.Count);
    _sorted.insert(_sorted.end(), items.begin(), items.end());
  }
  std::ranges::copy(_sorted, _items.begin() + static_cast<std::ptrdiff_t>(firstItem));
}

}  // namespace Engine
