#pragma once

#include <cstdint>
#include <limits>
#include <optional>
#include <vector>

#include "engine/Math/Matrix.h"
#include "game/Core/BaseComponent.h"

namespace Engine {
class ScrollView;
}

namespace Tovra {

// What all lists do with their objects, whatever these show: one for each datum, in the order of the data.
// Anywhere in the content of a scroll view, an object is at first an empty place of the item's size. It gets
// its parts and its data when it comes near the view, and sleeps while it is away from it.
class ListRoot : public BaseComponent {
 public:
  void Fields(Engine::FieldList& f);

  std::size_t ItemCount() const { return _items.size(); }

  static constexpr std::size_t AllItems = std::numeric_limits<std::size_t>::max();

  bool ResetScrollOnRefresh = false;
  // For a few items of different heights, which hold lists of their own.
  bool KeepsAllAwake = false;
  // Of its data, from the next refresh on. Whoever looks at a screen in its plainest case asks for one.
  std::size_t MostItems = AllItems;
  // The start of a list, upright or lying.
  Engine::Vector2 ScrollRectRefreshPosition{0, 1};

 protected:
  // The parent of the display items.
  Engine::SceneObject& ListRootObject() const { return _layoutGroup ? *_layoutGroup : Object(); }
  bool IsAwake(std::size_t index) const;
  // With its parts, and filled since the last refresh. None once it has been destroyed.
  Engine::Ref<Engine::SceneObject> ReadyItem(std::size_t index);

  // Takes over an object that stood below the root before the list did anything.
  void AddMadeItem(Engine::SceneObject& object) { _items.push_back({object, true}); }
  // Leaves alone a template that is inactive, and one that is a layout of its own.
  void PutTemplateAside();
  // Adds places at the end or removes objects at the start, and has all of them filled anew: at once, or when
  // they are next near the view.
  void RenewItems(std::size_t count);
  void FillWhenSeen(std::size_t index) { _items[index].IsFilled = false; }
  void RemoveItems(std::size_t count);

  virtual Engine::Ref<Engine::SceneObject> ItemTemplate() const = 0;
  virtual void FillItem(std::size_t index) = 0;
  virtual void PostRefresh();

 private:
  struct Item {
    Engine::Ref<Engine::SceneObject> Object;
    bool IsMade = false;
    bool IsFilled = false;
  };

  // All that decides which items are near the view.
  struct Sight {
    Engine::Matrix Place;
    Engine::Rect View;
    Engine::Rect Root;

    friend bool operator==(const Sight&, const Sight&) = default;
  };

  void BeforeCreated() override;
  void FindView();
  void Show(std::size_t index);
  void FollowView();
  void WakeNearView();
  void MakeAhead();

  Engine::Ref<Engine::SceneObject> _layoutGroup;
  std::vector<Item> _items;
  // None for a list that does not scroll.
  Engine::Ref<Engine::ScrollView> _view;
  // None while the items have to be looked at in any case.
  std::optional<Sight> _sight;
  std::int64_t _lastLook = 0;
  std::size_t _firstNear = 0;
  bool _mayMakeAhead = false;
};

}  // namespace Tovra
