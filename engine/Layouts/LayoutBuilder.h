#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <vector>

#include "engine/Layouts/LayoutElement.h"

namespace Engine {

// Builds the objects of a layout file outside the tree, a few elements at a time. Whatever is wrong is
// reported with file and line, and the rest is built.
class LayoutBuilder {
 public:
  explicit LayoutBuilder(std::string_view name);
  ~LayoutBuilder();

  bool IsDone() const { return _tasks.empty() && _checked == _fillings.size(); }
  float Progress() const;

  void Advance(int elements);
  // Builds what is left and hands over the root.
  std::unique_ptr<SceneObject> Finish();

 private:
  // The share is the task's part of the whole, handed down to the tasks that it leaves.
  struct Task {
    std::function<void(float share)> Run;
    float Share = 0;
  };

  struct Filling {
    LayoutElement Element;
    SceneObject* Object = nullptr;
    Component* component = nullptr;
    const LayoutScope* Fragment = nullptr;
  };

  LayoutScope* BuildFile(std::string_view name, const LayoutElement* use, SceneObject& object, float share);
  void Build(const LayoutElement& element, SceneObject& object, float share);
  void Use(const LayoutElement& element, SceneObject& object, float share);
  void Extend(const Filling& filling, SceneObject& parent, float share);
  void BuildChild(const LayoutElement& child, const Filling& owner, SceneObject& parent, float share);

  std::unique_ptr<SceneObject> _root;
  std::deque<LayoutScope> _scopes;
  // The last comes first, which builds depth first.
  std::vector<Task> _tasks;
  std::vector<Filling> _fillings;
  std::size_t _filled = 0;
  std::size_t _checked = 0;
};

}  // namespace Engine
