#pragma once

#include <functional>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "engine/Scene/SceneObject.h"

// A component that notes each call that it gets as "object.Call", and then does what a test has left for it.
class Probe : public Engine::Component {
 public:
  using Actions = std::map<std::string, std::function<void()>>;

  explicit Probe(Actions actions = {}) : On(std::move(actions)) {}

  static std::vector<std::string> TakeCalls() { return std::exchange(_calls, {}); }

  void Created() override { Note("Created"); }
  void Enabled() override { Note("Enabled"); }
  void Started() override { Note("Started"); }
  void Step() override { Note("Step"); }
  void LateStep() override { Note("LateStep"); }
  void Disabled() override { Note("Disabled"); }
  void Destroyed() override { Note("Destroyed"); }

  Actions On;

 private:
  void Note(const std::string& call) {
    _calls.push_back(Object().Name() + "." + call);
    if (On.contains(call)) On.at(call)();
  }

  static inline std::vector<std::string> _calls;
};
