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
    for (const Engine::Ref<WIDGET>& widget : this->CurrentDisplayItems()) {
      if (widget && predicate(*widget)) return widget;
    }
    return nullptr;
  }

  // For the next refresh.
  void SetModels(Models models) { _models = std::move(models); }
  virtual void RefreshCurrentWidgets() {
    ForEachWidget([](WIDGET& widget) { widget.RefreshInstantly(); });
  }
  void Tick(float deltaTime) {
    ForEachWidget([&](WIDGET& widget) { widget.Tick(deltaTime); });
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
  // By index, because a widget may have its list refreshed.
  template <class Visit>
  void ForEachWidget(Visit&& visit) {
    for (std::size_t index = 0; index < this->CurrentDisplayItems().size(); index++) {
      if (const Engine::Ref<WIDGET> widget = this->CurrentDisplayItems()[index]) visit(*widget);
    }
  }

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
