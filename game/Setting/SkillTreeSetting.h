#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// One node of a skill tree.
struct SkillTreeSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  bool IsStartingNode() const { return Row == 3 && Col == 1; }
  // Whether the other node lies one step "N", "SE" and so on from here. Any other text means this very place.
  bool LeadsTo(std::string_view direction, const SkillTreeSetting& other) const;
  // These four read the event's tree while the player stands in a skill-tree event, and else the main one.
  Engine::Ptr<SkillTreeSetting> GetNodeInDirection(std::string_view direction) const;
  std::vector<Engine::Ptr<SkillTreeSetting>> GetConnectedNodes() const;
  std::vector<Engine::Ptr<SkillDependencySetting>> GetDependencies() const;
  int MaxUpgradeLevel() const;
  // A neighbour counts through its own requirements, bought or not.
  bool AreUnlockRequirementsMet(bool checkNeighbours) const;

  std::string Key;
  int Row = 0;
  int Col = 0;
  std::vector<std::string> ConnectedNodeDirections;
  std::string Name;
  std::string Description;
  std::string EffectDescription;
  std::string Icon;
  std::string SkillType;
  // "All", a country or a role, and empty for a type that needs none.
  std::string SkillTarget;
};

}  // namespace Tovra
