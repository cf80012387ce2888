#pragma once

#include <functional>
#include <initializer_list>
#include <memory>
#include <utility>
#include <vector>

#include "game/Core/BaseComponent.h"
#include "game/UI/Components/ChangeWatch.h"

namespace Tovra {

// What somebody shows, in parts: each is drawn anew when one of its own changes has come about, and once a
// step at most.
class Freshness {
 public:
  // Draws at once, too.
  void Keep(std::function<void()> draw, std::initializer_list<Change> changes);
  // All is drawn anew in the next step.
  void Invalidate();
  void Step();
  void End() { _parts.clear(); }

 private:
  struct Part {
    std::function<void()> Draw;
    ChangeWatch Changes;
  };

  // Shared, since drawing may end them all.
  std::vector<std::shared_ptr<Part>> _parts;
};

// A component that is no screen and keeps itself fresh while it is active.
class FreshComponent : public BaseComponent {
 public:
  void Step() override { _freshness.Step(); }

 protected:
  // To be called in Started. It draws at once, and again whenever a change has come about.
  void KeepFresh(std::function<void()> draw, std::initializer_list<Change> changes) {
    _freshness.Keep(std::move(draw), changes);
  }

 private:
  Freshness _freshness;
};

}  // namespace Tovra
