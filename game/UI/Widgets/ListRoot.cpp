#include "game/UI/Widgets/ListRoot.h"

#include "engine/Arranging/LayoutGroup.h"
#include "engine/Arranging/LayoutPass.h"
#include "engine/Core/Clock.h"
#include "engine/Core/Guarded.h"
#include "engine/Interface/ScrollView.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"

namespace Tovra {

using namespace Engine;

namespace {

// For badges and glows that stick out.
constexpr float WakingDistance = 64;
// Farther, so that a trembling finger does not switch items on and off.
constexpr float SleepingDistance = 128;
// While nothing moves, the neighbours of what is seen are made too, and drawn once, so that a list of common
// length soon scrolls without making anything.
constexpr int MadeAheadPerFrame = 6;
constexpr std::size_t MadeAheadReach = 200;

constexpr std::size_t ReadyAtOnce = 6;

Rect Grown(const Rect& area, float by) { return area.Inset({-by, -by, -by, -by}); }

// An item that has no size yet counts where it stands.
bool Touch(const Rect& a, const Rect& b) {
  return a.Min.X <= b.Max.X && b.Min.X <= a.Max.X && a.Min.Y <= b.Max.Y && b.Min.Y <= a.Max.Y;
}

}  // namespace

void ListRoot::Fields(FieldList& f) {
  f("layoutGroup", _layoutGroup, Engine::FieldOption::MayBeAbsent);
  f("ResetScrollOnRefresh", ResetScrollOnRefresh);
  f("keepsAllAwake", KeepsAllAwake);
  f("ScrollRectRefreshPosition", ScrollRectRefreshPosition);
}

bool ListRoot::IsAwake(std::size_t index) const {
  const Item& item = _items[index];
  return item.Object && item.IsMade && !item.Object->IsAsleep();
}

Ref<SceneObject> ListRoot::ReadyItem(std::size_t index) {
  const Ref<SceneObject> object = _items[index].Object;
  if (!object) return nullptr;
  if (!std::exchange(_items[index].IsMade, true)) {
    CopyContent(*ItemTemplate(), *object);
    // One without a size takes that of its parts, which its group has yet to hear of.
    const Ref<LayoutGroup> group = LayoutGroup::Around(*object);
    if (group && object->transform().Area().IsEmpty()) group->MembersChanged();
  }
  if (!std::exchange(_items[index].IsFilled, true)) FillItem(index);
  return object;
}

void ListRoot::PutTemplateAside() {
  const Ref<SceneObject> itemTemplate = ItemTemplate();
  if (!itemTemplate || !itemTemplate->IsActive() || !itemTemplate->Parent()) return;
  itemTemplate->SetActive(false);
  itemTemplate->SetParent(ListRootObject().Parent());
}

void ListRoot::RenewItems(std::size_t count) {
  std::erase_if(_items, [](const Item& item) { return !item.Object; });
  if (_items.size() > count) RemoveItems(_items.size() - count);
  while (_items.size() < count) {
    std::unique_ptr<SceneObject> place = CopyPlace(*ItemTemplate());
    place->transform().SetScale({1, 1});
    place->SetAsleep(true);
    _items.push_back({ListRootObject().Adopt(std::move(place))});
  }
  for (Item& item : _items) {
    item.IsFilled = false;
    item.Object->SetActive(true);
  }
  FindView();
  _sight.reset();
  // What is awake stays up to date within the call, and a list that is new has its first items.
  const std::size_t first = _lastLook == 0 ? ReadyAtOnce : 0;
  for (std::size_t index = 0; index < _items.size(); index++) {
    if (!_view || index < first || IsAwake(index)) Show(index);
  }
}

void ListRoot::RemoveItems(std::size_t count) {
  for (std::size_t index = 0; index < count; index++) {
    const Ref<SceneObject> object = _items[index].Object;
    if (object && object == ItemTemplate()) {
      object->SetActive(false);
      object->SetParent(ListRootObject().Parent());
    } else if (object) {
      object->Destroy();
    }
  }
  _items.erase(_items.begin(), _items.begin() + static_cast<std::ptrdiff_t>(count));
}

void ListRoot::PostRefresh() {
  if (!ResetScrollOnRefresh) return;
  // Whether it is shown is asked only then: a screen fills its lists just before it opens.
  AfterLayout(*this, [this] {
    if (_view && _view->IsRunning()) _view->SetNormalizedPosition(ScrollRectRefreshPosition);
  });
}

void ListRoot::BeforeCreated() { LayoutPass::Current().OnSettled.Subscribe(*this, &ListRoot::FollowView); }

void ListRoot::FindView() {
  if (KeepsAllAwake) return;
  _view = FindAbove<ScrollView>(ListRootObject());
  if (_view && !(_view->Content() && ListRootObject().IsWithin(*_view->Content()))) _view = nullptr;
}

// Awake before it is filled, so that what it shows may start routines.
void ListRoot::Show(std::size_t index) {
  const bool mustFill = !_items[index].IsFilled;
  _items[index].IsFilled = true;
  const Ref<SceneObject> object = ReadyItem(index);
  if (!object) return;
  object->SetAsleep(false);
  if (mustFill && index < _items.size()) FillItem(index);
}

// Without the world's matrices, which say nothing while a screen springs open from no size.
void ListRoot::FollowView() {
  if (!_view || !ListRootObject().IsActiveInTree()) return;
  const Transform& root = ListRootObject().transform();
  const Sight sight{root.Within(_view->transform()), _view->transform().Area(), root.Area()};
  const std::int64_t frame = Clock::Current().Frame();
  if (_sight != sight) {
    _sight = sight;
    _mayMakeAhead = true;
    WakeNearView();
  } else if (_mayMakeAhead && frame != _lastLook) {
    // Those of the last frame have been drawn.
    WakeNearView();
    MakeAhead();
  }
  _lastLook = frame;
}

void ListRoot::WakeNearView() {
  const std::optional<Matrix> toRoot = _sight->Place.Inverse();
  if (!toRoot) return;
  const Rect view = toRoot->Bounds(_sight->View);
  const Rect waking = Grown(view, WakingDistance);
  const Rect sleeping = Grown(view, SleepingDistance);
  const Transform& root = ListRootObject().transform();
  bool hasFound = false;
  // By index, because a new item may have the list refreshed.
  for (std::size_t index = 0; index < _items.size(); index++) {
    const Ref<SceneObject> object = _items[index].Object;
    if (!object) continue;
    const Rect area = object->transform().Within(root).Bounds(object->transform().Area());
    if (!Touch(area, object->IsAsleep() ? waking : sleeping)) {
      object->SetAsleep(true);
      continue;
    }
    if (!std::exchange(hasFound, true)) _firstNear = index;
    if (!_items[index].IsFilled || object->IsAsleep())
      Guarded([this] { return Describe(*this) + ", an item"; }, [&] { Show(index); });
  }
}

void ListRoot::MakeAhead() {
  int made = 0;
  const auto make = [&](std::size_t index) {
    if (made == MadeAheadPerFrame || index >= _items.size() || _items[index].IsMade) return;
    made++;
    Guarded([this] { return Describe(*this) + ", an item"; }, [&] { Show(index); });
  };
  for (std::size_t distance = 1; distance < MadeAheadReach && made < MadeAheadPerFrame; distance++) {
    make(_firstNear + distance);
    make(_firstNear - distance);
  }
  _mayMakeAhead = made > 0;
}

}  // namespace Tovra
