/*
 * Lends each mortal a Life from a pool and takes it back when that life ends. The raised
 * generation makes older references test false, even once the Life serves another mortal.
 * Dependents hang in a list on their owner, where each knows the pointer that leads to it and so
 * detaches without a search.
 */
#include "engine/Core/Mortal.h"

#include <deque>
#include <vector>

namespace Engine {
namespace {

struct LifeStore {
  std::deque<Life> All;
  std::vector<Life*> Unused;
};

// Never destroyed, because static references and mortals may still turn to it while the program ends.
LifeStore& Lives() {
  static LifeStore& lives = *new LifeStore;
  return lives;
}

}  // namespace

bool Dependent::AttachTo(const Mortal& owner) {
  Detach();
  if (!owner.IsAlive()) return false;
  _link = &owner._firstDependent;
  _next = *_link;
  if (_next) _next->_link = &_next;
  *_link = this;
  return true;
}

void Dependent::Detach() {
  if (!_link) return;
  *_link = _next;
  if (_next) _next->_link = _link;
  _next = nullptr;
  _link = nullptr;
}

Mortal::Mortal() {
  LifeStore& lives = Lives();
  // A deque leaves its elements where they are as it grows, so the pointers to them hold.
  if (lives.Unused.empty()) lives.Unused.push_back(&lives.All.emplace_back());
  _life = lives.Unused.back();
  lives.Unused.pop_back();
  _life->Holder = this;
}

void Mortal::EndLife() {
  if (!_life) return;
  *_life = {_life->Generation + 1};
  Lives().Unused.push_back(_life);
  _life = nullptr;
  // Reads the head afresh each time, since OwnerEnded may detach others. None can join, because
  // _life is null by now.
  while (Dependent* dependent = _firstDependent) {
    dependent->Detach();
    dependent->OwnerEnded();
  }
}

}  // namespace Engine
