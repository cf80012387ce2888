/*
 * Draws the current skill tree as staggered columns of nodes joined by lines, and keeps it in step
 * with the player's progress. Refresh either refreshes the nodes at hand or builds nodes and lines
 * anew, and then colours the lines. That colour rests on the state each node worked out in its own
 * last refresh, so nodes come before lines. Nodes and line ends both take their position from
 * PlaceOf, which is what makes them meet.
 */
#include "game/UI/Popup/Skills/SkillTreeBoard.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/Interface/Image.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/UI/Popup/Skills/SkillTreeNode.h"

namespace Tovra {
namespace {

using namespace Engine;

const ComponentRegistration<SkillTreeBoard> RegisteredSkillTreeBoard;

constexpr Vector2 Spacing{232, 288};
constexpr float Margin = 150;
// Every other column stands lower, so that the lines run to and fro.
constexpr float Stagger = 32;
constexpr int MiddleRow = 2;

// Columns count from 1, and a higher row number stands lower. Column 1, row 2 lands at x 150, y
// 32, and column 2, row 1 at x 150 + 232 = 382, y 288 - 32 = 256.
Vector2 PlaceOf(const SkillTreeSetting& skill) {
  return {Margin + static_cast<float>(skill.Col - 1) * Spacing.X,
          static_cast<float>(MiddleRow - skill.Row) * Spacing.Y + (skill.Col % 2 == 1 ? Stagger : -Stagger)};
}

}  // namespace

Ref<SkillTreeNode> SkillTreeBoard::FindNodeBySkillId(std::string_view skillId) const {
  const auto node =
      std::ranges::find(_nodes, skillId, [](const auto& each) { return each->SkillSetting->Key; });
  return node == _nodes.end() ? nullptr : *node;
}

void SkillTreeBoard::Refresh() {
  const auto skillOf = [](const Ref<SkillTreeNode>& node) { return node->SkillSetting; };
  // The same settings in the same order count as the same tree. A skill more, less or moved leads
  // to Build.
  if (std::ranges::equal(_nodes, CurrentSkillTree::Skills(), {}, skillOf)) {
    for (const auto& node : _nodes) node->Refresh();
  } else {
    Build();
  }
  RefreshLines();
}

void SkillTreeBoard::RefreshLines() {
  using enum SkillTreeNode::State;
  for (const auto& [image, from, to] : _lines) {
    // States compare in the order Locked, Open, Max. A line with one locked end looks locked, one
    // between Open and Max looks Max, and one between two open skills looks Open.
    const auto weaker = std::min(from->CurrentState(), to->CurrentState());
    const auto stronger = std::max(from->CurrentState(), to->CurrentState());
    image->SetColor(from->ArtOf(weaker == Locked ? Locked : stronger).LineColor);
  }
}

void SkillTreeBoard::Settle() {
  for (const auto& node : _nodes) node->Settle();
}

void SkillTreeBoard::Fields(FieldList& f) {
  f("SkillNode", _skillNode);
  f("Line", _linePrefab);
  f("LineRoot", _lineRoot);
  f("NodeRoot", _nodeRoot);
}

void SkillTreeBoard::Build() {
  for (const auto& node : _nodes) node->Object().Destroy();
  for (const Line& line : _lines) line.Image->Object().Destroy();
  _nodes.clear();
  _lines.clear();

  int columns = 1;
  for (const auto& skill : CurrentSkillTree::Skills()) {
    SkillTreeNode& node = Instantiate(*_skillNode, *_nodeRoot);
    node.transform().SetAnchoredPosition(PlaceOf(*skill));
    // Show also refreshes the node, so its state is ready when RefreshLines asks for it after
    // Build.
    node.Show(skill);
    _nodes.emplace_back(&node);
    columns = std::max(columns, skill->Col);
  }
  // A small tree rests in the middle of the screen, and a wide one begins with its first column.
  const float width = 2 * Margin + static_cast<float>(columns - 1) * Spacing.X;
  // Four columns make 2 * 150 + 3 * 232 = 996, and a single one makes 300.
  transform().SetWidth(width);
  transform().SetAnchoredPosition({width / 2, 0});
  // Connect looks neighbours up among the finished nodes, so it has to wait until the last one is
  // made.
  for (const auto& node : _nodes) Connect(*node);
}

void SkillTreeBoard::Connect(SkillTreeNode& from) {
  for (const auto& neighbour : from.SkillSetting->GetConnectedNodes()) {
    const Ref<SkillTreeNode> to = FindNodeBySkillId(neighbour->Key);
    // Most pairs name each other, and need one line.
    const auto isThere = [&](const Line& line) { return line.From == to && line.To.Get() == &from; };
    // A neighbour without a node on this board gets no line.
    if (!to || std::ranges::any_of(_lines, isThere)) continue;
    Image& line = Instantiate(*_linePrefab, *_lineRoot);
    // The line is centred halfway, as long as the way and turned along it. From (150, 32) to (382,
    // 256) the way is (232, 224), which gives a length of about 322 and an angle of about 44
    // degrees.
    const Vector2 start = PlaceOf(*from.SkillSetting), way = PlaceOf(*neighbour) - start;
    line.transform().SetAnchoredPosition(start + way * 0.5f);
    line.transform().SetWidth(std::hypot(way.X, way.Y));
    line.transform().SetRotation(std::atan2(way.Y, way.X) * 180 / std::numbers::pi_v<float>);
    _lines.push_back({&line, &from, to});
  }
}

}  // namespace Tovra
