#pragma once

#include <functional>
#include <vector>

#include "engine/Core/Event.h"
#include "engine/Core/Sole.h"
#include "engine/Forward.h"

namespace Engine {

class Arranger;

// Lays out, once a frame and before drawing, whatever has changed.
class LayoutPass : public Sole<LayoutPass> {
 public:
  void Run();

  // Once a frame, when all is laid out and before drawing, and again after whatever its handlers bring about.
  Event<> OnSettled;

 private:
  friend class Arranger;
  friend void RebuildNow(SceneObject& object);
  friend void AfterLayout(const Mortal& owner, std::function<void()> action);

  struct Due {
    Ref<Arranger> arranger;
    int Depth = 0;
  };

  struct Waiting {
    Ref<const Mortal> Owner;
    std::function<void()> Action;
  };

  void Enqueue(Arranger& arranger);
  void SettleAll();
  void RunWaiting();

  std::vector<Due> _due;
  std::vector<Due> _settling;
  std::vector<Waiting> _waiting;
  std::vector<Waiting> _acting;
  bool _isSettling = false;
};

// Lays out the nearest group at or above the object inside the call, along with all else that is due. What
// is inactive waits until it is shown.
void RebuildNow(SceneObject& object);

// Runs after the next layout pass and before drawing, unless the owner has ended. A failure boundary. What it
// changes is laid out before drawing too.
void AfterLayout(const Mortal& owner, std::function<void()> action);

}  // namespace Engine
