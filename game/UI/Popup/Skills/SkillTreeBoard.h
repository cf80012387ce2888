#pragma once

#include <string_view>
#include <vector>

#include "game/Core/BaseComponent.h"
#include "game/Setting/Forward.h"

namespace Tovra {

class SkillTreeNode;

// The whole tree, each skill in the place of its row and column, with glowing lines between neighbours. Its
// width is that of the tree.
class SkillTreeBoard final : public BaseComponent {
 public:
  Engine::Ref<SkillTreeNode> FindNodeBySkillId(std::string_view skillId) const;

  // Built anew only when it is another tree.
  void Refresh();
  void RefreshLines();
  // For a new showing.
  void Settle();

  void Fields(Engine::FieldList& f);

 private:
  struct Line {
    Engine::Ref<Engine::Image> Image;
    Engine::Ref<SkillTreeNode> From, To;
  };

  void Build();
  void Connect(SkillTreeNode& from);

  Engine::Ref<SkillTreeNode> _skillNode;
  Engine::Ref<Engine::Image> _linePrefab;
  Engine::Ref<Engine::SceneObject> _lineRoot, _nodeRoot;
  std::vector<Engine::Ref<SkillTreeNode>> _nodes;
  std::vector<Line> _lines;
};

}  // namespace Tovra
