#pragma once

#include "game/UI/Components/Freshness.h"
#include "game/UI/Popup/Store/PopupStoreTabs.h"
#include "game/UI/Widgets/ScrollTabController.h"

namespace Tovra {

// A stretch of the store's page with a tab of its own. Both are there only while it has something to sell.
//
// A new one is a class derived from this, a layout on Screens/Store/Section that carries it, and a line for
// that and one for its tab in Screens/PopupStore.
class StoreSectionController : public BaseComponent, public IScrollSection {
 public:
  std::string_view Id() const final;
  // What the store scrolls to: all of it, unless its layout names a part.
  Engine::SceneObject& CenterObject() const;

  // These are for the store.
  void Open(const Engine::Ref<ScrollTabButton>& tab);
  // Also while it has nothing to sell, which may change.
  void StepShowing() { _freshness.Step(); }
  void Close() { _freshness.End(); }

  void Fields(Engine::FieldList& f);

 protected:
  // Each time the store opens, to say with KeepFresh what it shows and follows, as a screen does.
  virtual void OnBeforeShow() = 0;
  void KeepFresh(std::function<void()> draw, std::initializer_list<Change> changes) {
    _freshness.Keep(std::move(draw), changes);
  }
  void SetOnSale(bool isOnSale);
  // The dot on its tab that says: something waits here.
  void SetPip(bool isShown);

 private:
  PopupStoreTabs _tab = PopupStoreTabs::Home;
  Engine::Ref<Engine::SceneObject> _centerObject;
  Engine::Ref<ScrollTabButton> _tabButton;
  Freshness _freshness;
};

}  // namespace Tovra
