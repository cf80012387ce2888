#pragma once

#include <memory>
#include <utility>

#include "engine/Records/FieldList.h"
#include "game/UI/Widgets/Widget.h"

namespace Tovra {

struct NoListener {};

// Gives a widget or a page the model that it shows and the listener that it reports to. The listener is held
// weakly.
template <class Base, class MODEL, class LISTENER>
class WithModel : public Base {
 public:
  const std::shared_ptr<MODEL>& Model() const { return _model; }

  // Both ignore none.
  void SetModel(std::shared_ptr<MODEL> model) {
    if (!model) return;
    _model = std::move(model);
    SetModelInternal(_model);
  }
  void SetListener(Engine::Ref<LISTENER> listener) {
    if (!listener) return;
    _listener = listener;
    SetListenerInternal(listener);
  }

 protected:
  Engine::Ref<LISTENER> listener() const { return _listener; }
  bool HasModel() const final { return _model != nullptr; }

  virtual void SetModelInternal(const std::shared_ptr<MODEL>&) {}
  virtual void SetListenerInternal(Engine::Ref<LISTENER>) {}
  void DisposeInternal() override {
    _model = nullptr;
    _listener = nullptr;
  }

 private:
  std::shared_ptr<MODEL> _model;
  Engine::Ref<LISTENER> _listener;
};

// Without a model it neither refreshes nor ticks.
template <class MODEL, class LISTENER = NoListener>
using BaseWidget = WithModel<Widget, MODEL, LISTENER>;

// What a widget with views shows in one of its states.
template <class IDENTIFIER, class MODEL, class LISTENER = NoListener>
class BaseWidgetView : public Switchable<BaseWidget<MODEL, LISTENER>> {
 public:
  IDENTIFIER Id() const { return _id; }

  void Fields(Engine::FieldList& f) { f("view", _id); }

 private:
  IDENTIFIER _id{};
};

// One page of a screen with tabs.
template <class MODEL, class LISTENER = NoListener>
class BaseSubPopup : public Switchable<WithModel<WidgetLifeCycle, MODEL, LISTENER>> {
 public:
  // At once, and also without a model.
  virtual void Refresh() { this->RefreshInternal(); }

 protected:
  // A page keeps its model.
  void DisposeInternal() override {}
};

}  // namespace Tovra
