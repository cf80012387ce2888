/*
 * Collects presses, moves and releases as contacts and lets BeginFrame turn them into the touches
 * of one frame. A contact first shows its press, and what came after it waits for the next frame,
 * so even a tap made between two frames is seen to begin and to end. Contacts stay in the order of
 * their numbers, with those that have begun ahead of those that wait.
 */
#include "engine/Input/TouchTracker.h"

#include <algorithm>

namespace Engine {

void TouchTracker::Press(Finger finger, Vector2 position, double time, TouchKind kind) {
  // Its release never arrived, and nobody knows whether it was a tap.
  if (Contact* stale = FindHeld(finger)) Cancel(*stale);
  _contacts.push_back(
      {finger, Touch{0, position, {}, TouchPhase::Began, kind, time}, position, _nextNumber++});
}

void TouchTracker::Move(Finger finger, Vector2 position) {
  if (Contact* contact = FindHeld(finger)) contact->Latest = position;
}

void TouchTracker::Release(Finger finger, Vector2 position) {
  Contact* contact = FindHeld(finger);
  if (!contact) return;
  contact->Latest = position;
  // Presses from here on get this number or a higher one, which is how MustWait knows them as
  // later.
  contact->FirstSuccessor = _nextNumber;
}

void TouchTracker::CancelHeld() {
  for (Contact& contact : _contacts) {
    if (!contact.FirstSuccessor) Cancel(contact);
  }
}

void TouchTracker::BeginFrame() {
  // A touch that is over has been shown once as such and can go. A canceled contact that never
  // began is dropped unseen.
  std::erase_if(_contacts, [](const Contact& contact) {
    return contact.HasBegun ? contact.touch.IsOver() : contact.IsCanceled;
  });
  _touches.clear();
  for (Contact& contact : _contacts) {
    if (contact.HasBegun) {
      Continue(contact);
    } else {
      // Those behind it have higher numbers and would have to wait too, so none is passed over.
      if (MustWait(contact)) break;
      contact.touch.Id = FreeId();
      contact.HasBegun = true;
    }
    _touches.push_back(contact.touch);
  }
}

TouchTracker::Contact* TouchTracker::FindHeld(Finger finger) {
  const auto held = std::ranges::find_if(
      _contacts, [&](const Contact& contact) { return contact.finger == finger && !contact.FirstSuccessor; });
  return held == _contacts.end() ? nullptr : &*held;
}

// Beside the end of the tap before it, a touch would be taken for a second finger.
bool TouchTracker::MustWait(const Contact& contact) const {
  // Contact 0, lifted before contact 1 comes, has a first successor of 1, so 1 waits until 0 is
  // gone. Had 1 come down while 0 was held, the number would be 2 and both could share a frame.
  return std::ranges::any_of(_contacts, [&](const Contact& other) {
    return other.FirstSuccessor && *other.FirstSuccessor <= contact.Number;
  });
}

// Touches that end in this frame are still listed and keep their numbers. With 0 and 2 in use the
// answer is 1.
int TouchTracker::FreeId() const {
  int id = 0;
  while (std::ranges::find(_touches, id, &Touch::Id) != _touches.end()) id++;
  return id;
}

void TouchTracker::Cancel(Contact& contact) const {
  contact.FirstSuccessor = _nextNumber;
  contact.IsCanceled = true;
}

void TouchTracker::Continue(Contact& contact) {
  Touch& touch = contact.touch;
  // Must come before the position is overwritten, as it is the difference from the last frame's
  // place.
  touch.Movement = contact.Latest - touch.Position;
  touch.Position = contact.Latest;
  if (contact.FirstSuccessor) {
    touch.Phase = contact.IsCanceled ? TouchPhase::Canceled : TouchPhase::Ended;
  } else {
    touch.Phase = touch.Movement == Vector2{} ? TouchPhase::Stationary : TouchPhase::Moved;
  }
}

}  // namespace Engine
