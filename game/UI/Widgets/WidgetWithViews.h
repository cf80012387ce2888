/*
 * Switches between the views below a widget, of which one at a time is current. A refresh asks for
 * the id that is due, looks up its view and either changes to it at once or builds a sequence that
 * hides the former view, then refreshes and shows the new one. InitializeInternal has to come
 * first, since it gathers and hides the views. Model, listener and subscriptions are passed on to
 * the views, but ticks go to the current one alone.
 */
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/Scene/Search.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/UI/Widgets/BaseWidget.h"

namespace Tovra {

// A widget that shows the one of the views below it that its model calls for.
template <class VIEW_IDENTIFIER, class VIEW, class MODEL, class LISTENER = NoListener>
class WidgetWithViews : public BaseWidget<MODEL, LISTENER> {
 public:
  void RefreshInstantly() override {
    if (!this->HasModel()) return;
    Widget::RefreshInstantly();
    ShowViewInstantly(GetViewIdentifier());
  }
  // The id is asked for and the view made current now, not when the sequence plays.
  Engine::Sequence Refresh() override {
    const Engine::Sequence own = Widget::Refresh();
    return this->HasModel() ? own.Append(ShowView(GetViewIdentifier())) : own;
  }
  void RefreshAllViews() { ForEachView(&VIEW::RefreshInstantly); }
  void RefreshView(VIEW_IDENTIFIER id) {
    if (const Engine::Ref<VIEW> view = Find(id)) view->RefreshInstantly();
  }
  void ShowViewInstantly(VIEW_IDENTIFIER id) {
    if (const Engine::Ref<VIEW> view = FindOrReport(id)) ChangeToView(*view);
  }

 protected:
  virtual VIEW_IDENTIFIER GetViewIdentifier() const = 0;

  template <class CASTED_VIEW>
  Engine::Ref<CASTED_VIEW> TryGetView(VIEW_IDENTIFIER id) const {
    // None also when the view exists but is of another type.
    return dynamic_cast<CASTED_VIEW*>(Find(id).Get());
  }
  Engine::Sequence ShowView(VIEW_IDENTIFIER id) {
    const Engine::Ref<VIEW> view = FindOrReport(id);
    return view ? TransitionToView(*view) : Engine::Sequence(*this);
  }
  void ChangeToView(VIEW& view) {
    const Engine::Ref<VIEW> former = MakeCurrent(view);
    // From A to B, A is hidden and B is refreshed before it is shown; from A to A there is only
    // the refresh.
    if (former && former != _currentView) former->HideInstantly();
    view.RefreshInstantly();
    if (former != _currentView) view.ShowInstantly();
  }
  Engine::Sequence TransitionToView(VIEW& view) {
    const Engine::Ref<VIEW> former = MakeCurrent(view);
    _transition = Engine::Sequence(*this);
    if (former == _currentView) return _transition.Append(view.Refresh());
    if (former) _transition.Append(former->Hide());
    // Refreshes the new view only once the former is hidden. The view may be gone by then, hence
    // the test.
    _transition.Call([next = _currentView] {
      if (next) next->RefreshInstantly();
    });
    return _transition.Append(view.Show());
  }

  void InitializeInternal() override {
    _views = Engine::FindAllBelow<VIEW>(this->Object(), Engine::Among::All);
    _currentView = nullptr;
    // Set before the loop, because Find answers none while this is false, and the loop would then
    // skip every view.
    _hasViews = true;
    for (const Engine::Ref<VIEW>& view : _views) {
      if (Find(view->Id()) != view) continue;
      view->Initialize();
      view->HideInstantly();
    }
    // A model or listener that was set before the views were gathered has not reached them yet.
    SetModelInternal(this->Model());
    SetListenerInternal(this->listener());
  }
  void DisposeInternal() override {
    // Its remaining steps could otherwise refresh or show a view after it was disposed.
    _transition.Kill();
    BaseWidget<MODEL, LISTENER>::DisposeInternal();
    ForEachView(&VIEW::Dispose);
    // The list itself stays, so that UnsubscribeToEvents still reaches the views after a Dispose.
    _hasViews = false;
    _currentView = nullptr;
  }
  void SubscribeToEventsInternal() override { ForEachView(&VIEW::SubscribeToEvents); }
  void UnsubscribeToEventsInternal() override { ForEachView(&VIEW::UnsubscribeToEvents); }
  void SetModelInternal(const std::shared_ptr<MODEL>& model) override { ForEachView(&VIEW::SetModel, model); }
  void SetListenerInternal(Engine::Ref<LISTENER> to) override { ForEachView(&VIEW::SetListener, to); }
  void TickInternal(float deltaTime) override {
    if (_currentView) _currentView->Tick(deltaTime);
  }

 private:
  // Of two views with one id the first counts.
  Engine::Ref<VIEW> Find(VIEW_IDENTIFIER id) const {
    const auto found = std::ranges::find_if(_views, [&](auto& view) { return view && view->Id() == id; });
    return _hasViews && found != _views.end() ? *found : nullptr;
  }
  Engine::Ref<VIEW> FindOrReport(VIEW_IDENTIFIER id) const {
    const Engine::Ref<VIEW> view = Find(id);
    if (!view) Quelmar::Dev::LogError("No view found with id " + std::string(Engine::EnumName(id)));
    return view;
  }
  // Answers the one before. A change that is under way ends first, or it would show its view later on.
  Engine::Ref<VIEW> MakeCurrent(VIEW& view) {
    _transition.Complete();
    return std::exchange(_currentView, view);
  }
  template <class Method, class... Arguments>
  void ForEachView(Method method, const Arguments&... arguments) {
    for (const Engine::Ref<VIEW>& view : _views) {
      if (view) ((*view).*method)(arguments...);
    }
  }

  std::vector<Engine::Ref<VIEW>> _views;
  bool _hasViews = false;
  Engine::Ref<VIEW> _currentView;
  Engine::Sequence _transition;
};

}  // namespace Tovra
