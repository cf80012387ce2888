/*
 * Keeps an event's subscriptions in a list that handlers may change during a raise. A raise is a
 * Round that links to the one it is nested in. While a round is open, ended entries stay in place
 * so that its indexes hold; closing the outermost round drops them. Rounds are numbered upwards,
 * which decides who is still called.
 */
#include "engine/Core/Listeners.h"

#include <algorithm>

#include "engine/Core/Counters.h"

namespace Engine {

// Rounds already begun still call the listener: ended during round 5, it is passed over by a
// nested round 6. DropEnded may free this object, so it has to come last.
void Listener::Unsubscribe() {
  if (!IsAlive() || !_list) return;
  EndLife();
  Counters::Live.Subscriptions--;
  _lastRound = _list->_rounds;
  _list->_hasEnded = true;
  _list->DropEnded();
}

void Listener::OwnerEnded() {
  // A round under way keeps the entry, so it is safe to touch afterwards only then.
  const bool isKept = _list && _list->_innermost;
  Unsubscribe();
  // Round numbers start at 1, so 0 keeps even the rounds under way from calling it.
  if (isKept) _lastRound = 0;
}

// The end is fixed here, so listeners added during a round wait for the next one.
Listeners::Round::Round(Listeners& list)
    : _list(&list), _outer(list._innermost), _number(++list._rounds), _end(list._entries.size()) {
  list._innermost = this;
}

Listeners::Round::~Round() {
  if (!_list) return;
  _list->_innermost = _outer;
  _list->DropEnded();
}

Listener* Listeners::Round::Next() {
  while (_list && _next < _end) {
    Listener* listener = _list->_entries[_next++].get();
    if (listener->IsAlive() || listener->_lastRound >= _number) return listener;
  }
  return nullptr;
}

Listeners::~Listeners() {
  for (const std::unique_ptr<Listener>& listener : _entries) {
    if (listener->IsAlive()) Counters::Live.Subscriptions--;
    listener->EndLife();
    listener->Detach();
    listener->_list = nullptr;
  }
  for (Round* round = _innermost; round; round = round->_outer) {
    round->_list = nullptr;
    // The outermost round returns last, so it keeps the running handlers' entries alive.
    if (!round->_outer) round->_orphans = std::move(_entries);
  }
}

Ref<Listener> Listeners::Add(const Mortal& owner, std::unique_ptr<Listener> listener) {
  if (!listener->AttachTo(owner)) return nullptr;
  listener->_list = this;
  Counters::Live.Subscriptions++;
  return *_entries.emplace_back(std::move(listener));
}

void Listeners::DropEnded() {
  if (_innermost || !_hasEnded) return;
  _hasEnded = false;
  // One at a time, each out of the list before it is freed: what a handler captured may end others.
  const auto hasEnded = [](const std::unique_ptr<Listener>& listener) { return !listener->IsAlive(); };
  // Searches from the start again, because freeing an entry may have changed the list.
  for (auto entry = std::ranges::find_if(_entries, hasEnded); entry != _entries.end();
       entry = std::ranges::find_if(_entries, hasEnded)) {
    std::unique_ptr<Listener> ended = std::move(*entry);
    _entries.erase(entry);
    ended.reset();
  }
}

}  // namespace Engine
