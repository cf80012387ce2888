/*
 * Calls the step hooks of components, kept in one list per class so that a phase visits only
 * classes that have its hook. Add puts a component into its class's list, or first among the
 * waiting if its class has a start hook that has not run. Its _stepIndex tells its place there.
 * Remove only blanks that place, and Run closes the gaps before it walks the list.
 */
#include "engine/Scene/StepLists.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "engine/Core/Counters.h"
#include "engine/Core/Guarded.h"
#include "engine/Core/Prefetch.h"
#include "engine/Scene/ComponentClass.h"

namespace Engine {

constexpr std::size_t UsualComponentBytes = 256;

void StepLists::Add(Component& component) {
  if (component._isStarted || !component.Class().HasStart) return Enlist(component);
  // The flag keeps a component from waiting twice when it is switched off and on before its start.
  if (!std::exchange(component._awaitsStart, true)) _waiting.emplace_back(component);
}

void StepLists::Remove(Component& component) {
  // True of components that still wait and of classes without steps, which have no place to blank.
  if (component._stepIndex == Component::NotListed) return;
  List& list = ListOf(component.Class());
  list.Components[std::exchange(component._stepIndex, Component::NotListed)] = nullptr;
  list.HasGaps = true;
}

void StepLists::StartWaiting() {
  // Started may bring in further components; they are started in the same call, in another round.
  while (!_waiting.empty()) {
    _starting.clear();
    for (const Ref<Component>& component : _waiting) {
      if (component) _starting.emplace_back(_starting.size(), component);
    }
    _waiting.clear();
    std::ranges::sort(_starting, {}, [](const auto& entry) {
      // The position settles ties, so equal orders start as they were added: orders 5, 0, 0 start
      // second, third, first.
      return std::pair(entry.second->Class().StepOrder, entry.first);
    });
    for (const auto& [position, reference] : _starting) {
      Component* component = reference.Get();
      if (!component) continue;
      // Cleared even if the component no longer runs, so that a later Add lets it wait again.
      component->_awaitsStart = false;
      if (!component->_isRunning) continue;
      component->_isStarted = true;
      // Enlisted before the call, so that if Started disables the component, Remove finds a place
      // to blank.
      Enlist(*component);
      component->Call(&Component::Started, "Started");
    }
  }
}

void StepLists::RunFixedSteps() { Run(_fixedSteps, &Component::FixedStep, "FixedStep"); }

void StepLists::RunSteps() { Run(_steps, &Component::Step, "Step"); }

void StepLists::RunLateSteps() { Run(_lateSteps, &Component::LateStep, "LateStep"); }

void StepLists::Enlist(Component& component) {
  if (!component.Class().HasSteps()) return;
  std::vector<Component*>& components = ListOf(component.Class()).Components;
  component._stepIndex = static_cast<std::uint32_t>(components.size());
  components.push_back(&component);
}

StepLists::List& StepLists::ListOf(const ComponentClass& kind) {
  if (kind.Number >= _byNumber.size()) _byNumber.resize(kind.Number + 1);
  std::unique_ptr<List>& list = _byNumber[kind.Number];
  if (!list) {
    // Lists are held by pointer because the phases keep their addresses, which must survive a
    // resize of _byNumber.
    list = std::make_unique<List>(List{&kind});
    if (kind.HasFixedStep) _fixedSteps.Add(*list);
    if (kind.HasStep) _steps.Add(*list);
    if (kind.HasLateStep) _lateSteps.Add(*list);
  }
  return *list;
}

void StepLists::Run(Phase& phase, void (Component::*step)(), const char* name) {
  if (!std::exchange(phase.IsSorted, true)) {
    // The name settles ties, so the order does not depend on which class was met first.
    std::ranges::sort(phase.Lists, {},
                      [](List* list) { return std::tie(list->Class->StepOrder, list->Class->Name); });
  }
  // Both loops end where they would have at their start: what a step enables cannot keep them going.
  for (std::size_t place = 0, places = phase.Lists.size(); place < places; place++) {
    List& list = *phase.Lists[place];
    if (std::exchange(list.HasGaps, false)) {
      std::erase(list.Components, nullptr);
      // Places have shifted, and with an old index Remove would blank another component.
      for (std::uint32_t index = 0; Component * component : list.Components) component->_stepIndex = index++;
    }
    Counters::Work.Steps += std::ssize(list.Components);
    // Goes by index, as a step may enlist a component of the same class and move the vector's
    // storage.
    for (std::size_t index = 0, count = list.Components.size(); index < count; index++) {
      Prefetch(list.Components[std::min(index + PrefetchDistance, count - 1)], UsualComponentBytes);
      Component* component = list.Components[index];
      // The place is blank if an earlier step of this walk removed its component.
      if (!component || component->_isStill) continue;
      Guarded([&] { return Describe(*component) + ", " + name; }, [&] { (component->*step)(); });
    }
  }
}

}  // namespace Engine
