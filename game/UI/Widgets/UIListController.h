#pragma once

#include <optional>
#include <vector>

#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/UI/Widgets/ListRoot.h"

namespace Tovra {

// Keeps one display item T, a copy of its template, for each data item V. Those that are there are used
// again.
template <class T, class V>
class UIListController : public ListRoot {
 public:
  // In their order, inactive ones included. Good until the next refresh.
  const std::vector<Engine::Ref<T>>& CurrentDisplayItems() {
    if (!_displayItems) _displayItems = Engine::FindAllBelow<T>(ListRootObject(), Engine::Among::All);
    return *_displayItems;
  }

  virtual void Refresh() {
    const std::vector<V> data = GetDataItems();
    if (_listItemPrefab) PutTemplateAside(_listItemPrefab->Object());
    _displayItems.reset();
    std::vector<Engine::Ref<T>> items = CurrentDisplayItems();
    const std::size_t surplus = items.size() > data.size() ? items.size() - data.size() : 0;
    for (std::size_t index = 0; index < surplus; index++) Remove(items[index]);
    items.erase(items.begin(), items.begin() + static_cast<std::ptrdiff_t>(surplus));
    while (items.size() < data.size()) items.emplace_back(AddDisplayItem());
    _displayItems = items;

    for (std::size_t index = 0; index < data.size(); index++) {
      if (!items[index]) continue;
      items[index]->Object().SetActive(true);
      RefreshDisplayItem(*items[index], data[index]);
    }
    PostRefresh();
  }

  void DestroyDisplayItems() {
    for (const Engine::Ref<T>& item : std::vector(CurrentDisplayItems())) Remove(item);
    _displayItems.reset();
  }

  void Fields(Engine::FieldList& f) {
    ListRoot::Fields(f);
    f("listItemPrefab", _listItemPrefab);
  }

 protected:
  virtual std::vector<V> GetDataItems() = 0;
  virtual void RefreshDisplayItem(T& displayItem, const V& dataItem) = 0;
  virtual T& AddDisplayItem() {
    _displayItems.reset();
    return *Engine::FindOn<T>(AddCopy(_listItemPrefab->Object()));
  }

 private:
  void Remove(Engine::Ref<T> item) {
    if (!item) return;
    if (item != _listItemPrefab) return item->Object().Destroy();
    item->Object().SetActive(false);
    item->Object().SetParent(ListRootObject().Parent());
  }

  Engine::Ref<T> _listItemPrefab;
  std::optional<std::vector<Engine::Ref<T>>> _displayItems;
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
