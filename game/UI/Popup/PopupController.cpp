/*
 * Keeps the open screens in a stack and derives from it the topmost screen, the drawing order and
 * who gets stepped. Popup, as a friend, can reach Add, PutOnTop and TakeOff, which change the
 * stack and note the times of opening and closing. Those times serve to tell a tap meant for a
 * screen from one meant for what lies below it. The stack may hold dead or hidden screens for a
 * while, so its readers filter with IsShowing.
 */
#include "game/UI/Popup/PopupController.h"

#include <algorithm>
#include <ranges>

#include "engine/Core/Clock.h"
#include "engine/Core/Guarded.h"
#include "engine/Drawing/Canvas.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/CanvasOffsets.h"

namespace Tovra {

using namespace Engine;

namespace {

const ComponentRegistration<PopupController> RegisteredPopupController;

bool IsShowing(const Ref<Popup>& popup) { return popup && popup->IsVisible(); }

void SortAsHidden(const Popup& popup) {
  const Ref<Canvas> canvas = popup.RootCanvas();
  if (canvas && !popup.GetDisableAutoSort()) canvas->sorting().SetOrder(PopupController::HiddenOrder);
}

}  // namespace

std::vector<Ref<IPopup>> PopupController::AllPopups() const { return FindAllBelow<IPopup>(Object()); }

Ref<Popup> PopupController::Find(std::string_view className) const {
  Screens::Prepare(className);
  const auto found = _byName.find(className);
  return found == _byName.end() ? nullptr : found->second;
}

bool PopupController::IsPopupVisible() const { return static_cast<bool>(Top()); }

Ref<IPopup> PopupController::TopMostPopup() const { return Top(); }

float PopupController::TimeSincePopupHidden() const {
  return static_cast<float>(Clock::Current().RealTime() - _timePopupHidden);
}

bool PopupController::HasJustOpened(const SceneObject& part, double secondsToSee) const {
  if (!_lastOpened || !part.IsWithin(_lastOpened->Object())) return false;
  // What was tapped while a slow frame built the screen arrives in the next one.
  const Clock& clock = Clock::Current();
  // Either condition is enough. With 0.25 seconds to see and a frame that took 0.4, the time is
  // up, but a tap in frame _frameOpened + 1 still counts as too early.
  return clock.RealTime() - _timeOpened < secondsToSee || clock.Frame() <= _frameOpened + 1;
}

bool PopupController::HasJustClosed(Vector2 pixel, double secondsToSee) const {
  return Clock::Current().RealTime() - _timeUncovered < secondsToSee &&
         _taps.WasLastAt(pixel, _timeUncovered);
}

Ref<SceneObject> PopupController::FindLocalPopupMatchingType(const SceneObject& popup) const {
  const Ref<Popup> other = FindOn<Popup>(popup);
  if (!other) return nullptr;
  for (const Ref<Popup>& local : FindAllBelow<Popup>(Object())) {
    if (&local->Class() == &other->Class()) return local->Object();
  }
  return nullptr;
}

void PopupController::SwapInNewPopup(SceneObject& replaced) {
  const Ref<Popup> popup = FindOn<Popup>(replaced);
  if (!IsShowing(popup)) return replaced.Destroy();
  StartRoutine(DestroyOnceHidden(popup));
}

void PopupController::RefreshPopupOrder() {
  // Three showing screens get 50, 100 and 150. One that is hidden, has no canvas or opts out of
  // sorting uses up no step, so the rest stay evenly spaced.
  int order = OrderStep;
  for (const Ref<Popup>& popup : _stack) {
    if (!IsShowing(popup)) continue;
    const Ref<Canvas> canvas = popup->RootCanvas();
    if (!canvas) Quelmar::Dev::LogError(popup->Object().Name() + " missing Root UI Canvas?");
    if (!canvas || popup->GetDisableAutoSort()) continue;
    canvas->sorting().SetOrder(order);
    for (const Ref<CanvasOffset>& offset : FindAllBelow<CanvasOffset>(popup->Object(), Among::All)) {
      offset->ReferenceCanvas = canvas;
      offset->UpdateOrder();
    }
    order += OrderStep;
  }
}

void PopupController::HideAll() {
  // Hiding a screen may lead back into HideAll. Just the outermost call finds the list empty here,
  // and so it alone clears it at the end; an inner one leaves the entries for the outer loop to
  // skip.
  const std::size_t hiddenBefore = _keptShut.size();
  // A screen may open others as it hides, and one that fades out stays visible for a while.
  const auto isLeft = [this](const Ref<Popup>& popup) { return IsShowing(popup) && !IsKeptShut(*popup); };
  // Searches from the bottom again after each Hide, because hiding can change _stack and
  // invalidate an iterator into it.
  for (auto next = std::ranges::find_if(_stack, isLeft); next != _stack.end();
       next = std::ranges::find_if(_stack, isLeft)) {
    Popup& popup = **next;
    // Noted before Hide runs, so that neither a nested call nor the next search picks the same
    // screen again while it fades out.
    _keptShut.emplace_back(popup);
    Guarded([&] { return Describe(popup) + ", Hide"; }, [&] { popup.Hide(); });
  }
  // Compared before the list is cleared, since afterwards the growth could no longer be seen.
  const bool hasHidden = _keptShut.size() > hiddenBefore;
  if (hiddenBefore == 0) _keptShut.clear();
  if (hasHidden) GameEvents::Trigger_PopupStateChanged();
}

void PopupController::HideUntilPopup(const IPopup& last) {
  const SceneObject& object = last.PopupGameObject();
  // Sibling indexes start at 0, so a floor of -1 lets every screen count as above.
  const int floor = object.IsWithin(Object()) ? object.SiblingIndex() : -1;
  // A copy, since hiding one screen may open or close others.
  std::vector<Ref<Popup>> above;
  for (const Ref<Popup>& popup : _stack | std::views::reverse) {
    if (popup && popup->Object().SiblingIndex() > floor) above.push_back(popup);
  }
  for (const Ref<Popup>& popup : above) {
    // Checked again here, as hiding an earlier screen may already have hidden or destroyed this
    // one.
    if (IsShowing(popup)) popup->Hide();
  }
}

void PopupController::Step() {
  _taps.Follow();
  // Walks a copy, since a step may open or close screens and so change _stack. One that an earlier
  // step has hidden is then skipped; one opened meanwhile waits for the next Step.
  _stepping = _stack;
  for (const Ref<Popup>& popup : _stepping) {
    if (!IsShowing(popup)) continue;
    Popup& open = *popup;
    Guarded([&] { return Describe(open) + ", StepShowing"; }, [&] { open.StepShowing(); });
  }
}

// Takes the reference by value: the routine outlives the call that started it and needs its own. A
// screen destroyed by other means also ends the wait, hence the test before Destroy.
Routine<> PopupController::DestroyOnceHidden(Ref<Popup> popup) {
  const auto isHidden = [&popup] { return !IsShowing(popup); };
  co_await Until(isHidden);
  if (popup) popup->Object().Destroy();
  RefreshPopupOrder();
}

Ref<Popup> PopupController::Top() const {
  const auto top = std::find_if(_stack.rbegin(), _stack.rend(), IsShowing);
  return top == _stack.rend() ? nullptr : *top;
}

bool PopupController::IsKeptShut(const Popup& popup) const {
  return std::ranges::any_of(_keptShut, [&](const Ref<Popup>& hidden) { return hidden.Get() == &popup; });
}

void PopupController::Add(Popup& popup) {
  _byName[popup.Class().Name] = popup;
  if (!popup.IsVisible()) return SortAsHidden(popup);
  PutOnTop(popup);
  RefreshPopupOrder();
}

void PopupController::PutOnTop(Popup& popup) {
  // Bringing an already visible screen to the top does not count as opening it. The caller must
  // therefore come here before making a new one visible, or HasJustOpened will not know of it.
  if (!popup.IsVisible()) {
    _lastOpened = popup;
    _timeOpened = Clock::Current().RealTime();
    _frameOpened = Clock::Current().Frame();
  }
  // Removes the old entry first, so that a screen stands in the stack once, and drops dead
  // references on the way.
  std::erase_if(_stack, [&](const Ref<Popup>& other) { return !other || other.Get() == &popup; });
  _stack.emplace_back(popup);
}

void PopupController::TakeOff(Popup& popup) {
  _timePopupHidden = Clock::Current().RealTime();
  // Needs the screen to be still visible when it is taken off. One that could not be seen covered
  // nothing, so it leaves _timeUncovered alone.
  if (popup.IsVisible()) _timeUncovered = _timePopupHidden;
  std::erase(_stack, Ref<Popup>(popup));
  SortAsHidden(popup);
}

}  // namespace Tovra
