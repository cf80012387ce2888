#pragma once

#include <memory>

#include "game/UI/Widgets/BaseWidget.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

// A list of widgets, with views or without, each of which shows one of its models.
template <class WIDGET, class MODEL>
class WidgetListController : public UIListController<WIDGET, std::shared_ptr<MODEL>> {
 public:
  using Models = std::vector<std::shared_ptr<MODEL>>;

  // Both find widgets that nobody has seen yet, too.
  template <class Predicate>
  std::vector<Engine::Ref<WIDGET>> FindWidgets(Predicate&& predicate) {
    std::vector<Engine::Ref<WIDGET>> found;
    for (const Engine::Ref<WIDGET>& widget : this->CurrentDisplayItems()) {
      if (widget && predicate(*widget)) found.push_back(widget);
    }
    return found;
  }
  template <class Predicate>
  Engine::Ref<WIDGET> FindWidget(Predicate&& predicate) {
    for (std::size_t index = 0; index < this->ItemCount(); index++) {
      const Engine::Ref<WIDGET> widget = this->DisplayItem(index);
      if (widget && predicate(*widget)) return widget;
    }
    return nullptr;
  }

  // For the next refresh.
  void SetModels(Models models) { _models = std::move(models); }
  virtual void RefreshCurrentWidgets() {
    for (std::size_t index = 0; index < this->ItemCount(); index++) {
      if (!this->IsAwake(index)) {
        this->FillWhenSeen(index);
      } else if (const Engine::Ref<WIDGET> widget = this->DisplayItem(index)) {
        widget->RefreshInstantly();
      }
    }
  }
  // Those that are away from the view stand still.
  void Tick(float deltaTime) {
    // By index, because a widget may have its list refreshed.
    for (std::size_t index = 0; index < this->ItemCount(); index++) {
      if (!this->IsAwake(index)) continue;
      if (const Engine::Ref<WIDGET> widget = this->DisplayItem(index)) widget->Tick(deltaTime);
    }
  }

 protected:
  Models GetDataItems() override { return _models; }
  void RefreshDisplayItem(WIDGET& widget, const std::shared_ptr<MODEL>& model) override {
    PreRefresh(widget, model);
    widget.RefreshInstantly();
  }
  virtual void PreRefresh(WIDGET& widget, const std::shared_ptr<MODEL>& model) {
    widget.Initialize();
    widget.SubscribeToEvents();
    widget.SetModel(model);
  }

 private:
  Models _models;
};

// The same, where all widgets report to one listener.
template <class WIDGET, class MODEL, class LISTENER>
class WidgetListenerListController : public WidgetListController<WIDGET, MODEL> {
 public:
  // Before the first refresh. None is ignored.
  void SetListener(Engine::Ref<LISTENER> listener) {
    if (listener) _listener = listener;
  }

 protected:
  void PreRefresh(WIDGET& widget, const std::shared_ptr<MODEL>& model) override {
    WidgetListController<WIDGET, MODEL>::PreRefresh(widget, model);
    widget.SetListener(_listener);
  }

 private:
  Engine::Ref<LISTENER> _listener;
};

}  // namespace Tovra
