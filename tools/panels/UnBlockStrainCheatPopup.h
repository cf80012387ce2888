#pragma once

#include <string>
#include <string_view>

#include "engine/Records/Ptr.h"
#include "game/Forward.h"
#include "tools/panels/Panel.h"

namespace Tools::Panels {

// The player's strains with their cards, levels and seeds.
class UnBlockStrainCheatPopup final : public Panel {
 public:
  // False, and nothing is changed, for a locked strain, at the top level, and where more tables are planted
  // than the lower level has seeds for.
  static bool ChangeLevel(const Engine::Ptr<Tovra::StrainState>& strain, bool isUp);
  // A locked strain has no cards to change, and one at the top level wants no more.
  static void UpdateCards(const Engine::Ptr<Tovra::StrainState>& strain, bool isMore);
  // False, and nothing is changed, for one that the live event here does not have.
  static bool UnlockSelectedStrain(std::string_view key);
  // Marks the strain that a purchase would raise for a player without seeds.
  void FindNextStrainThatWillSelect();

  const char* Title() const override { return "Strains"; }
  void Draw() override;

 private:
  void DrawSelection();
  void DrawRow(const Engine::Ptr<Tovra::StrainState>& strain);

  std::string _selectedStrainKey;
  std::string _markedStrainKey;
  std::string _message;
};

}  // namespace Tools::Panels
