/*
 * Runs each set-up or take-down hook once, by a flag that its counterpart resets, and lets ticks
 * and refreshes through only while there is a model.
 */
#include "game/UI/Widgets/Widget.h"

namespace Tovra {

void WidgetLifeCycle::Initialize() {
  if (_initialized) return;
  InitializeInternal();
  _initialized = true;
}

void WidgetLifeCycle::Dispose() {
  if (!_initialized) return;
  DisposeInternal();
  _initialized = false;
}

void WidgetLifeCycle::SubscribeToEvents() {
  if (_subscribedToEvents) return;
  SubscribeToEventsInternal();
  _subscribedToEvents = true;
}

void WidgetLifeCycle::UnsubscribeToEvents() {
  if (!_subscribedToEvents) return;
  UnsubscribeToEventsInternal();
  _subscribedToEvents = false;
}

void WidgetLifeCycle::Tick(float deltaTime) {
  if (HasModel()) TickInternal(deltaTime);
}

void Widget::RefreshInstantly() {
  if (HasModel()) RefreshInternal();
}

Engine::Sequence Widget::Refresh() {
  const Engine::Sequence sequence(*this);
  // The base version is named because an override may switch views at once, ahead of the sequence.
  // It tests the model again when the step runs.
  if (HasModel()) sequence.Call([this] { Widget::RefreshInstantly(); });
  return sequence;
}

}  // namespace Tovra
