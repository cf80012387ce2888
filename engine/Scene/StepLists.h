#pragma once

#include <memory>
#include <vector>

#include "engine/Core/Ref.h"
#include "engine/Forward.h"

namespace Engine {

// The running components that have a start or steps, a list for each class. Classes run by their StepOrder
// and then by name; the components of one class in the order in which they were enabled.
class StepLists {
 public:
  void Add(Component& component);
  void Remove(Component& component);

  // Also those that the starts themselves bring about.
  void StartWaiting();
  void RunFixedSteps();
  void RunSteps();
  void RunLateSteps();

 private:
  struct List {
    const ComponentClass* Class = nullptr;
    // Null where one has left since the last run.
    std::vector<Component*> Components;
    bool HasGaps = false;
  };

  // The lists of the classes that have one of the three steps.
  struct Phase {
    void Add(List& list) {
      Lists.push_back(&list);
      IsSorted = false;
    }

    std::vector<List*> Lists;
    bool IsSorted = true;
  };

  void Enlist(Component& component);
  List& ListOf(const ComponentClass& kind);
  void Run(Phase& phase, void (Component::*step)(), const char* name);

  std::vector<std::unique_ptr<List>> _byNumber;
  Phase _fixedSteps;
  Phase _steps;
  Phase _lateSteps;
  std::vector<Ref<Component>> _waiting;
  std::vector<std::pair<std::size_t, Ref<Component>>> _starting;
};

}  // namespace Engine
