#pragma once

#include <utility>
#include <vector>

#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/UI/Widgets/ListRoot.h"

namespace Tovra {

// Keeps one display item T, a copy of its template, for each data item V. Those that are there are used
// again. Below a scroll view only those near the view are made, filled and awake.
template <class T, class V>
class UIListController : public ListRoot {
 public:
  // As of the last refresh. They are kept for the items that are filled later.
  const std::vector<V>& DataItems() const { return _dataItems; }
  // That of a data item, filled even if nobody has seen it yet. None once it has been destroyed.
  Engine::Ref<T> DisplayItem(std::size_t index) {
    const Engine::Ref<Engine::SceneObject> object = ReadyItem(index);
    return object ? Engine::FindOn<T>(*object) : nullptr;
  }
  // In their order, inactive ones included. It fills them all, so a long list is rather asked for one item or
  // for its data. Good until the next refresh.
  const std::vector<Engine::Ref<T>>& CurrentDisplayItems() {
    _displayItems.clear();
    for (std::size_t index = 0; index < ItemCount(); index++) _displayItems.push_back(DisplayItem(index));
    return _displayItems;
  }

  virtual void Refresh() {
    _dataItems = GetDataItems();
    if (_dataItems.size() > MostItems) _dataItems.erase(_dataItems.begin() + MostItems, _dataItems.end());
    PutTemplateAside();
    TakeOverItems();
    RenewItems(_dataItems.size());
    PostRefresh();
  }

  void DestroyDisplayItems() { RemoveItems(ItemCount()); }

  void Fields(Engine::FieldList& f) {
    ListRoot::Fields(f);
    f("listItemPrefab", _listItemPrefab);
  }

 protected:
  virtual std::vector<V> GetDataItems() = 0;
  virtual void RefreshDisplayItem(T& displayItem, const V& dataItem) = 0;

 private:
  Engine::Ref<Engine::SceneObject> ItemTemplate() const final {
    return _listItemPrefab ? &_listItemPrefab->Object() : nullptr;
  }
  void FillItem(std::size_t index) final {
    if (const Engine::Ref<T> item = DisplayItem(index)) RefreshDisplayItem(*item, _dataItems[index]);
  }
  // Those that the layout has placed below the root.
  void TakeOverItems() {
    if (std::exchange(_hasTakenOver, true)) return;
    for (const Engine::Ref<T>& item : Engine::FindAllBelow<T>(ListRootObject(), Engine::Among::All))
      AddMadeItem(item->Object());
  }

  Engine::Ref<T> _listItemPrefab;
  std::vector<V> _dataItems;
  std::vector<Engine::Ref<T>> _displayItems;
  bool _hasTakenOver = false;
};

// A list with a fixed number of slots. An empty slot has a V that is made from nothing.
template <class T, class V>
class LimitedUIListController : public UIListController<T, V> {
 public:
  void Fields(Engine::FieldList& f) {
    UIListController<T, V>::Fields(f);
    f("MaxItemCount", MaxItemCount);
    f("IgnoreFirst", IgnoreFirst);
    f("FillItemMultiple", FillItemMultiple);
  }

  int MaxItemCount = 0;
  int IgnoreFirst = 0;
  int FillItemMultiple = 0;

 protected:
  std::vector<V> ClampDataItems(std::vector<V> items) const {
    if (MaxItemCount > 0) items.resize(MaxItemCount);
    return items;
  }
  // Fills nothing unless it ignores some.
  std::vector<V> FillExtraDataItems(std::vector<V> items) const {
    if (IgnoreFirst < 1) return items;
    items.erase(items.begin(), items.begin() + std::min<std::ptrdiff_t>(IgnoreFirst, std::ssize(items)));
    while (FillItemMultiple > 0 && items.size() % FillItemMultiple != 0) items.emplace_back();
    return items;
  }
};

}  // namespace Tovra
